#pragma once

#include "standin/player.h"

namespace standin {

/// The player becomes a better beast master by one level, with what that brings.
void RaiseLevel(Player& player);
int LevelOf(Player& player);

}  // namespace standin
