#pragma once

#include "engine/scene/component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

using namespace engine;

class ButtonPlus;
class GuildEmblem;
struct PlayerCardData;

/// The written part of a player's card: who he is, and how far he has come.
class PlayerCardInfo : public Component {
    DESCRIBE(PlayerCardInfo, Component,
             FIELDS(playerName, playerUid, playerIcon, playerFrame, titleIcon, noTitleObj, onlineIcon, onlineStatusText,
                    onlineTime, guildPanel, guildEmblem, guildNameText, guildNameButton, COUNT(quantityMiddle, 4),
                    COUNT(quantityBttom, 10)))

 public:
    void Show(const PlayerCardData& card, bool isSelf);
    /// What of himself the player can change.
    void ShowName(const std::string& name);
    void ShowLooks(int picture, int frame, int title);

    Ref<ButtonPlus> guildNameButton;

 private:
    void ShowPresence(const PlayerCardData& card, bool isSelf);
    void ShowGuild(const PlayerCardData& card);
    void ShowNumbers(const PlayerCardData& card);

    Ref<Label> playerName, playerUid;
    Ref<Image> playerIcon, playerFrame, titleIcon;
    Ref<SceneObject> noTitleObj;
    Ref<SceneObject> onlineIcon;
    Ref<Label> onlineStatusText, onlineTime;
    Ref<SceneObject> guildPanel;
    Ref<GuildEmblem> guildEmblem;
    Ref<Label> guildNameText;
    std::vector<Ref<Label>> quantityMiddle;  ///< kinds of creatures, treasures, medals, clothes
    std::vector<Ref<Label>> quantityBttom;   ///< what he has reached, in the order of the card's lines
};

}  // namespace client
