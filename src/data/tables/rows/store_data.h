#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A store that characters of the game run, and how it renews its goods.
struct store_data {
    int shop_group = 0, refresh_type = 0;
    std::string refresh_time;
    int refresh_diamond = 0, shop_amount = 0;
    std::string no_refresh, store_name, store_token, datetime_failed, store_bg, tab_unselect, unselect_txt, tab_select,
        select_txt;

    RECORD(store_data, shop_group, refresh_type, refresh_time, refresh_diamond, shop_amount, no_refresh, store_name,
           store_token, datetime_failed, store_bg, tab_unselect, unselect_txt, tab_select, select_txt)
};

}  // namespace client
