/*
 * Fills the card from one pet and overwrites each part, so that it can be used again for another.
 */
#include "game/farm/widgets/gene_pet_info.h"

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/icon_addresses.h"

namespace client {

REGISTER(GenePetInfo)

void GenePetInfo::Set(const Pet& shown) {
    pet->SetPet(shown);
    for (int slot = 1; slot <= int(skillIcons.size()); ++slot) {
        const auto skill = shown.skills.find(slot);
        // Slots count from 1 and icons from 0, so slot 2 goes to icon 1. A slot without a skill
        // gets an empty key, to replace the last pet's icon.
        skillIcons[size_t(slot - 1)]->Show(skill == shown.skills.end() ? "" : skill->second.data.IconKey());
    }
    GenerationTxt->SetText(Text("pet_generation01", shown.generation));
    tagIcon->Show(IconAddresses::TagBadge(shown.tag));
}

}  // namespace client
