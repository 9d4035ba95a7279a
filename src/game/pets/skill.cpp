/*
 * Reads skills from their table rows and works out how likely each skill of a pool is to be
 * learned. Getters look into the rows at each call, while a pool's list is built once and kept in
 * skillPoolDic. The chances are not part of that kept list: it is handed out as const, so a caller
 * copies it and passes the copy to CalculateSkillPoolChance.
 */
#include "game/pets/skill.h"

#include <algorithm>

#include "core/string_tool.h"
#include "data/tables/numbered_fields.h"
#include "engine/base/split_reader.h"

namespace client {

namespace {

std::vector<std::string> SplitValid(const std::string& text) {
    return IsValid(text) ? Split(text, ',') : std::vector<std::string>();
}

/// The chance that one of the list is not among the next ones drawn. Who was drawn is marked and put back after.
double ProbNotDrawn(const SkillPoolData::List& list, std::vector<bool>& isDrawn, double totalWeight, int draws,
                    size_t target) {
    // No draws are left, so the target was missed for sure. If draws are left but only the target
    // is, the loop adds nothing and the result is 0.
    if (draws <= 0) return 1;
    double chance = 0;
    for (size_t i = 0; i < list.size(); ++i) {
        if (i == target || isDrawn[i]) continue;
        isDrawn[i] = true;
        const double weight = list[i].weight;
        // The drawn one's weight leaves the total, as nothing is drawn twice.
        chance += weight / totalWeight * ProbNotDrawn(list, isDrawn, totalWeight - weight, draws - 1, target);
        isDrawn[i] = false;
    }
    return chance;
}

}  // namespace

SkillData::SkillData(const std::string& id) : rules(id, "SkillData"), looks(id, "SkillData") {}

int SkillData::Range() const {
    switch (Target()) {
        case SkillTarget::EnemyGroup:
        case SkillTarget::OurOther:
        case SkillTarget::OurGroup:
            return 2;
        case SkillTarget::EnemyAll:
        case SkillTarget::OurAll:
            return 3;
        default:
            return 1;
    }
}

std::vector<std::string> SkillData::TreasureAbililties() const {
    return SplitValid(rules->skill_nur);
}

std::vector<std::string> SkillData::Tags() const {
    return SplitValid(looks->skill_tags);
}

// The zero belongs to the name: "comn_skill_atkrange_0" and 2 give
// "Image/comn_skill_atkrange_02.png".
std::string SkillData::ImageKey(std::string_view name, int number) {
    return Format("Image/{0}{1}.png", name, number);
}

bool Supersedes(const std::string& skill, const SkillSlots& known) {
    return std::ranges::any_of(known, [&](const auto& slot) { return slot.second.data.SuperiorSkillId() == skill; });
}

CommanderSkillData::CommanderSkillData(const std::string& id) : row(id, "CommanderSkillData") {}

// An empty list is kept as well, so no pool is read twice. The reference outlives later
// insertions, because an unordered_map does not move its elements.
const SkillPoolData::List& SkillPoolData::GetSkillPoolItemDataList(const std::string& poolId) {
    const auto [entry, isNew] = skillPoolDic.try_emplace(poolId);
    auto& list = entry->second;
    if (!isNew) return list;
    const TableRow<pet_skill_pool> pool(poolId, "SkillPoolData");
    const auto skills = NumberedFields<std::string>(*pool, "skill_");
    const auto weights = NumberedFields<int>(*pool, "weight_");
    for (size_t i = 0; i < skills.size(); ++i)
        if (!skills[i].empty() && weights[i] > 0) list.push_back({skills[i], weights[i]});
    return list;
}

// Weights 1, 1, 2 and two slots: the last is missed with 1/4 * 1/3 twice, which is 1/6, so its
// chance is 83.3 per cent. Each slot multiplies the work by about the length of the list.
void SkillPoolData::CalculateSkillPoolChance(List& list, int emptySlotCount) {
    double totalWeight = 0;
    for (const auto& item : list) totalWeight += item.weight;
    std::vector<bool> isDrawn(list.size());
    for (size_t i = 0; i < list.size(); ++i)
        list[i].finalChance = (1 - ProbNotDrawn(list, isDrawn, totalWeight, emptySlotCount, i)) * 100;
}

}  // namespace client
