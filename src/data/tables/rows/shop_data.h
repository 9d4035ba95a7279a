#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Something that a store sells. `shop_group` names the store.
struct shop_data {
    int shop_group = 0, item_sno = 0;
    std::string item_id, empty, token_type;
    int unit_price = 0, shop_weight = 0;
    std::string discount_weight, buy_count, unlock_stage;
    int new_icon = 0;

    RECORD(shop_data, shop_group, item_sno, item_id, empty, token_type, unit_price, shop_weight, discount_weight,
           buy_count, unlock_stage, new_icon)
};

}  // namespace client
