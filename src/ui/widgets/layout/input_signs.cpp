/*
 * Hides a text field's hint from the field's selection until its deselection, and notifies
 * listeners when a dropdown's list starts and when it is destroyed.
 */
#include "ui/widgets/layout/input_signs.h"

#include "core/subscriptions.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/graphic.h"

namespace client {

REGISTER(InputFieldPlaceholderController)
REGISTER(IsDropdownActive)

void InputFieldPlaceholderController::Created() {
    if (!inputField) inputField = Get<InputField>();
    // Without a field nothing is subscribed, so SwitchHint can use inputField unchecked.
    if (!inputField) return;
    inputField->selected.Add(&InputFieldPlaceholderController::HideHint, this);
    inputField->deselected.Add(&InputFieldPlaceholderController::ShowHint, this);
}

void InputFieldPlaceholderController::SwitchHint(bool isShown) {
    if (auto* hint = inputField->Hint()) hint->SwitchOn(isShown);
}

void IsDropdownActive::Started() {
    Log::Info("Dropdown opened");
    Notify(NotifyKey::OnStartDropdown);
}

void IsDropdownActive::Destroyed() {
    Log::Info("Dropdown closed");
    Notify(NotifyKey::OnCancelDropdown);
}

}  // namespace client
