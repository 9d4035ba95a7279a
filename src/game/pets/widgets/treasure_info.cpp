/*
 * Fills a card with the icon, name and abilities of one treasure. SetUp hands the card's own lines
 * to ShowAbilities, which is static and touches no card, so others can pass lines of theirs.
 */
#include "game/pets/widgets/treasure_info.h"

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/treasure.h"
#include "ui/widgets/icons/ability_info.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(TreasureInfo)

void TreasureInfo::SetUp(const Treasure& treasure) {
    itemIcon->SetTreasure(treasure, true);
    nameText->SetText(Text(treasure.data.Name()));
    ShowAbilities(abilityInfos, treasure);
}

void TreasureInfo::ShowAbilities(const std::vector<Ref<AbilityInfo>>& lines, const Treasure& treasure) {
    const auto& abilities = treasure.data.abilities;
    for (size_t i = 0; i < lines.size(); ++i) {
        // A slot in abilities may be empty, so the range check alone isn't enough: with three
        // lines and the abilities {A, none}, only the first line shows. The same index reads
        // abilityLevels, which must reach as far as the last filled slot.
        const bool isThere = i < abilities.size() && abilities[i];
        lines[i]->Object().SetActive(isThere);
        if (isThere) lines[i]->SetUp(abilities[i], treasure.abilityLevels[i]);
    }
}

}  // namespace client
