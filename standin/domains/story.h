#pragma once

#include "standin/player.h"

namespace standin {

/// The player has done what that step of the main story asks for. It counts while he is at that step.
void Count(Player& player, int step, int times = 1);
/// He is at that step, and has still to do it.
bool Wants(Player& player, int step);
/// He has won there, which some steps and quests ask for.
void CountVictory(Player& player, const std::string& stageId);

/// Takes him to that step, with what it brings.
void GoToStep(Player& player, int step);

}  // namespace standin
