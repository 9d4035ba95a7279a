#pragma once

#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class AbilityInfo;
class BeastIcon;
class FightQualityInfo;
class Pet;
class SkillInfo;

/// All about one pet on a card, for those who make up a team.
class PetInfo : public Component {
    DESCRIBE(PetInfo, Component,
             FIELDS(beastIcon, NAME(nameText), typeText, subTypeText, abilityInfo, skillInfos, fightQualityInfo))

 public:
    void SetUp(const Pet& pet);

 private:
    Ref<BeastIcon> beastIcon;
    Ref<Label> nameText, typeText, subTypeText;
    Ref<AbilityInfo> abilityInfo;
    std::vector<Ref<SkillInfo>> skillInfos;  // by slot
    Ref<FightQualityInfo> fightQualityInfo;
};

}  // namespace client
