#pragma once

#include "standin/player.h"

// What the domains that make the player a better beast master share.
namespace standin {

/// The player's own level, and his points for books and blessings.
struct BeastMaster {
    int level = 1, points = 0;
};

void TellLevel(Player& player);
/// One level more, with what it brings.
void RaiseLevel(Player& player);

}  // namespace standin
