#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What learning a skill would cost. No table of it is loaded.
struct skill_learn_item {
    std::string skill_id;
    std::string item_01, item_02, item_03, item_04;
    int Count_01 = 0, Count_02 = 0, Count_03 = 0, Count_04 = 0;

    RECORD(skill_learn_item, skill_id, item_01, Count_01, item_02, Count_02, item_03, Count_03, item_04, Count_04)
};

}  // namespace client
