#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Every item. `IT_BAG_TYPE` is the bag it goes to, `IT_SRC` lists where it comes from, separated by commas. Text ids:
/// `IT_NAME`, `IT_DESC`, `IT_CATEGORY_NAME`.
struct item_data {
    std::string IT_ID, IT_ICON, IT_ICONS, IT_NAME, IT_DESC;
    int IT_BAG_TYPE = 0, IT_RANK = 0, IT_LV = 0, IT_STACK = 0, IT_TRADE = 0, IT_CATEGORY = 0;
    std::string IT_ATTR01, IT_ATTR02, IT_ATTR03, IT_ATTR04, IT_ATTR05, IT_ATTR06, IT_ATTR07, IT_ATTR08, IT_ATTR09;
    int IT_USE_TYPE = 0;
    std::string IT_CATEGORY_NAME, IT_SMELTING_PTS, IT_SRC;

    RECORD(item_data, IT_ID, IT_ICON, IT_ICONS, IT_NAME, IT_DESC, IT_BAG_TYPE, IT_RANK, IT_LV, IT_STACK, IT_TRADE,
           IT_CATEGORY, IT_ATTR01, IT_ATTR02, IT_ATTR03, IT_ATTR04, IT_ATTR05, IT_ATTR06, IT_ATTR07, IT_ATTR08,
           IT_ATTR09, IT_USE_TYPE, IT_CATEGORY_NAME, IT_SMELTING_PTS, IT_SRC)
};

}  // namespace client
