#pragma once

#include "standin/player.h"

namespace standin {

/// With what a new player begins, and at which step of the story, by what he logs in with. Everyone is a newcomer but
/// the game accounts that accounts.cpp lists.
std::pair<Player::Start, int> BeginningOf(const std::string& login);

}  // namespace standin
