/*
 * Turns food into fondness: the gain comes from the item's row, and what a level costs from the
 * pet_intimacy table.
 */
#include "standin/intimacy.h"

#include "data/tables/rows/item_data.h"
#include "data/tables/rows/pet_intimacy.h"
#include "engine/base/format.h"
#include "standin/tables.h"

namespace standin {

using client::item_data, client::pet_intimacy;

namespace {

/// 0 on the highest level.
int NeededOn(int level) {
    const auto* row = Find(&pet_intimacy::level, level);
    return row ? row->req_exp : 0;
}

}  // namespace

bool Intimacy::Feed(const std::string& food, int amount) {
    const auto* item = Find(&item_data::IT_ID, food);
    const int gain = item ? engine::ToNumber<int>(item->IT_ATTR01).value_or(0) : 0;
    if (gain <= 0 || amount <= 0 || NeededOn(level) == 0) return false;
    exp += gain * amount;
    // With 100 needed on level 1 and 200 on level 2, a gain of 250 at level 1 with 0 ends on level
    // 2 with 150.
    for (int needed = NeededOn(level); needed > 0 && exp >= needed; needed = NeededOn(++level)) exp -= needed;
    if (NeededOn(level) == 0) exp = 0;
    return true;
}

}  // namespace standin
