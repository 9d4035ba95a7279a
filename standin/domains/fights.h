#pragma once

#include "game/fight/fight_data.h"
#include "standin/player.h"

namespace standin {

/// Pets of these kinds, not as strong as those of the player, who is to win.
std::vector<Pet> RivalTeam(Player& player, const std::vector<std::string>& kinds);

/// The player meets pets of these kinds, which belong to somebody else.
void BeginVersus(Player& player, client::FightType type, const std::vector<std::string>& rivals,
                 std::function<void(Player&, bool won)> ended);

/// The player meets whoever waits in a stage that belongs to no episode.
void BeginStage(Player& player, const std::string& stageId, std::function<void(Player&, bool won)> ended);

}  // namespace standin
