#pragma once

#include <string>

#include "standin/domains/neighbours.h"

namespace standin {

class Game;

/// Everybody reads it who is in that guild; with an empty one, everybody.
void Say(Game& game, const Neighbour& who, const std::string& guild, const std::string& text);

}  // namespace standin
