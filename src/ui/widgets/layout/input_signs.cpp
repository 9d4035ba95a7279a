#include "ui/widgets/layout/input_signs.h"

#include "engine/scene/register.h"
#include "engine/ui/graphic.h"

namespace client {

REGISTER(InputFieldPlaceholderController)
REGISTER(IsDropdownActive)

void InputFieldPlaceholderController::ShowHint(bool isShown) {
    const auto* field = Get<InputField>();
    if (auto* hint = field ? field->Hint() : nullptr) hint->SwitchOn(isShown);
}

}  // namespace client
