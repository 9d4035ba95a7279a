#pragma once

#include "standin/player.h"

namespace standin {

/// The area in which players fight each other, and how many they are.
constexpr const char* battlefield = "4";
constexpr int islanders = 4;

/// Whoever runs into somebody there has to fight him.
void MeetOnIsland(Player& player);

}  // namespace standin
