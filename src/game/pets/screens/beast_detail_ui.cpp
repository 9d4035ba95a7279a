/*
 * Fills one screen from whatever kind of creature it is opened with. OnShow picks a branch by the
 * type of the argument: pets, and cards turned into pets, go through a helper, while enemies and
 * fighters are filled in on the spot. Each branch that shows a creature sets the info block, the
 * skill rows and the fight quality together, so none of them is left over from the one before.
 */
#include "game/pets/screens/beast_detail_ui.h"

#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/fight/fighter.h"
#include "game/pets/enemy.h"
#include "game/pets/pet.h"
#include "game/pets/pet_card_data.h"
#include "game/pets/widgets/beast_info.h"
#include "game/pets/widgets/fight_quality_info.h"

namespace client {

REGISTER(BeastDetailUI)

namespace {

std::vector<ListedSkill> Listed(const std::vector<std::string>& ids) {
    std::vector<ListedSkill> skills;
    for (const auto& id : ids) skills.push_back({id});
    return skills;
}

}  // namespace

void BeastDetailUI::OnShow(const Arg& creature) {
    const auto showEnemy = [this](const auto& enemy) {
        beastInfo->SetUp(enemy);
        ShowSkills(skills, Listed(enemy.data.DefaultSkills()));
        ShowQuality(enemy.fightQuality);
    };
    if (const auto* args = creature.As<OpenArgs>()) {
        if (args->pet && args->showFixedAndSkillPoolWithoutChance)
            ShowFixedAndSkillPoolWithoutChance(*args->pet);
        else if (args->pet)
            ShowPet(*args->pet);
    } else if (const auto* pet = creature.As<Pet>()) {
        ShowPet(*pet);
    } else if (const auto* mob = creature.As<Mob>()) {
        showEnemy(*mob);
    } else if (const auto* boss = creature.As<Boss>()) {
        showEnemy(*boss);
    } else if (const auto* fighter = creature.As<Fighter>()) {
        beastInfo->SetUp(*fighter);
        std::vector<ListedSkill> known;
        for (const auto& [slot, skill] : fighter->skills) known.push_back({skill.data.Id()});
        ShowSkills(skills, known);
        ShowQuality(fighter->fightQuality);
    } else if (const auto* card = creature.As<PetCardData>()) {
        ShowPet(Pet(*card));
    }
}

/// A kind whose skills are left to chance shows what it can learn.
void BeastDetailUI::ShowPet(Pet pet) {
    auto known = SkillsOf(pet);
    // Only a pet without a guid falls back to its pool; one with a guid that knows nothing shows
    // an empty list.
    if (known.empty() && pet.guid.empty()) known = PossibleSkillsOf(pet);
    beastInfo->SetUp(pet, true);
    ShowSkills(skills, known);
    ShowQuality(pet.fightQuality);
}

void BeastDetailUI::ShowFixedAndSkillPoolWithoutChance(Pet pet) {
    auto all = SkillsOf(pet);
    // Own skills A and B with a pool of B and C give A, B, C. Only the id is copied, which leaves
    // the chance out.
    for (const auto& possible : PossibleSkillsOf(pet))
        if (std::ranges::find(all, possible.id, &ListedSkill::id) == all.end()) all.push_back({possible.id});
    beastInfo->SetUp(pet, true);
    ShowSkills(skills, all);
    ShowQuality(pet.fightQuality);
}

void BeastDetailUI::ShowQuality(const FightQuality& quality) {
    hpText->SetText(ToText(quality.Hp));
    maxHpText->SetText(ToText(quality.MaxHp));
    // 30 of 120 gives 0.25. The casts keep the division from being cut to 0, and a maximum of 0
    // gives an empty bar.
    hpScrollbar->SetSize(quality.MaxHp > 0 ? float(quality.Hp) / float(quality.MaxHp) : 0);
    fightQualityInfo->SetUp(quality);
}

}  // namespace client
