/*
 * Holds the care items of one egg as six numbered pairs of an item id and a count.
 */
#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// The items that an egg accepts as care, and how many.
struct egg_hatch_data {
    std::string egg_item_id;
    std::string care_item_01, care_item_02, care_item_03, care_item_04, care_item_05, care_item_06;
    int care_item_count_01 = 0, care_item_count_02 = 0, care_item_count_03 = 0, care_item_count_04 = 0,
        care_item_count_05 = 0, care_item_count_06 = 0;

    // Each item stands beside its count here, though the struct declares them apart. Gathering
    // strings by care_item_ skips the counts, as their type is int.
    RECORD(egg_hatch_data, egg_item_id, care_item_01, care_item_count_01, care_item_02, care_item_count_02,
           care_item_03, care_item_count_03, care_item_04, care_item_count_04, care_item_05, care_item_count_05,
           care_item_06, care_item_count_06)
};

}  // namespace client
