#pragma once

#include <string>
#include <vector>

#include "data/tables/rows/wishing_group_data.h"
#include "meta/shop/gacha_data.h"

namespace client {

/// What the player can draw from a group: the featured things, then the others by rarity from 4 down to 0. A list may
/// be empty.
std::vector<std::vector<const wishing_group_data*>> GachaContents(const std::string& wishGroup);

/// What came out of it so far, in a list for each draw, of which the best come first.
std::vector<std::vector<GachaLog>> GachaDraws(const std::vector<GachaLog>& logs, const std::string& wishGroup);

}  // namespace client
