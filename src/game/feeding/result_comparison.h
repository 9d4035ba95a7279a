#pragma once

#include "engine/scene/component.h"
#include "engine/task/generation.h"
#include "engine/task/task.h"
#include "engine/ui/template_rows.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

using namespace engine;

class ButtonPlus;
class Pet;
class PetLevelStar;
class PetPortrait;
class TrainingUIModuleSkill;
struct HatchData;

/// One value of two creatures, and which of them has more of it.
class ComparisonRow : public Component {
    DESCRIBE(ComparisonRow, Component, FIELDS(TitleText, TrainingValueText, BagValueText, ArrowIcon, DifferenceText))

 public:
    /// By the server's number of the attribute; 0 is the combat power.
    void Show(int attribute, int trained, int owned);

 private:
    Ref<Label> TitleText, TrainingValueText, BagValueText, DifferenceText;
    Ref<Image> ArrowIcon;  // points up
};

/// Beside a creature that was trained: one of its kind that the player has already, and what each does better.
class ResultComparison : public Component {
    DESCRIBE(ResultComparison, Component, FIELDS(portrait, stars, skills, changeBtn, power, ROW(attribute)))

 public:
    /// Hides it when the player has no other of that kind.
    void ShowBest(const HatchData& result);

 private:
    void Created() override;
    void Show(std::shared_ptr<Pet> pet);
    Task<> ShowPortrait(std::shared_ptr<const Pet> pet);
    void OpenComparisonPetSelection();
    void ApplySelectedComparisonPet(const std::shared_ptr<Pet>& pet);

    Ref<PetPortrait> portrait;
    Ref<PetLevelStar> stars;
    Ref<TrainingUIModuleSkill> skills;
    Ref<ButtonPlus> changeBtn;
    Ref<ComparisonRow> power, attribute;

    std::shared_ptr<const HatchData> trained;
    std::shared_ptr<Pet> owned;
    TemplateRows<ComparisonRow> attributes{attribute};
    Generation portraits{this};
};

}  // namespace client
