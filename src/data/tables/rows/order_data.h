#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// An order of a character of the game: up to three things to bring, and the rewards.
struct order_data {
    std::string id, groupid;
    int uid = 0, ui_sort = 0;
    std::string order_desc;
    int weight = 0;
    int order_type_1 = 0, order_type_2 = 0, order_type_3 = 0, order_require_1 = 0, order_require_2 = 0,
        order_require_3 = 0;
    std::string order_target_1, order_target_2, order_target_3;
    std::string order_reward1, order_reward2, order_reward3, order_src;

    RECORD(order_data, id, groupid, uid, ui_sort, order_desc, weight, order_type_1, order_target_1, order_require_1,
           order_type_2, order_target_2, order_require_2, order_type_3, order_target_3, order_require_3, order_reward1,
           order_reward2, order_reward3, order_src)
};

}  // namespace client
