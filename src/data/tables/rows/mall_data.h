#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Something that the mall sells: up to five items for one price, perhaps only for some time. Text ids: `mall_name`,
/// `new_icon`.
struct mall_data {
    int uid = 0, sort = 0, type = 0;
    std::string banner, mall_name, token_type;
    std::string item_id_1, item_id_2, item_id_3, item_id_4, item_id_5;
    int item_count_1 = 0, item_count_2 = 0, item_count_3 = 0, item_count_4 = 0, item_count_5 = 0;
    int unit_price = 0, buy_count = 0, limit_time_switch = 0;
    std::string start_time, end_time;
    int discount = 0;
    std::string new_icon;

    RECORD(mall_data, uid, sort, type, banner, mall_name, token_type, item_id_1, item_count_1, item_id_2, item_count_2,
           item_id_3, item_count_3, item_id_4, item_count_4, item_id_5, item_count_5, unit_price, buy_count,
           limit_time_switch, start_time, end_time, discount, new_icon)
};

}  // namespace client
