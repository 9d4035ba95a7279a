#pragma once

#include <boost/json/array.hpp>
#include <map>

#include "standin/player.h"

// What the domains around eggs share: the hatchery itself, the training of its creatures, and the search for eggs.
namespace standin {

constexpr int mostRounds = 12, mostFeeds = 5;

/// What is in a box: an egg, or the creature that came out of it and is raised there.
struct Box {
    std::string egg;     ///< an item; empty once it has hatched
    int generation = 1;  ///< of whoever is in the egg
    Pet creature;
    int rounds = 0, lastRound = mostRounds;  ///< that it has been trained for, and of its whole training

    // Of the training.
    boost::json::array books, results;  ///< that went along, and what each round brought
    boost::json::array offer;           ///< what the player has to decide; empty for nothing
    std::array<int, 21> gains{};

    // Of the meals after it.
    int feeds = 0, extraFeeds = 0;
    int feedEvent = 0;          ///< what it wishes for; 0 for nothing
    std::array<int, 6> food{};  ///< what it gained by them
};

/// The hatchery of a player.
struct Hatchery {
    std::array<int, 8> unlocked{1, 1, 1};
    std::map<int, Box> boxes;  ///< by number from 1; an empty one has none

    /// Null for an egg and for an empty box.
    Box* FindCreature(int number);
    /// The first open box with nothing in it; 0 for none.
    int EmptyBox() const;
};

/// The creature with all that it has gained in its box.
Pet Trained(Box box);

/// How strong the game says that a creature is.
int PowerOf(const Pet& creature);

/// The item that holds that kind of creature.
std::string EggOf(const std::string& kind);

/// Tells him what is in that box now.
void TellBox(Player& player, int number);
/// Tells him what the creature in that box gained by its meals.
void TellFood(Player& player, int number);

}  // namespace standin
