/*
 * Declares the form in which a guild is founded or edited. A caller picks the mode with
 * ShowCreateMode or ShowEditMode; both end in Open, which fills the wish that the controls then
 * change. The id of the guild being edited decides which way the confirm button goes.
 */
#pragma once

#include "social/guild_data.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/panel.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace client {

class ButtonPlus;
class CountAdjust;
class GuildEmblem;
class GuildIconChoicePopup;
class GuildTextPopUI;

/// Founds a guild, or changes the player's own.
class GuildEditorUI : public Panel {
    DESCRIBE(GuildEditorUI, Panel,
             FIELDS(titleText, emblem, guildNameText, announcementGroup, guildAnnouncementText, joinLevelAdjust,
                    freeJoinToggle, inviteJoinToggle, createBtn, confirmBtnText, costGroup, currentCoin, guildCoinCost,
                    guildIconChoicePopup, guildNamePopUI, guildAnnPopupUI),
             OPERATIONS(OpenGuildIconChoicePopup, OpenGuildNamePopup, OpenGuildAnnouncementPopup, ClickCreateBtn))

 public:
    void ShowCreateMode();
    void ShowEditMode(const GuildInfoData& guild);

 private:
    /// What can be chosen.
    struct Wish {
        std::string name, news;
        // icon and frame are ids from the guild icon table, not positions in it.
        int icon = 0, frame = 0, joinLevel = 0;
        GuildJoinType joinType = GuildJoinType::Free;
    };

    void Created() override;
    // Expects editingGuildGuid to be set already, and replaces whatever was chosen before.
    void Open(Wish shown);
    void Refresh();
    // Also called when the player's amounts change, not just on opening.
    void ShowCost();
    void OpenGuildIconChoicePopup();
    void OpenGuildNamePopup();
    void OpenGuildAnnouncementPopup();

    void ClickCreateBtn();
    void Create();
    void SaveChanges();

    Ref<Label> titleText;
    Ref<GuildEmblem> emblem;
    Ref<Label> guildNameText;
    Ref<SceneObject> announcementGroup;
    Ref<Label> guildAnnouncementText;
    Ref<CountAdjust> joinLevelAdjust;
    Ref<Toggle> freeJoinToggle, inviteJoinToggle;
    Ref<ButtonPlus> createBtn;
    Ref<Label> confirmBtnText;
    Ref<SceneObject> costGroup;
    Ref<Label> currentCoin, guildCoinCost;
    Ref<GuildIconChoicePopup> guildIconChoicePopup;
    // The same kind of pop-up twice; the question passed to each sets its limit and whether it may
    // stay empty.
    Ref<GuildTextPopUI> guildNamePopUI, guildAnnPopupUI;

    std::string editingGuildGuid;  // empty for a new guild
    // current follows the player's choices, while original keeps the values from Open; their
    // difference is what SaveChanges sends.
    Wish current, original;
    // While this is pending, createBtn does not react.
    CoveredRequest founding{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
