/*
 * Builds treasures from table rows, server rows or a fighter's values, and answers questions about
 * their abilities. TreasureData holds the kind and its abilities, and Treasure adds a level for
 * each ability at the same index. That pairing is by position alone, so data has to be set before
 * the levels, which are then fitted to the number of abilities. Costs, sums and sorting all build
 * on these levels.
 */
#include "game/pets/treasure.h"

#include <algorithm>
#include <numeric>
#include <tuple>

#include "core/string_tool.h"
#include "engine/base/array_reader.h"

namespace client {

namespace {

// Keeps the order of the ids, on which the pairing with levels depends.
std::vector<std::string> ValidOnes(std::initializer_list<std::string> ids) {
    std::vector<std::string> valid;
    std::ranges::copy_if(ids, std::back_inserter(valid), [](const std::string& id) { return IsValid(id); });
    return valid;
}

/// The abilities at the end of a server's row: id, level, id, level and so on.
struct AbilityRow {
    AbilityRow(const boost::json::array& json, size_t first) {
        const ArrayReader row(json);
        ids.reserve(2);
        levels.reserve(2);
        // An id without a level after it is left out. With first = 5 and nine elements, ids come
        // from 5 and 7, levels from 6 and 8.
        for (size_t i = first; i + 1 < row.Size(); i += 2) {
            ids.push_back(row.Get<std::string>(i));
            levels.push_back(row.Get<int>(i + 1));
        }
    }
    std::vector<std::string> ids;
    std::vector<int> levels;
};

}  // namespace

AbilityEffect::AbilityEffect(const std::string& id) : row(id, "AbilityEffect") {}

// The row's id is the group with the level appended: group "AB" at level 3 is row "AB3".
AbilityUpgrade::AbilityUpgrade(const std::string& group, int level)
    : row(group + std::to_string(level), "AbilityUpgrade") {}

TreasureData::Ability::Ability(const std::string& id) : row(id, "TreasureData") {}

std::vector<AbilityEffect> TreasureData::Ability::Effects() const {
    std::vector<AbilityEffect> effects;
    for (const auto& effect : ValidOnes({row->ef1, row->ef2, row->ef3})) effects.emplace_back(effect);
    return effects;
}

// One value for each valid effect, in the order of the columns. A base of 50 and 10 for each level
// give (50 + 3 * 10) / 10 = 8 at level 3.
std::vector<float> TreasureData::Ability::GetValues(int level) const {
    std::vector<float> values;
    for (const auto& effect : Effects()) values.push_back(effect.GetValue(level));
    return values;
}

std::string TreasureData::Ability::GetDescriptionText(int level) const {
    std::vector<std::string> values;
    for (const float value : GetValues(level)) values.push_back(ToText(value));
    // The values fill the places in the text by their order, so the text relies on the order of
    // the effects.
    const std::string text = StringTool::Text(Description(), values);
    return level == MaxLevel() ? text + StringTool::Color("(MAX)", "#FF0000") : text;
}

TreasureData::TreasureData(const std::string& id, const std::vector<std::string>& abilityIds)
    : row(id, "TreasureData") {
    // An unknown kind gets no abilities, whatever ids were given, and so a Treasure of it ends up
    // with no levels either.
    if (!row) return;
    abilities.reserve(abilityIds.size());
    for (const auto& abilityId : abilityIds) abilities.emplace_back(abilityId);
}

TreasureData::TreasureData(const std::string& id)
    : TreasureData(id, [&]() -> std::vector<std::string> {
          // The kind is looked up here first, because its ability ids are needed before the other
          // constructor can run.
          const auto* kind = Find<item_data>(id);
          return kind ? ValidOnes({kind->IT_ATTR01, kind->IT_ATTR02}) : std::vector<std::string>();
      }()) {}

const TreasureData::Ability* TreasureData::GetAbililty(const std::string& id) const {
    const auto found = std::ranges::find(abilities, id, &Ability::Id);
    return found == abilities.end() ? nullptr : &*found;
}

Treasure::Treasure(const TreasureData& of) : data(of) {
    for (const auto& ability : data.abilities) abilityLevels.push_back(ability.MaxLevel());
}

// The row holds guid, item id, time, tag and formation at 0 to 4, then the abilities.
Treasure::Treasure(const boost::json::array& addRow) {
    const ArrayReader row(addRow);
    const AbilityRow abilities(addRow, 5);
    guid = row.Get<std::string>(0);
    getTime = row.Get<int>(2);
    tag = row.Get<uint8_t>(3);
    isFormation = row.Get<bool>(4);
    data = TreasureData(row.Get<std::string>(1), abilities.ids);
    // Has to follow the assignment of data, whose abilities decide how many levels stay.
    SetLevels(abilities.levels);
}

// Such a row has only the time before its abilities, so guid and item id come from the caller. Tag
// and formation keep their defaults.
Treasure::Treasure(const std::string& guid, const std::string& itemId, const boost::json::array& updateRow)
    : guid(guid) {
    const AbilityRow abilities(updateRow, 1);
    getTime = ArrayReader(updateRow).Get<int>(0);
    data = TreasureData(itemId, abilities.ids);
    SetLevels(abilities.levels);
}

Treasure::Treasure(const std::string& itemId, const std::string& ability1, int level1, const std::string& ability2,
                   int level2)
    : data(itemId, ValidOnes({ability1, ability2})), abilityLevels{level1, level2} {
    // With an invalid second ability, levels {7, 0} are cut to {7}.
    abilityLevels.resize(data.abilities.size());
}

// Both reads that can raise come before the member they feed is written, and the levels are read
// first of all, so a bad row leaves the treasure as it was. The ids in the row are not compared:
// levels go to the abilities by position.
void Treasure::Update(const boost::json::array& updateRow) {
    const AbilityRow abilities(updateRow, 1);
    getTime = ArrayReader(updateRow).Get<int>(0);
    SetLevels(abilities.levels);
}

void Treasure::SetLevels(std::vector<int> levels) {
    // Surplus levels are dropped and lacking ones become 0, so that AbilityUpgrades can use one
    // index for both vectors.
    levels.resize(data.abilities.size());
    abilityLevels = std::move(levels);
}

std::vector<AbilityUpgrade> Treasure::AbilityUpgrades() const {
    std::vector<AbilityUpgrade> upgrades;
    for (size_t i = 0; i < abilityLevels.size(); ++i)
        upgrades.emplace_back(data.abilities[i].UpgradeGroup(), abilityLevels[i]);
    return upgrades;
}

int Treasure::Levels() const {
    return std::accumulate(abilityLevels.begin(), abilityLevels.end(), 0);
}

// Level 1 is the unrefined state, so levels {1, 1} give false and {1, 2} true.
bool Treasure::IsRefined() const {
    return std::ranges::any_of(abilityLevels, [](int level) { return level > 1; });
}

void Treasure::OrderTreasures(std::vector<std::shared_ptr<Treasure>>& treasures, TreasureOrder by, Order direction) {
    // Parts are compared from left to right, and a constant 0 or "" has no say. By levels, two
    // treasures with a sum of 12 are told apart by rarity, then by id.
    const auto keyOf = [by](const std::shared_ptr<Treasure>& one) -> std::tuple<int, int, std::string_view, int> {
        switch (by) {
            case TreasureOrder::Levels:
                return {one->Levels(), one->data.Rarity(), one->data.Id(), 0};
            case TreasureOrder::GetTime:
                return {one->getTime, 0, "", 0};
            case TreasureOrder::Rarity:
                return {one->data.Rarity(), 0, one->data.Id(), one->Levels()};
        }
        return {};
    };
    // Descending turns round every part of the key, but equal treasures keep their former order in
    // both directions.
    if (direction == Order::Ascending)
        std::ranges::stable_sort(treasures, std::less(), keyOf);
    else
        std::ranges::stable_sort(treasures, std::greater(), keyOf);
}

}  // namespace client
