/*
 * Turns the storage into a picker for the creature to compare with, and back again. Whether args
 * is set decides the mode: it filters the list through isCandidate and lets NewChoice enable the
 * button. Confirm asks NewChoice once more before it reports the pet and goes back.
 */
#include "meta/inventory/screens/backpack_comparison.h"

#include "engine/scene/register.h"
#include "meta/inventory/screens/backpack_shelves.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(BackpackComparison)

void BackpackComparison::Begin(const Args* newArgs) {
    // Has to run before args is replaced, as it clears the choice only when a comparison was
    // already on.
    if (args) pets->Choose("");
    args = newArgs ? std::optional(*newArgs) : std::nullopt;
    for (const auto& object : hidden) object->SetActive(!args);
    changeButton->Object().SetActive(args.has_value());
    pets->isCandidate = nullptr;
    // The filter reads args whenever it is called, and IsCandidate does not test for its absence,
    // so it is set only during a comparison.
    if (args) pets->isCandidate = [this](const Pet& pet) { return IsCandidate(pet); };
}

void BackpackComparison::ChooseCurrent() {
    const auto* now = args ? Player().pets.Find(args->CurrentComparisonGuid) : nullptr;
    if (args) pets->Choose(now && IsCandidate(**now) ? args->CurrentComparisonGuid : "");
}

bool BackpackComparison::IsCandidate(const Pet& pet) const {
    return pet.data.Id() == args->PetId && pet.guid != args->ExcludedPetGuid;
}

std::shared_ptr<Pet> BackpackComparison::NewChoice() const {
    const auto* pet = args ? Player().pets.Find(pets->Chosen()) : nullptr;
    const bool isNew = pet && IsCandidate(**pet) && (*pet)->guid != args->CurrentComparisonGuid;
    return isNew ? *pet : nullptr;
}

void BackpackComparison::Refresh() {
    changeButton->SetInteractable(NewChoice() != nullptr);
}

void BackpackComparison::Confirm() {
    const auto pet = NewChoice();
    if (!pet) return;
    changeButton->SetInteractable(false);
    if (args->OnSelected) args->OnSelected(pet);
    UI().Back();
}

}  // namespace client
