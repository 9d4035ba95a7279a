#pragma once

#include <functional>
#include <optional>

#include "engine/tween/tween.h"
#include "game/eggs/hatch_data.h"
#include "game/pets/beast_data.h"

namespace engine {
class Image;
class Label;
struct Sprite;
}  // namespace engine

namespace client {

using namespace engine;

class SkillIcon;
class TrainingRankIcon;

// Each shows one side of a creature that is trained, or was: wherever the game shows such a creature, its screen puts
// the ones that it needs together, and refreshes them when the box changes.

/// What those have in common whose background is that of the creature's element.
class ElementModule : public Component {
    DESCRIBE(ElementModule, Component,
             FIELDS(OPTIONAL(bgImage), OPTIONAL(attributeWaterBackgroundSprite),
                    OPTIONAL(attributeFireBackgroundSprite), OPTIONAL(attributeWindBackgroundSprite)))

 protected:
    /// Creatures of other elements leave it as it was.
    void ShowElement(const BeastData& creature);

 private:
    Ref<Image> bgImage;
    std::shared_ptr<const Sprite> attributeWaterBackgroundSprite, attributeFireBackgroundSprite,
        attributeWindBackgroundSprite;
};

/// Its innate ability.
class TrainingUIModuleAbility : public ElementModule {
    DESCRIBE(TrainingUIModuleAbility, ElementModule, FIELDS(ContentText))

 public:
    void RefreshUI(const HatchData& box);

 private:
    Ref<Label> ContentText;
};

/// Its medals; those that it still lacks are grey.
class TrainingUIModuleMedal : public Component {
    DESCRIBE(TrainingUIModuleMedal, Component, FIELDS(MedalImages))

 public:
    void RefreshUI(const HatchData& box);

 private:
    std::vector<Ref<Image>> MedalImages;
};

/// Its combat power, which counts up when it has grown, and the rank of its training.
class TrainingUIModuleRank : public Component {
    DESCRIBE(TrainingUIModuleRank, Component, FIELDS(powerText, trainingRankIcon))

 public:
    /// A given power is shown in place of the box's own.
    void RefreshUI(const HatchData& box, std::optional<int> displayPowerValue = {});

 private:
    void SetPowerText(int power, int initialPower);

    Ref<Label> powerText;
    Ref<TrainingRankIcon> trainingRankIcon;

    std::optional<int> lastDisplayedPowerValue;
    Tween powerTextTween;
};

/// Its skills.
class TrainingUIModuleSkill : public ElementModule {
    DESCRIBE(TrainingUIModuleSkill, ElementModule, FIELDS(skillIcons))

 public:
    void RefreshUI(const HatchData& box);
    /// For a tap on any part of it.
    void BindPanelClick(std::function<void()> onClick);

 private:
    std::vector<Ref<SkillIcon>> skillIcons;
};

}  // namespace client
