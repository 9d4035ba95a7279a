#pragma once

#include "standin/player.h"

namespace standin {

/// A quest of that group has brought points for the pass that it belongs to.
void EarnPassPoints(Player& player, int questGroup, int points);
/// The rainbow cup has its season, for newcomers too once the story has led them there.
void TellSeason(Player& player);

}  // namespace standin
