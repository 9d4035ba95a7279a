#pragma once

#include <algorithm>
#include <boost/json/array.hpp>
#include <string>
#include <vector>

#include "standin/player.h"

namespace standin {

/// Somebody whom the player meets on boards and in duels, and who is not there.
struct Rival {
    std::string guid, name;
    int picture = 1, frame = 1;
    std::vector<std::string> pets;  ///< their kinds

    /// There is one for each number from 1, always the same.
    static Rival Of(int number);
    /// 0 for everybody else.
    static int NumberOf(const std::string& guid);
};

/// How the player stands in a contest against them.
struct Standing {
    int score = 0;  ///< 0 before his first fight
    int wins = 0, draws = 0, losses = 0;
    boost::json::array history = {};  ///< the latest first

    /// The score of whoever has that rank.
    static int ScoreAt(int rank) { return 5000 - rank; }
    /// 0 for somebody who has not fought yet.
    int Rank() const { return score == 0 ? 0 : std::max(1, 5000 - score); }
};
struct Standings {
    Standing arena, duels, island;
};

}  // namespace standin
