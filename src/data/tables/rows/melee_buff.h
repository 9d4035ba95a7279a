#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// The levels of a bonus in the melee event. Text ids: `name_qq`, `Common_qq`.
struct melee_buff {
    int index = 0;
    std::string name_qq;
    int Low = 0;
    std::string Low_icon;
    int Medium = 0;
    std::string Medium_icon;
    int High = 0;
    std::string High_icon, Common_icon, Common_qq;

    RECORD(melee_buff, index, name_qq, Low, Low_icon, Medium, Medium_icon, High, High_icon, Common_icon, Common_qq)
};

}  // namespace client
