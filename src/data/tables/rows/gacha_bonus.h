#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What players get on top after so many draws.
struct gacha_bonus {
    int bonus_id = 0;
    std::string bonus_group;
    int bonus_type = 0, bonus_value = 0, bonus_label = 0;
    std::string bonus_reward;

    RECORD(gacha_bonus, bonus_id, bonus_group, bonus_type, bonus_value, bonus_label, bonus_reward)
};

}  // namespace client
