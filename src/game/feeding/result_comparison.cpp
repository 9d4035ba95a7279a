/*
 * Sets a newly trained creature against one that the player owns, row by row. ShowBest keeps the
 * result and picks the first opponent, and the private Show fills everything in from the two kept
 * creatures. A choice made in the backpack comes back through ApplySelectedComparisonPet, which
 * checks it and uses the same Show. ShowBest must therefore have run before a choice can be
 * applied.
 */
#include "game/feeding/result_comparison.h"

#include "core/string_tool.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/eggs/attribute_value_provider.h"
#include "game/feeding/comparison_pets.h"
#include "game/pets/pet.h"
#include "game/pets/widgets/pet_portrait.h"
#include "game/training/training_texts.h"
#include "game/training/widgets/training_modules.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/icons/pet_level_star.h"

namespace client {

REGISTER(ComparisonRow)
REGISTER(ResultComparison)

void ComparisonRow::Show(int attribute, int trained, int owned) {
    const int difference = trained - owned;
    const Color color = ColorOfChange(difference);
    TitleText->SetText(attribute ? AttributeName(attribute) : Text("ui_power"));
    TrainingValueText->SetText(AttributeValue(attribute, trained));
    BagValueText->SetText(AttributeValue(attribute, owned));
    // The plus is added by hand, while a loss brings its sign with the number. Trained 120 against
    // owned 100 is a difference of 20 and leaves the arrow upright; the other way round it is -20,
    // and the arrow is turned by 180 degrees.
    const auto change = (difference > 0 ? "+" : "") + AttributeValue(attribute, difference);
    DifferenceText->SetText(attribute ? "(" + change + ")" : change);
    DifferenceText->SetColor(color);
    ArrowIcon->Object().SetActive(difference != 0);
    ArrowIcon->SetColor(color);
    ArrowIcon->GetTransform().SetLocalAngles({0, 0, difference < 0 ? 180 : 0});
}

void ResultComparison::Created() {
    Extensions::On(*changeBtn, [this] { OpenComparisonPetSelection(); });
    // The handler reads the owned creature when it is clicked, so binding it once is enough even
    // after another one is chosen.
    skills->BindPanelClick([this] { UI().Show(UIType::BeastDetailUI, owned).Forget(); });
}

void ResultComparison::ShowBest(const HatchData& result) {
    // A copy of its own, since later choices are compared with it long after the caller's
    // reference may have gone.
    trained = std::make_shared<HatchData>(result);
    const auto best = ResolveDefaultComparisonPet(*result.pet);
    Object().SetActive(best != nullptr);
    if (best) Show(best);
}

void ResultComparison::Show(std::shared_ptr<Pet> pet) {
    owned = std::move(pet);
    ShowPortrait(owned).Forget();
    stars->SetLevelStar(owned->level);
    skills->RefreshUI({.PetId = owned->data.Id(), .pet = owned});

    power->Show(0, trained->trainingSummary->Power, owned->Power());
    // Both lists are read at the same place, the attribute's number less firstAttribute, so they
    // must keep the same order and reach as far as lastAttribute.
    const auto values = AttributeValueProvider::ResolveResultComparisonAttributes21(*trained);
    const auto others = owned->fightQuality.ToAttr21();
    std::vector<int> numbers;
    for (int number = firstAttribute; number <= lastAttribute; ++number) numbers.push_back(number);
    // The callback refers to local lists and must not be used after this call.
    attributes.Fill(numbers, [&](ComparisonRow& row, int number) {
        const auto place = size_t(number - firstAttribute);
        row.Show(number, values[place], others[place]);
    });
}

Task<> ResultComparison::ShowPortrait(std::shared_ptr<const Pet> pet) {
    // Preparing may take a while, and another creature may be chosen meanwhile. The portrait is
    // applied only while this run is still current, so a late one cannot replace a newer.
    const auto run = portraits.Begin();
    const auto next = co_await portrait->Prepare(pet);
    if (run) portrait->Apply(next);
}

void ResultComparison::OpenComparisonPetSelection() {
    // The trained creature is excluded, so that it is not compared with itself. The callback holds
    // a Ref and tests it, as this panel may be gone by the time the player has chosen.
    UI().ShowNextWithUITransition(
            UIType::BackpackUI,
            BackpackPetComparisonSelectionArgs{.PetId = trained->pet->data.Id(),
                                               .ExcludedPetGuid = trained->pet->guid,
                                               .CurrentComparisonGuid = owned->guid,
                                               .OnSelected =
                                                   [screen = Ref<ResultComparison>(this)](const auto& pet) {
                                                       if (screen) screen->ApplySelectedComparisonPet(pet);
                                                   }})
        .Forget();
}

void ResultComparison::ApplySelectedComparisonPet(const std::shared_ptr<Pet>& pet) {
    if (!pet || !IsComparisonCandidate(*pet, *trained->pet))
        return Log::Warning("[EggTrainingResultPanel] 背包回傳的比較幻獸已失效，保留目前比較對象。");
    // Only a choice by the player is recorded; the default from ShowBest goes straight to Show.
    SaveRecordedComparisonPet(*pet);
    Show(pet);
}

}  // namespace client
