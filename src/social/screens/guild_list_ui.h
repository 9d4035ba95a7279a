#pragma once

#include "core/subscriptions.h"
#include "ui/framework/ui_base.h"

namespace engine {
class InputField;
class VirtualList;
}  // namespace engine

namespace client {

class ButtonPlus;
class GuildEditorUI;
class GuildEmblem;
struct GuildListItemData;

// How screens write about guilds.
std::string GuildJoinTypeText(const GuildListItemData& guild);
/// The button says whether the player can join, or why not.
void ShowGuildJoinButton(const GuildListItemData& guild, ButtonPlus& button, Label& text);

/// One of the guilds that can be joined.
class GuildListItem : public Component {
    DESCRIBE(GuildListItem, Component,
             FIELDS(emblem, nameText, countText, maxCountText, rankText, syncConditionText, JoinTypeText, JoinBtn,
                    JoinBtnText, checkBtn))

 public:
    void SetData(const GuildListItemData& guild);

 private:
    Ref<GuildEmblem> emblem;
    Ref<Label> nameText, countText, maxCountText, rankText, syncConditionText, JoinTypeText;
    Ref<ButtonPlus> JoinBtn;
    Ref<Label> JoinBtnText;
    Ref<ButtonPlus> checkBtn;
};

/// For players without a guild: they look for one, or found their own.
class GuildListUI : public UIBase {
    DESCRIBE(GuildListUI, UIBase, FIELDS(scroll, guildEditorUI, searchInputField),
             OPERATIONS(ShowGuildCreateUI, QuickJoinGuild, SearchGuild, RefreshGuildList))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    bool UseDefaultBackTransition() const override { return true; }

    void UpdateChatList();
    void SearchGuild();
    void RefreshGuildList();
    void QuickJoinGuild();
    void ShowGuildCreateUI();

    Ref<VirtualList> scroll;
    Ref<GuildEditorUI> guildEditorUI;
    Ref<InputField> searchInputField;
    Subscriptions subscriptions{this};
};

}  // namespace client
