/*
 * Fills a card from one pet in a single pass. It keeps no link to the pet, so SetUp has to be
 * called again after a change.
 */
#include "game/pets/widgets/pet_info.h"

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "game/pets/widgets/fight_quality_info.h"
#include "ui/widgets/icons/ability_info.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/skill_info.h"

namespace client {

REGISTER(PetInfo)

void PetInfo::SetUp(const Pet& pet) {
    beastIcon->SetPet(pet);
    nameText->SetText(pet.Nickname());
    typeText->SetText(pet.data.GetTypeText());
    subTypeText->SetText(Text(pet.data.SubType()));
    abilityInfo->SetUp(AbilityData(pet.data.Ability()));
    for (size_t i = 0; i < skillInfos.size(); ++i) {
        // Slots count from 1, entries from 0: skillInfos[0] shows slot 1. An empty slot hides its
        // own entry without moving the others up.
        const auto skill = pet.skills.find(int(i) + 1);
        if (skill == pet.skills.end())
            skillInfos[i]->Hide();
        else
            skillInfos[i]->SetPetDetail(skill->second.data);
    }
    fightQualityInfo->SetUp(pet.fightQuality);
}

}  // namespace client
