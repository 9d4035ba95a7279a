/*
 * Fills three labels from an ability. A creature's ability brings its own level, while a
 * treasure's is given one by the caller.
 */
#include "ui/widgets/icons/ability_info.h"

#include "engine/scene/register.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(AbilityInfo)

void AbilityInfo::SetUp(const AbilityData& ability) {
    nameText->SetText(Text(ability.Name()));
    levelText->SetText(ToText(ability.Level()));
    descriptionText->SetText(Text(ability.Description()));
}

void AbilityInfo::SetUp(const TreasureData::Ability& ability, int level) {
    nameText->SetText(Text(ability.Name()));
    UpdateLevel(ability, level);
}

void AbilityInfo::UpdateLevel(const TreasureData::Ability& ability, int level) {
    levelText->SetText(ToText(level));
    // The text depends on the level, so the two labels change together.
    descriptionText->SetText(ability.GetDescriptionText(level));
}

}  // namespace client
