/*
 * Spreads the values of a FightQuality over the labels in two calls, the first six as plain
 * numbers and the rest as rates. The labels must be listed in the order of ToAttr21, as only the
 * position links them.
 */
#include "game/pets/widgets/fight_quality_info.h"

#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/fight_quality.h"
#include "game/pets/widgets/attribute_texts.h"

namespace client {

REGISTER(FightQualityInfo)

void FightQualityInfo::SetUp(const FightQuality& quality) {
    auto values = quality.ToAttr21();
    values[0] = quality.Hp;  // as it is now
    constexpr size_t numbers = 6;
    // Gets all values, but ends after its six labels.
    ShowAttributes({hpText, physicalAttackText, physicalDefenseText, magicAttackText, magicDefenseText, speedText},
                   values);
    ShowAttributes(
        {criticalRateText, dodgeRateText, physicalDamageRateText, waterDamageRateText, fireDamageRateText,
         windDamageRateText, physicalInjuryRateText, waterInjuryRateText, fireInjuryRateText, windInjuryRateText,
         resistParalysisRateText, resistFlinchRateText, resistBlindRateText, resistChaosRateText, resistAngerRateText},
        std::span(values).subspan(numbers), AttributeForm::Rate);
}

}  // namespace client
