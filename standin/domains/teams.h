#pragma once

#include "standin/player.h"

namespace standin {

/// Whom the player sends for that use, as client::TeamUse has them, by their places from 0: three in front, the others
/// behind them. Without a guid nobody stands there.
std::vector<Pet> FightersOf(Player& player, int use);

/// His first pets, that many of them, become his team for everything.
void LineUp(Player& player, size_t count);

}  // namespace standin
