#pragma once

#include <string>
#include <vector>

#include "net/packet_frame.h"

namespace standin {

/// How much a player owns.
struct PlayerSize {
    int pets = 6, treasures = 4, items = 11, quests = 2;

    static PlayerSize VeryRich() { return {2000, 3000, 5000, 1500}; }
};

/// All that a game server tells of a player after the login, up to "that was all": the frames in their order.
std::vector<client::Bytes> LoginStream(const PlayerSize& size, const std::string& playerGuid = "player-1",
                                       const std::string& playerName = "Lin");

/// The player's things beyond what the tables list have ids of their own.
std::string ItemId(int index);
std::string QuestId(int index);

}  // namespace standin
