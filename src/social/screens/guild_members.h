#pragma once

#include "social/guild_data.h"
#include "ui/framework/panel.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace client {

class ButtonPlus;
class PlayerIcon;

/// Somebody of a guild. In his own the player may change the others' ranks, send them away, and leave.
class GuildMemberItem : public Component {
    DESCRIBE(GuildMemberItem, Component,
             FIELDS(icon, nameText, rankText, onlineIcon, TimeText, ActivityValueText, PositionChangeBtn, KickBtn))

 public:
    void SetData(const GuildMemberItemData& member);

    Ref<ButtonPlus> PositionChangeBtn;

 private:
    void ShowPresence(bool isOnline);
    void ShowButtons(const GuildMemberItemData& member);

    Ref<PlayerIcon> icon;
    Ref<Label> nameText, rankText;
    Ref<SceneObject> onlineIcon;
    Ref<Label> TimeText, ActivityValueText;
    Ref<ButtonPlus> KickBtn;
};

/// Gives somebody of the guild another rank.
class GuildPositionChangePage : public Panel {
    DESCRIBE(GuildPositionChangePage, Panel, FIELDS(COUNT(positionToggles, 4), curPosition, confirmBtn))

 public:
    void Show(const GuildMemberItemData& member);

 private:
    void Created() override;
    void Confirm();

    std::vector<Ref<Toggle>> positionToggles;  ///< from member to leader
    Ref<SceneObject> curPosition;              ///< marks the present one
    Ref<ButtonPlus> confirmBtn;

    std::string targetGuid, targetGuild;
    GuildRank targetRank = GuildRank::Member, selectedRank = GuildRank::Member;
};

}  // namespace client
