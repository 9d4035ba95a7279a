/*
 * Declares a panel with a label for each of 21 attributes: six plain numbers and fifteen rates.
 * SetUp is its one entry and rewrites all labels at each call.
 */
#pragma once

#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

struct FightQuality;

/// All attributes that a creature fights with.
class FightQualityInfo : public Component {
    DESCRIBE(FightQualityInfo, Component,
             FIELDS(hpText, physicalAttackText, physicalDefenseText, magicAttackText, magicDefenseText, speedText,
                    criticalRateText, dodgeRateText, physicalDamageRateText, waterDamageRateText, fireDamageRateText,
                    windDamageRateText, physicalInjuryRateText, waterInjuryRateText, fireInjuryRateText,
                    windInjuryRateText, resistParalysisRateText, resistFlinchRateText, resistBlindRateText,
                    resistChaosRateText, resistAngerRateText))

 public:
    // Reads the quality during the call only, so a later change of it shows after another call.
    void SetUp(const FightQuality& quality);

 private:
    // These show plain numbers. An attribute added here also needs its place in FIELDS and in the
    // lists of SetUp.
    Ref<Label> hpText, physicalAttackText, physicalDefenseText, magicAttackText, magicDefenseText, speedText;
    // From here on the values are in per mille and shown as per cent.
    Ref<Label> criticalRateText, dodgeRateText;
    Ref<Label> physicalDamageRateText, waterDamageRateText, fireDamageRateText, windDamageRateText;
    Ref<Label> physicalInjuryRateText, waterInjuryRateText, fireInjuryRateText, windInjuryRateText;
    Ref<Label> resistParalysisRateText, resistFlinchRateText, resistBlindRateText, resistChaosRateText,
        resistAngerRateText;
};

}  // namespace client
