#pragma once

#include <array>
#include <string>
#include <vector>

#include "standin/player.h"

namespace standin {

/// How somebody looks to others: one of those who always are in the plaza, or a player.
struct Neighbour {
    std::string guid, name;
    int race = 1, gender = 1, title = 0, picture = 1, frame = 1;
    std::array<std::string, 10> look;  ///< as that of a player
    std::string guild;                 ///< its guid; empty without one
};

/// All twelve. The first of a guild leads it.
std::vector<Neighbour> Neighbours();
Neighbour AsNeighbour(const Player& player);

}  // namespace standin
