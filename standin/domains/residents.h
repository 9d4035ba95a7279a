#pragma once

#include "standin/player.h"

namespace standin {

/// Tells a player who has come into an area who lives there.
void ShowResidents(Player& player);

}  // namespace standin
