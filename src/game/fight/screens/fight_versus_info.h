#pragma once

#include "engine/task/generation.h"
#include "game/fight/fight_data.h"
#include "ui/widgets/icons/player_icon.h"

namespace client {

class SpineMD;

/// Two players face each other before their fight.
class FightVersusInfo : public Component {
    DESCRIBE(FightVersusInfo, Component, FIELDS(COUNT(playerIcons, 2), COUNT(nameText, 2), COUNT(characters, 2)))

 public:
    /// Comes into sight once both stand there, and is over then.
    Task<> Show(std::array<FightPlayerData, 2> players);
    void Hide();

 private:
    static Task<> Stand(Ref<SpineMD> model, FightPlayerData player);

    std::vector<Ref<PlayerIcon>> playerIcons;
    std::vector<Ref<Label>> nameText;
    std::vector<Ref<SpineMD>> characters;
    Generation shows{this};
};

}  // namespace client
