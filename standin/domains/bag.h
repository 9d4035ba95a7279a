#pragma once

#include "standin/player.h"

// What the other domains need to know of a player's storage.
namespace standin {

/// Whether so many more of it fit in; else he hears that it is full. Only creatures and treasures take room.
bool CheckRoom(Player& player, const std::string& id, int amount = 1);

}  // namespace standin
