#pragma once

#include "standin/player.h"

namespace standin {

/// He has trained that creature to the end: his notes on its kind grow, and so do its medals.
void EnterTraining(Player& player, const Pet& pet);

/// How much of it stands in his album.
struct Collected {
    int beasts = 0, treasures = 0, medals = 0;
};
Collected CollectedBy(Player& player);

}  // namespace standin
