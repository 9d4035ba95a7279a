#pragma once

#include "engine/ui/template_rows.h"
#include "social/screens/guild_info_base.h"

namespace engine {
class ScrollArea;
class Toggle;
}  // namespace engine

namespace client {

class GuildEditorUI;
class GuildPositionChangePage;
class NoticeItem;

/// Something that has happened in the guild.
class GuildLogItem : public Component {
    DESCRIBE(GuildLogItem, Component, FIELDS(logTimeText, logText))

 public:
    void SetData(const GuildLogItemData& entry);

 private:
    Ref<Label> logTimeText, logText;
};

/// The hall of the player's own guild: what has happened, who is in it, a gift each day, and the ways to its store and
/// to the ranking. Its leader also changes it, and finds members.
class GuildInfoUI : public GuildInfoBase {
    DESCRIBE(GuildInfoUI, GuildInfoBase,
             FIELDS(logPage, memberPage, logToggle, memberToggle, guildPositionChangePage, guildEditorUI,
                    channelRecruitmentBtn, editorBtn, rankBtn, storeBtn, dailyRewardBtn, dailyRewardNoticeItem,
                    guildLogItemPrefab, noLogRoot, guildLogScrollRect),
             OPERATIONS(ShowGuildEditor))

 private:
    void InitOnceComponents() override;
    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    void OnDisplay() override;
    bool IsForOwn() const override { return true; }
    void RefreshInfoUI() override;
    void OnRefreshGuildMember() override;
    void InitializeMemberItem(GuildMemberItem& row, const GuildMemberItemData& member) override;

    void ShowLogPage();
    void ShowMemberPage();
    void OnRefreshGuildLog();
    void ShowGuildEditor();
    void SendChannelRecruitment();
    Task<> ClaimDailyGuildReward();

    Ref<SceneObject> logPage, memberPage;
    Ref<Toggle> logToggle, memberToggle;
    Ref<GuildPositionChangePage> guildPositionChangePage;
    Ref<GuildEditorUI> guildEditorUI;
    Ref<ButtonPlus> channelRecruitmentBtn, editorBtn, rankBtn, storeBtn, dailyRewardBtn;
    Ref<NoticeItem> dailyRewardNoticeItem;
    Ref<GuildLogItem> guildLogItemPrefab;
    Ref<SceneObject> noLogRoot;
    Ref<ScrollArea> guildLogScrollRect;

    TemplateRows<GuildLogItem> entries{guildLogItemPrefab};
    Subscriptions subscriptions{this};
};

}  // namespace client
