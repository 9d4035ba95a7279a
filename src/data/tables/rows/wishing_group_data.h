#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Something that can be drawn from a gacha pool.
struct wishing_group_data {
    int wish_num = 0;
    std::string wish_group;
    int wish_type = 0;
    std::string wish_variable;
    int wish_UP = 0;
    std::string wish_amount;
    int wish_weight = 0;
    std::string reward_frame;
    int reward_light = 0;

    RECORD(wishing_group_data, wish_num, wish_group, wish_type, wish_variable, wish_UP, wish_amount, wish_weight,
           reward_frame, reward_light)
};

}  // namespace client
