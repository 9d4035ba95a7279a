#pragma once

#include "standin/player.h"

namespace standin {

/// The episode of the boss who is there; the two others are away.
inline constexpr const char* presentBoss = "EP02001";

/// A quest of that group has brought points for the pass that it belongs to.
void EarnPassPoints(Player& player, int questGroup, int points);
/// Whether the story has brought him that far.
bool HasFestivals(const Player& player);
/// All that run, as he hears of them.
void TellFestivals(Player& player);

/// He comes by where things of a festival lie, so many a day, and takes them along.
void FindThings(Player& player, const std::string& festival);
/// How many of each he has found today, and how many there are.
boost::json::array FoundToday(Player& player, const std::string& festival);

/// What a traveller adds while he is there: for a creature or for a treasure that is given away, by how rare it is.
enum class Given { Creature, Treasure };
void AddBonus(const Player& player, Given what, int rarity, std::map<std::string, int>& reward);

/// The rainbow cup has its season, for newcomers too once the story has led them there.
void TellSeason(Player& player);

}  // namespace standin
