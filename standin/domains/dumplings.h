#pragma once

#include "standin/player.h"

namespace standin {

/// What a pack of the mall brings counts for the contest of the dumplings when it is the contest's gift.
void CountDumplingGift(Player& player, const std::string& thing);

}  // namespace standin
