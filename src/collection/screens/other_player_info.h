#pragma once

#include "core/subscriptions.h"

namespace engine {
class Label;
}

namespace client {

class ButtonPlus;
class Character;
class Player01;
class PlayerIcon;

/// Says in the plaza who was tapped, and leads to his card. It goes as soon as the player turns to something else.
class OtherPlayerInfo : public Component {
    DESCRIBE(OtherPlayerInfo, Component, FIELDS(panel, playerIcon, palyerName, cardBtn, closeBtn))

 private:
    void Created() override;
    void Update() override;
    void SetData(const Ref<Player01>& player);
    void Close() { panel->SetActive(false); }
    void OnClickPlayerCard();

    Ref<SceneObject> panel;
    Ref<PlayerIcon> playerIcon;
    Ref<Label> palyerName;
    Ref<ButtonPlus> cardBtn, closeBtn;

    std::shared_ptr<const Character> shown;  // who may have left meanwhile
    int64_t openedAt = 0;                    // the frame, whose tap was for him
    Subscriptions subscriptions{this};
};

}  // namespace client
