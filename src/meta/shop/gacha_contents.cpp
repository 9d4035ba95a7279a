/*
 * Prepares what a wishing group can give and what was drawn from it. GachaContents sorts the
 * group's table rows into lists by rarity, with the featured ones apart; GachaDraws gathers log
 * entries into draws and puts the best of each draw first. Both rely on the helpers above them,
 * which look ids up in the pet or item table by prefix.
 */
#include "meta/shop/gacha_contents.h"

#include <algorithm>

#include "data/state/data_center.h"
#include "data/tables/rows/item_data.h"
#include "data/tables/rows/pet_base.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "render/character.h"

namespace client {

namespace {

constexpr int highestListed = 4;

bool IsPet(const std::string& id) {
    return id.starts_with("PT");
}

/// 0, with a line in the log, for what the tables don't know.
int RarityOf(const std::string& id) {
    const auto* pet = IsPet(id) ? Find<pet_base>(id) : nullptr;
    const auto* item = IsPet(id) ? nullptr : Find<item_data>(id);
    if (!pet && !item) Log::Error("[轉蛋] 找不到祈願內容資料：{}", id);
    return pet ? pet->pt_rank : item ? item->IT_RANK : 0;
}

/// Some clothes are made for one gender.
bool IsForPlayer(const wishing_group_data& row) {
    constexpr int clothes = 3;
    const auto* item = row.wish_type == clothes ? Find<item_data>(row.wish_variable) : nullptr;
    // Clothes marked "0" suit everyone. Whatever isn't clothes, or isn't in the item table, passes
    // too.
    return !item || item->IT_ATTR05 == "0" || item->IT_ATTR05 == ToText(Player().character->gender);
}

/// The same thing may be featured in one amount and not in another.
bool IsFeatured(const GachaLog& drawn, const std::string& wishGroup) {
    const auto rows = Rows<wishing_group_data>([&](const wishing_group_data& row) {
        return row.wish_group == wishGroup && row.wish_variable == drawn.itemId;
    });
    const auto exact = std::ranges::find(rows, ToText(drawn.amount), [](const auto* row) { return row->wish_amount; });
    // The row with the very amount decides; without one the last row of that thing does, and with
    // no rows it isn't featured.
    return !rows.empty() && (exact == rows.end() ? rows.back() : *exact)->wish_UP == 1;
}

/// Pets, treasures, and all the rest.
int KindOf(const std::string& id) {
    constexpr int treasures = 1000;
    if (IsPet(id)) return 0;
    const auto* item = Find<item_data>(id);
    return item && item->IT_CATEGORY == treasures ? 1 : 2;
}

}  // namespace

std::vector<std::vector<const wishing_group_data*>> GachaContents(const std::string& wishGroup) {
    // List 0 holds the featured rows, list 1 rarity 4, and so on down to list 5 for rarity 0.
    std::vector<std::vector<const wishing_group_data*>> lists(highestListed + 2);
    for (const auto* row : Rows<wishing_group_data>()) {
        if (row->wish_group != wishGroup || !IsForPlayer(*row)) continue;
        const int rarity = RarityOf(row->wish_variable);
        // A featured row goes into list 0 alone, whatever its rarity; others outside 0 to 4 are
        // left out.
        if (row->wish_UP == 1)
            lists[0].push_back(row);
        else if (rarity >= 0 && rarity <= highestListed)
            lists[size_t(1 + highestListed - rarity)].push_back(row);
    }
    return lists;
}

std::vector<std::vector<GachaLog>> GachaDraws(const std::vector<GachaLog>& logs, const std::string& wishGroup) {
    std::vector<std::vector<GachaLog>> draws;
    for (const auto& drawn : logs) {
        // Entries with the same timer form one draw. Each new draw gets its first entry at once,
        // so front() is valid here.
        const auto known = std::ranges::find(draws, drawn.timer, [](const auto& draw) { return draw.front().timer; });
        (known == draws.end() ? draws.emplace_back() : *known).push_back(drawn);
    }
    const auto rank = [&](const GachaLog& drawn) {
        // Smaller tuples come first, and false sorts before true: a featured item of rarity 3
        // (false, 2, -3) precedes a pet of rarity 4 that isn't featured (true, 0, -4).
        return std::tuple(!IsFeatured(drawn, wishGroup), KindOf(drawn.itemId), -RarityOf(drawn.itemId));
    };
    // The sort is stable, so equals keep the order of the log.
    for (auto& draw : draws) std::ranges::stable_sort(draw, {}, rank);
    return draws;
}

}  // namespace client
