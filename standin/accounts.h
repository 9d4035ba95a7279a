#pragma once

#include "standin/player.h"

namespace standin {

/// How a new player begins.
struct Beginning {
    Player::Start start = Player::Start::Newcomer;
    int step = 1;  ///< of the story
    std::string name = "Lin";
    bool isTaught = false;                   ///< knows every lesson, so that nobody explains the game to him
    std::map<std::string, int> things = {};  ///< that he owns besides
};

/// By what he logs in with: everyone is a newcomer but the game accounts that accounts.cpp lists.
Beginning BeginningOf(const std::string& login);

}  // namespace standin
