#pragma once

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

}  // namespace standin
