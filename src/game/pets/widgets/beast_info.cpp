/*
 * Fills one panel from a pet, a mob, a boss or a fighter. Each SetUp sets icon, name and role from
 * its own source, and all of them end in ShowAbility, which shows or hides the ability part. The
 * panel may be reused for another creature, so what does not apply has to be hidden.
 */
#include "game/pets/widgets/beast_info.h"

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/fight/fighter.h"
#include "game/pets/enemy.h"
#include "game/pets/pet.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

REGISTER(BeastInfo)

Task<> BeastInfo::SetUpAsync(const Pet& pet, bool hasType) {
    nameText->SetText(Text(pet.data.Name()));
    if (hasType) {
        typeGroup->SetActive(true);
        typeText->SetText(pet.data.GetTypeText());
        subTypeText->SetText(Text(pet.data.SubType()));
    }
    SetAbility(pet);
    // The texts are set by now, so only the icon is still awaited through this task.
    return beastIcon->SetPetAsync(pet);
}

void BeastInfo::SetAbility(const Pet& pet) {
    ShowAbility(true, pet.data.AbilityName(), pet.abilityLevel, pet.data.AbilityDescription());
}

void BeastInfo::SetUp(const Mob& mob) {
    ShowEnemy(mob.data, mob.data.enemyBase->MO_name);
}

void BeastInfo::SetUp(const Boss& boss) {
    ShowEnemy(boss.data, boss.data.enemyBase->BO_name);
}

// Mobs and bosses keep their names in different columns, so the name is handed in apart from the
// rest.
template <class Enemy>
void BeastInfo::ShowEnemy(const Enemy& enemy, const std::string& name) {
    beastIcon->SetBeast(enemy.BeastId());
    nameText->SetText(Text(name));
    typeGroup->SetActive(false);
    ShowAbility(enemy.HasAbility(), enemy.AbilityName(), enemy.AbilityLevel(), enemy.AbilityDescription());
}

void BeastInfo::SetUp(const Fighter& fighter) {
    const auto& kind = *fighter.data;
    beastIcon->SetBeast(kind.beastBase->bt_ID);
    nameText->SetText(Text(fighter.name));
    // Only pets have a role to show; for others the two texts are still written, but out of sight.
    typeGroup->SetActive(kind.type == FighterType::Pet);
    typeText->SetText(kind.petType);
    subTypeText->SetText(kind.petSubType);
    const auto& ability = fighter.abilityData;
    ShowAbility(bool(ability), ability.Name(), ability.Level(), ability.Description());
}

void BeastInfo::ShowAbility(bool hasAbility, const std::string& name, int level, const std::string& description) {
    abilityGroup->SetActive(hasAbility);
    // The old texts stay in the hidden group. Callers read name, level and description before this
    // test, so these must be readable without an ability too.
    if (!hasAbility) return;
    abilityNameText->SetText(Text(name));
    abilityLevelText->SetText(ToText(level));
    abilityDescriptionText->SetText(Text(description));
}

}  // namespace client
