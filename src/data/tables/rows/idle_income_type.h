#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What a pet of one strategy and rank adds to the farm's income.
struct idle_income_type {
    int race_rank = 0, pet_race = 0, pet_rank = 0;
    std::string drop_item_weight;

    RECORD(idle_income_type, race_rank, pet_race, pet_rank, drop_item_weight)
};

}  // namespace client
