#pragma once

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class BeastIcon;
class Boss;
class Fighter;
class Mob;
class Pet;

/// Tells who a creature is: its icon, its name, its role and its innate ability.
class BeastInfo : public Component {
    DESCRIBE(BeastInfo, Component,
             FIELDS(beastIcon, NAME(nameText), typeGroup, typeText, subTypeText, abilityGroup, abilityNameText,
                    abilityLevelText, abilityDescriptionText))

 public:
    /// A pet bears the name of its kind. Over when its icon is there.
    Task<> SetUpAsync(const Pet& pet, bool hasType);
    void SetUp(const Pet& pet, bool hasType) { SetUpAsync(pet, hasType).Forget(); }
    void SetAbility(const Pet& pet);
    void SetUp(const Mob& mob);
    void SetUp(const Boss& boss);
    void SetUp(const Fighter& fighter);

 private:
    template <class Enemy>
    void ShowEnemy(const Enemy& enemy, const std::string& name);
    void ShowAbility(bool hasAbility, const std::string& name, int level, const std::string& description);

    Ref<BeastIcon> beastIcon;
    Ref<Label> nameText, typeText, subTypeText, abilityNameText, abilityLevelText, abilityDescriptionText;
    Ref<SceneObject> typeGroup, abilityGroup;
};

}  // namespace client
