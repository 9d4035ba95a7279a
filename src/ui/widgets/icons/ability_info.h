#pragma once

#include "engine/scene/component.h"
#include "game/pets/treasure.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

/// Tells of one ability of a creature or a treasure.
class AbilityInfo : public Component {
    DESCRIBE(AbilityInfo, Component, FIELDS(nameText, levelText, descriptionText))

 public:
    void SetUp(const AbilityData& ability);
    void SetUp(const TreasureData::Ability& ability, int level);
    /// The name stays.
    void UpdateLevel(const TreasureData::Ability& ability, int level);

 private:
    Ref<Label> nameText, levelText, descriptionText;
};

}  // namespace client
