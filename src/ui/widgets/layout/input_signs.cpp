#include "ui/widgets/layout/input_signs.h"

#include "core/subscriptions.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/graphic.h"

namespace client {

REGISTER(InputFieldPlaceholderController)
REGISTER(IsDropdownActive)

void InputFieldPlaceholderController::ShowHint(bool isShown) {
    const auto* field = Get<InputField>();
    if (auto* hint = field ? field->Hint() : nullptr) hint->SwitchOn(isShown);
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
