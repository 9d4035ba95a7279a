#pragma once

#include "standin/player.h"

namespace standin {

/// The player has done what that step of the main story asks for. It counts while he is at that step.
void Count(Player& player, int step);

}  // namespace standin
