#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What pets of one strategy find. No table of it is loaded.
struct pet_scavenging_type {
    int pet_race = 0;
    std::string fixed_income;
    int fixed_income_bonus = 0;
    std::string drop_item_affinity;
    int drop_weight_bonus = 0;

    RECORD(pet_scavenging_type, pet_race, fixed_income, fixed_income_bonus, drop_item_affinity, drop_weight_bonus)
};

}  // namespace client
