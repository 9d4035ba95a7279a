/*
 * Gathers skills from a pet, either learnt or possible, into one list type that ShowSkills turns
 * into rows.
 */
#include "game/pets/widgets/skill_list.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "game/pets/pet.h"

namespace client {

std::vector<ListedSkill> SkillsOf(const Pet& pet) {
    std::vector<ListedSkill> skills;
    for (const auto& [slot, skill] : pet.skills)
        if (IsValid(skill.data.Id())) skills.push_back({skill.data.Id()});
    return skills;
}

std::vector<ListedSkill> PossibleSkillsOf(Pet& pet) {
    // Filled on first demand and kept in the pet, which is why it cannot be const.
    if (pet.skillPool.empty()) pet.SetSkillPoolData(*Player().skillPoolData);
    std::vector<ListedSkill> skills;
    for (const auto& one : pet.skillPool) skills.push_back({one.skillId, one.finalChance});
    // Ids compare as text, so "10" comes before "9"; equal ids keep the order of the pool.
    std::ranges::stable_sort(skills, {}, &ListedSkill::id);
    return skills;
}

void ShowSkills(TemplateRows<SkillInfo>& rows, std::vector<ListedSkill> skills) {
    std::erase_if(skills, [](const ListedSkill& skill) { return IsInvalid(skill.id); });
    rows.Fill(skills, [](SkillInfo& row, const ListedSkill& skill) {
        row.ShowPetDetail(skill.id, true);
        row.SetLevelUpIconActive(false);
        // Tests whether there is a chance, not its size: 0 still gets a tag, while skills from
        // SkillsOf get none.
        if (skill.chance) row.SetSkillPoolTag(*skill.chance);
    });
}

}  // namespace client
