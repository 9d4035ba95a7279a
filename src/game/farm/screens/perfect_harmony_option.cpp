/*
 * Holds two facts, whether the pair fits and whether the player wants the option, and shows it
 * only while the pair fits and the event runs. Whatever changes them calls Refresh, which works
 * out the display anew.
 */
#include "game/farm/screens/perfect_harmony_option.h"

#include "data/state/data_center.h"
#include "engine/anim/animator.h"
#include "engine/scene/register.h"
#include "game/pets/pet.h"
#include "story/events/activity_data.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(PerfectHarmonyOption)

void PerfectHarmonyOption::Created() {
    Extensions::On(*button, [this] { Toggle(); });
}

void PerfectHarmonyOption::OfferTo(const Pet* left, const Pet* right) {
    // Leaves isWanted alone, so the wish outlasts a change of pets; Withdraw is what drops it.
    isFitting = left && right && left->data.Id() != right->data.Id();
    Refresh();
}

void PerfectHarmonyOption::Withdraw() {
    isFitting = isWanted = false;
    Refresh();
}

bool PerfectHarmonyOption::IsAvailable() const {
    return isFitting && Player().activityData->IsActive("EVENT026");
}

/// The event may have ended under the player's finger.
void PerfectHarmonyOption::Toggle() {
    if (IsAvailable()) isWanted = !isWanted;
    Refresh();
    // Called even if the event has ended and the wish stays as it was, since IsChosen may have
    // become false.
    if (changed) changed();
}

void PerfectHarmonyOption::Refresh() {
    Object().SetActive(IsAvailable());
    for (const auto& sign : {upTitle, timeIcon}) sign->SetActive(IsChosen());
    if (IsAvailable()) check->SetBool("Check", isWanted);
}

}  // namespace client
