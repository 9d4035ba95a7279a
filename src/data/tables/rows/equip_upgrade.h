#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What one step of a treasure's ability costs, in items and coins.
struct equip_upgrade {
    std::string upgrade_group;
    int upgrade_level = 0, upgrade_weight = 0, source_count = 0, coin_count = 0;

    RECORD(equip_upgrade, upgrade_group, upgrade_level, upgrade_weight, source_count, coin_count)
};

}  // namespace client
