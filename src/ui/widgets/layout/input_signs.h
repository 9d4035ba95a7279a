#pragma once

#include "engine/ui/input_field.h"

namespace client {

using namespace engine;

/// Takes away the hint of a text field while the player is in the field.
class InputFieldPlaceholderController : public Component {
    DESCRIBE(InputFieldPlaceholderController, Component, FIELDS(OPTIONAL(inputField)))

    void Created() override;
    void HideHint() { SwitchHint(false); }
    void ShowHint() { SwitchHint(true); }
    void SwitchHint(bool isShown);

    Ref<InputField> inputField;  // unset: the one on its object
};

/// On the list that a dropdown opens: tells everyone while it is there.
class IsDropdownActive : public Component {
    DESCRIBE(IsDropdownActive, Component)

    void Started() override;
    void Destroyed() override;
};

}  // namespace client
