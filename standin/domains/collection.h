#pragma once

#include "standin/player.h"

namespace standin {

/// He has trained that creature to the end: his notes on its kind grow, and so do its medals.
void EnterTraining(Player& player, const Pet& pet);

}  // namespace standin
