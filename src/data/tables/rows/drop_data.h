#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// One thing that a drop group can give. `drop_item_amount` is a number, or "least,most".
struct drop_data {
    int drop_id = 0;
    std::string drop_group_id, drop_item_id;
    int drop_weight = 0;
    std::string drop_item_amount, item_amount_weight;

    RECORD(drop_data, drop_id, drop_group_id, drop_item_id, drop_weight, drop_item_amount, item_amount_weight)
};

}  // namespace client
