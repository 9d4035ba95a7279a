#pragma once

#include <optional>

#include "core/subscriptions.h"
#include "social/guild_data.h"
#include "ui/framework/ui_base.h"

namespace engine {
class VirtualList;
}

namespace client {

class ButtonPlus;
class GuildEmblem;
class GuildMemberItem;

/// A guild's card, with who is in it.
class GuildInfoBase : public UIBase {
    DESCRIBE(GuildInfoBase, UIBase,
             FIELDS(emblem, guildName, guildIDText, guildLevelText, guildRankText, countText, maxCountText,
                    guildJoinTypeText, guildLimitLevelText, guildAnnouncementText, members))

 protected:
    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    bool UseDefaultBackTransition() const override { return true; }

    /// Whether this screen is for the player's own guild, or for those of others.
    virtual bool IsForOwn() const { return false; }
    virtual void RefreshInfoUI();
    virtual void OnRefreshGuildMember();
    virtual void InitializeMemberItem(GuildMemberItem&, const GuildMemberItemData&) {}

    std::optional<GuildInfoData> guildInfo;  ///< the guild that is shown

 private:
    Ref<GuildEmblem> emblem;
    Ref<Label> guildName, guildIDText, guildLevelText, guildRankText, countText, maxCountText, guildJoinTypeText,
        guildLimitLevelText, guildAnnouncementText;
    Ref<VirtualList> members;
    Subscriptions changes{this};
};

/// Another guild, which the player may join.
class GuildListInfoUI : public GuildInfoBase {
    DESCRIBE(GuildListInfoUI, GuildInfoBase, FIELDS(joinBtn, joinBtnText), OPERATIONS(ClickJoinBtn))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    void RefreshInfoUI() override;
    void RefreshJoinButton();
    void ClickJoinBtn();

    Ref<ButtonPlus> joinBtn;
    Ref<Label> joinBtnText;
    Subscriptions subscriptions{this};
};

}  // namespace client
