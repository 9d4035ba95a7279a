#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A gacha pool: its pictures, what one and ten draws cost, and what makes up for bad luck. Text id: `pool_name`.
struct wishing_pool_data {
    std::string EVENT_id, pool_name;
    int pool_type = 0;
    std::string pool_bg, pool_product, pool_select, wish_group, wishing_token, pool_bonus_quest;
    int cost_1x = 0, cost_10x = 0, cost_mobi_1x = 0, cost_mobi_10x = 0;
    std::string pool_indemnify;
    int pool_indemnify_count = 0;

    RECORD(wishing_pool_data, EVENT_id, pool_name, pool_type, pool_bg, pool_product, pool_select, wish_group,
           wishing_token, pool_bonus_quest, cost_1x, cost_10x, cost_mobi_1x, cost_mobi_10x, pool_indemnify,
           pool_indemnify_count)
};

}  // namespace client
