#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/ui/template_rows.h"
#include "ui/widgets/icons/skill_info.h"

namespace client {

class Pet;

struct ListedSkill {
    std::string id;
    std::optional<double> chance = {};  ///< in per cent, to be learnt; 0 for one that is certain
};

/// The skills that it has, by their slots.
std::vector<ListedSkill> SkillsOf(const Pet& pet);
/// What its kind can learn, and how probably.
std::vector<ListedSkill> PossibleSkillsOf(Pet& pet);

/// One entry for each; what is no skill gets none.
void ShowSkills(TemplateRows<SkillInfo>& rows, std::vector<ListedSkill> skills);

}  // namespace client
