#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class AbilityInfo;
class ItemIcon;
class Treasure;

/// All about one treasure on a card, for those who make up a team.
class TreasureInfo : public Component {
    DESCRIBE(TreasureInfo, Component, FIELDS(itemIcon, NAME(nameText), COUNT(abilityInfos, 2)))

 public:
    void SetUp(const Treasure& treasure);

    /// Each ability in a line of its own; lines that are left over are hidden.
    static void ShowAbilities(const std::vector<Ref<AbilityInfo>>& lines, const Treasure& treasure);

 private:
    Ref<ItemIcon> itemIcon;
    Ref<Label> nameText;
    std::vector<Ref<AbilityInfo>> abilityInfos;
};

}  // namespace client
