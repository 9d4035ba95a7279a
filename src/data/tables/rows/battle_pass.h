#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A level of a pass: the points it takes, and its general and special reward.
struct battle_pass {
    int bp_id = 0, bp_group = 0, num = 0, bp_point = 0;
    std::string bp_item;
    int bp_item_amount = 0;
    std::string sbp_item;
    int sbp_item_amount = 0;

    RECORD(battle_pass, bp_id, bp_group, num, bp_point, bp_item, bp_item_amount, sbp_item, sbp_item_amount)
};

}  // namespace client
