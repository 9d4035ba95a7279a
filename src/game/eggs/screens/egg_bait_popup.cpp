/*
 * Lets the player settle an element and an amount of bait on a private copy, which reaches the
 * caller only through ApplyPopupSettings. Open has to come first, as it supplies the zone's
 * chances, the starting bait and the callback. After that the buttons change the copy within what
 * is owned and what the chances allow, and Refresh redraws everything from it.
 */
#include "game/eggs/screens/egg_bait_popup.h"

#include "app/config.h"
#include "core/control_bindings.h"
#include "core/number_tools.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

REGISTER(EggBaitPopup)

namespace {

int OwnedBait() {
    return Player().GetMaterialAmount(Config::EggZone::ProbailityItemId);
}

}  // namespace

void EggBaitPopup::Created() {
    for (int element = 0; element < EggChances::elements; ++element)
        Extensions::On(*genusButtons[size_t(element)], [this, element] { AskToChoose(element).Forget(); });
    const auto countOn = [this] {
        // The combo step tests the limit before it calls Change, so it stops quietly where a
        // single press would bring up the alert.
        if (!chances.IsTooMuch(bait.element, bait.amount + 1)) Change(1);
    };
    Extensions::On(*increaseBaitBtn, [this] { Change(1); }, ButtonClickSoundType::IncreaseAmount, {.combo = countOn});
    Extensions::On(*decreaseBaitBtn, [this] { Change(-1); }, ButtonClickSoundType::DecreaseAmount,
                   {.combo = [this] { Change(-1); }});
    Extensions::On(*minBaitBtn, [this] { Change(-bait.amount); });
    Extensions::On(*maxBaitBtn, [this] { SetMost(); });
    subscriptions.Listen<&EggBaitPopup::TakeBack>(NotifyKey::OnUpEggZoneProbailityItem);
}

void EggBaitPopup::Open(const EggChances& zone, EggBait now, std::function<void(EggBait)> apply) {
    chances = zone;
    // An element below 0 stands for none. It becomes 0 here because the chances are indexed by it.
    bait = {std::max(0, now.element), now.amount};
    onApply = std::move(apply);
    Object().SetActive(true);
    Refresh();
}

void EggBaitPopup::ApplyPopupSettings() {
    // The popup is closed before the callback runs, so onApply can show something else at once.
    ClosePopup();
    onApply(bait);
}

// ---- what he changes

Task<> EggBaitPopup::AskToChoose(int element) {
    if (element == bait.element) co_return;
    // Asks only when there is bait to lose, since Choose puts the amount back to 0.
    if (bait.amount > 0 && !co_await AskConfirm({.title = Text("TEAM000006"), .content = Text("EGZO000004")}))
        co_return;
    Choose(element);
}

void EggBaitPopup::Choose(int element) {
    bait = {element, 0};
    Refresh();
}

void EggBaitPopup::Change(int difference) {
    const int wanted = bait.amount + difference;
    // Going below zero or beyond what is owned is ignored without a message: with 5 owned and 5
    // set, one more does nothing.
    if (wanted < 0 || wanted > OwnedBait()) return;
    // Only an increase is tested, so an amount already above the limit can still be lowered.
    if (difference > 0 && chances.IsTooMuch(bait.element, wanted))
        return ShowConfirm(
            ConfirmMessageArgs{.title = Text("TEAM000006"), .isAlert = true, .content = Text("EGZO000010")});
    bait.amount = wanted;
    Refresh();
}

void EggBaitPopup::SetMost() {
    // Never lowers the amount. With 4 set, a limit of 10 and 7 owned it becomes 7; with 12 set and
    // the same limit it stays 12.
    bait.amount = std::max(bait.amount, std::min(chances.MostBait(bait.element), OwnedBait()));
    Refresh();
}

/// What he owns is another amount by now.
void EggBaitPopup::TakeBack() {
    // Starting again from 0 keeps the amount from exceeding what is owned now.
    bait.amount = 0;
    Refresh();
}

void EggBaitPopup::Refresh() {
    for (int element = 0; element < EggChances::elements; ++element)
        genusMarks[size_t(element)]->SetActive(element == bait.element);
    MinTxt->SetText(chances.TextOf(bait.element));
    CurProbabilityTxt->SetText(chances.TextOf(bait.element, bait.amount));
    curBaitTxt->SetText(std::to_string(bait.amount));
    // Shows what would remain. The bait is only set aside here, not spent.
    ownedTxt->SetText(UnitConverter::NumUnitToString(OwnedBait() - bait.amount));
}

}  // namespace client
