#pragma once

#include "standin/player.h"

namespace standin {

/// The player has done what that step of the main story asks for. It counts while he is at that step.
void Count(Player& player, int step, int times = 1);
/// He is at that step, and has still to do it.
bool Wants(Player& player, int step);
/// He has won there, which some steps and quests ask for.
void CountVictory(Player& player, const std::string& stageId);

/// Whether the story has opened that part of the game to him, as the table of what opens has it.
bool HasOpened(const Player& player, const std::string& systemId);

/// Takes him to that step, with what it brings.
void GoToStep(Player& player, int step);

}  // namespace standin
