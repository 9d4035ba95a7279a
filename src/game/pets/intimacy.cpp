/*
 * Measures the experience that food brings against pet_intimacy, which holds what each level
 * takes. The rest builds on NeededOn: its 0 marks the end of the way, and Needed, Missing and
 * After stop there. After leaves the object as it is and returns a new one.
 */
#include "game/pets/intimacy.h"

#include <algorithm>

#include "data/tables/item_tables.h"
#include "data/tables/rows/pet_intimacy.h"
#include "data/tables/table.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "meta/inventory/item.h"

namespace client {

namespace {

// A level leads on only if the next one has a row too, so a gap in the table ends the way just as
// the highest level does.
int NeededOn(int level) {
    const auto* row = Find<pet_intimacy>(level);
    const bool leadsOn = row && Find<pet_intimacy>(level + 1);
    return leadsOn ? std::max(0, row->req_exp) : 0;
}

}  // namespace

int Intimacy::Needed() const {
    return NeededOn(level);
}

float Intimacy::Progress() const {
    // The check for the highest level also keeps the division from a Needed() of 0.
    return IsHighest() ? 0 : std::clamp(float(exp) / float(Needed()), 0.0f, 1.0f);
}

int64_t Intimacy::Missing() const {
    if (IsHighest()) return 0;
    int64_t missing = std::max(0, Needed() - exp);
    for (int next = level + 1; const int needed = NeededOn(next); ++next) missing += needed;
    return missing;
}

Intimacy Intimacy::After(int64_t gain) const {
    int64_t rest = exp + gain;
    int reached = level;
    // With 80 exp, 100 needed and a gain of 150, the 230 become 130 on the next level. On the
    // highest level the rest is dropped.
    for (int needed = NeededOn(reached); needed > 0 && rest >= needed; needed = NeededOn(++reached)) rest -= needed;
    return {reached, NeededOn(reached) > 0 ? int(rest) : 0};
}

int Intimacy::MostFood(int owned, int gainOfOne) const {
    if (gainOfOne <= 0) return 0;
    // Rounds up: 250 missing at 100 a piece take 3 pieces, if that many are owned.
    return int(std::min<int64_t>(owned, (Missing() + gainOfOne - 1) / gainOfOne));
}

std::vector<std::string> Intimacy::Foods() {
    return Table<ItemDataManager>().GetIds(ItemCategory::PetFeed);
}

int Intimacy::GainOf(const std::string& foodId) {
    if (foodId.empty()) return 0;
    const auto* food = Find<item_data>(foodId);
    const int gain = food ? ToNumber<int>(food->IT_ATTR01).value_or(0) : 0;
    if (gain <= 0) Log::Error("[PetUpUI] 親密度道具經驗值無效：itemId={}, intimacyExp={}", foodId, gain);
    return std::max(0, gain);
}

void Intimacy::CheckTable() {
    const auto& levels = Rows<pet_intimacy>();
    if (levels.empty()) return Log::Error("[PetUpUI] pet_intimacy 執行期資料為空");
    const auto [lowest, highest] = std::ranges::minmax(levels, {}, &pet_intimacy::level);
    for (int level = lowest->level; level <= highest->level; ++level)
        if (!Find<pet_intimacy>(level)) return Log::Error("[PetUpUI] pet_intimacy 等級不連續：missingLevel={}", level);
}

}  // namespace client
