#pragma once

#include "standin/player.h"

namespace standin {

/// How many he and all others have cooked, and what he has found today.
void TellDumplings(Player& player);
/// On a way won, he looks around for what a dumpling takes.
void FindIngredients(Player& player);

/// What a pack of the mall brings counts for the contest of the dumplings when it is the contest's gift.
void CountDumplingGift(Player& player, const std::string& thing);

}  // namespace standin
