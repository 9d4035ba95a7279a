#pragma once

#include "engine/base/describe.h"

namespace client {

/// A level of the beast master.
struct user_level_exp {
    int player_lv = 0, exp_cost = 0, player_point = 0;

    RECORD(user_level_exp, player_lv, exp_cost, player_point)
};

}  // namespace client
