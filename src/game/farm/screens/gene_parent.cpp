/*
 * Shows one pet of a pair, its texts at once and its creature when that has loaded. Show fills the
 * texts, then compares guids to decide whether Bring must load another creature. The stored guid
 * also tells a late load that it is no longer wanted.
 */
#include "game/farm/screens/gene_parent.h"

#include "core/string_tool.h"
#include "data/tables/rows/pet_intimacy.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/eggs/attribute_value_provider.h"
#include "game/pets/pet.h"
#include "game/pets/widgets/attribute_texts.h"
#include "render/spine_md.h"
#include "ui/widgets/icons/skill_icon.h"

namespace client {

REGISTER(GeneParent)

Task<> GeneParent::Show(std::shared_ptr<const Pet> pet) {
    Object().SetActive(pet != nullptr);
    if (pet) Describe(*pet);
    // The same pet again gets fresh texts but keeps its creature and isThere; nobody after nobody
    // ends here too.
    if (std::exchange(guid, pet ? pet->guid : "") == guid) return {};
    isThere = false;
    spine->ResetData();
    return pet ? Bring(std::move(pet)) : Task<>();
}

void GeneParent::Describe(const Pet& pet) {
    nameText->SetText(Text(pet.data.Name()));
    generationText->SetText(Text("pet_generation01", pet.generation));
    const auto* intimacy = Find<pet_intimacy>(pet.intimacyLv);
    ShowAttributes(statTexts, AttributeValueProvider::GetResonanceAttributes(pet, intimacy));
    for (int slot = 1; slot <= int(skillIcons.size()); ++slot) {
        auto& icon = *skillIcons[size_t(slot - 1)];
        const bool hasSkill = pet.skills.contains(slot);
        icon.Object().SetActive(hasSkill);
        if (hasSkill) icon.SetSkill(pet.skills.at(slot));
    }
}

Task<> GeneParent::Bring(std::shared_ptr<const Pet> pet) {
    const Ref<GeneParent> self = this;
    // If b is chosen while a still loads, guid is b when a arrives, so a must not set isThere. The
    // component itself may be gone by then.
    const auto isCurrent = [self, wanted = pet->guid] { return self && self->guid == wanted; };
    const auto kind = std::make_shared<const PetData>(pet->data);
    const bool hasCome =
        co_await SpineGraphicTransition::ApplyPreparedBeastAsync(spine, kind, nullptr, "GeneParent", isCurrent);
    if (hasCome && isCurrent()) isThere = true;
}

}  // namespace client
