/*
 * Turns the six numbered pairs of item and count in a row of the egg table into one list of the
 * pairs in use.
 */
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "data/tables/rows/egg_hatch_data.h"

namespace client {

/// The items that an egg wants, and how many of each.
inline std::vector<std::pair<std::string, int>> CareItemsOf(const egg_hatch_data& row) {
    std::vector<std::pair<std::string, int>> items{
        {row.care_item_01, row.care_item_count_01}, {row.care_item_02, row.care_item_count_02},
        {row.care_item_03, row.care_item_count_03}, {row.care_item_04, row.care_item_count_04},
        {row.care_item_05, row.care_item_count_05}, {row.care_item_06, row.care_item_count_06}};
    // A pair needs both a name and a count above 0. The others close up, so a place in the list
    // doesn't tell the column.
    std::erase_if(items, [](const auto& item) { return item.first.empty() || item.second <= 0; });
    return items;
}

}  // namespace client
