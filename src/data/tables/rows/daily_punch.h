#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What players get for signing in on a day.
struct daily_punch {
    int days = 0;
    std::string item_id;
    int item_amount = 0;
    std::string accitem_id;
    int accitem_amount = 0;

    RECORD(daily_punch, days, item_id, item_amount, accitem_id, accitem_amount)
};

}  // namespace client
