/*
 * Puts a place into one of its states: taken, empty, for sale or hidden. Each way leads through
 * ShowWorker, where guid tells whose model belongs on the meadow, so the same pet is not loaded
 * again.
 */
#include "game/farm/screens/income_place.h"

#include "core/number_tools.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "render/spine_md.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

REGISTER(IncomePlace)

Task<> IncomePlace::Show(std::shared_ptr<const Pet> newPet) {
    Object().SetActive(true);
    lock->SetActive(false);
    if (newPet)
        pet->SetPet(*newPet);
    else
        pet->SetEmpty(true);
    return ShowWorker(std::move(newPet));
}

void IncomePlace::Offer(int price) {
    // Comes first because it empties the place and takes the lock away; the lines below then undo
    // the empty look and bring the lock back.
    Show(nullptr).Forget();
    pet->SetEmpty(false);
    lock->SetActive(true);
    priceText->SetText(UnitConverter::NumUnitToString(price));
}

void IncomePlace::Hide() {
    ShowWorker(nullptr).Forget();
    Object().SetActive(false);
}

Task<> IncomePlace::ShowWorker(std::shared_ptr<const Pet> newPet) {
    worker->Object().SetActive(newPet != nullptr);
    // The exchange returns the old guid while guid already holds the new one, so this compares the
    // two.
    if (std::exchange(guid, newPet ? newPet->guid : "") == guid) return {};
    worker->ResetData();
    return newPet ? Bring(std::move(newPet)) : Task<>();
}

Task<> IncomePlace::Bring(std::shared_ptr<const Pet> newPet) {
    // Loading takes time, and by then another pet may have the place or the place may be gone. The
    // copied guid lets the loader find that out.
    const auto isCurrent = [self = Ref<IncomePlace>(this), wanted = guid] { return self && self->guid == wanted; };
    const auto kind = std::make_shared<const PetData>(newPet->data);
    co_await SpineGraphicTransition::ApplyPreparedBeastAsync(worker, kind, nullptr, "IncomePlace", isCurrent);
}

}  // namespace client
