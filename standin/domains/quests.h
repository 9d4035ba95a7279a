#pragma once

#include <vector>

#include "standin/player.h"

namespace standin {

/// What quests count, by the numbers that the tables know.
enum class Deed {
    Win = 1,
    Train,
    Hatch,
    Care,
    Hunt,
    Awaken,
    Feed,
    Wish,
    Buy,
    Arena,
    Tower,
    Site,
    Boss,
    Login,
    Points,  ///< other quests of the same kind
    Talk,
    Pair,
    Refine,
    Medal,
    Spend,
    Pay,
    Release,
    Dismantle,
    Level,
    Collect,
    Event,  ///< an event's own deed
    Cup,
};

/// The player has done that so often. It counts for all his quests that ask for it, or only for those of some groups.
void CountQuests(Player& player, Deed deed, const std::vector<int>& groups = {}, int times = 1);
/// Before the next day, which brings new ones by itself.
void RenewDailyQuests(Player& player);

}  // namespace standin
