#pragma once

#include "game/fight/fight_data.h"
#include "ui/widgets/icons/player_icon.h"

namespace client {

class SpineMD;

/// Two players face each other before their fight.
class FightVersusInfo : public Component {
    DESCRIBE(FightVersusInfo, Component, FIELDS(COUNT(playerIcons, 2), COUNT(nameText, 2), COUNT(characters, 2)))

 public:
    void Show(const std::array<FightPlayerData, 2>& players);

 private:
    std::vector<Ref<PlayerIcon>> playerIcons;
    std::vector<Ref<Label>> nameText;
    std::vector<Ref<SpineMD>> characters;
};

}  // namespace client
