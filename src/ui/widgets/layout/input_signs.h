#pragma once

#include "engine/ui/input_field.h"

namespace client {

using namespace engine;

/// Beside a text field: its hint goes while the player is in the field.
class InputFieldPlaceholderController : public Component, public SelectHandler {
    DESCRIBE(InputFieldPlaceholderController, Component)

 public:
    void OnSelect() override { ShowHint(false); }
    void OnDeselect() override { ShowHint(true); }

 private:
    void ShowHint(bool isShown);
};

/// On the list that a dropdown opens: tells everyone while it is there.
class IsDropdownActive : public Component {
    DESCRIBE(IsDropdownActive, Component)

    void Started() override;
    void Destroyed() override;
};

}  // namespace client
