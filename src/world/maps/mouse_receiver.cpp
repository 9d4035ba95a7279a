#include "world/maps/mouse_receiver.h"

#include "core/click_tool.h"
#include "engine/scene/register.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(MouseReceiver)

void MouseReceiver::OnDown() {
    pressedAt = Input::PointerPosition();
    Pass(onMouseDown);
}

/// What moves with the finger, as a map does, is still under it after a drag.
void MouseReceiver::OnClick() {
    if (glm::distance(Input::PointerPosition(), pressedAt) > Pointers::DragThreshold()) return;
    const Ref<ButtonPlus> button = IsBlockedByUI() ? nullptr : Get<ButtonPlus>();
    Pass(onMouseUpAsButton);
    if (!button || !button->CanBeUsed()) return;
    button->PlayClickEffect();
    button->Click();
}

bool MouseReceiver::IsBlockedByUI() const {
    return !ignoreUIElement && ClickTool::IsPointerInputBlockedByUI();
}

void MouseReceiver::Pass(const BoundEvent<>& event) const {
    if (!IsBlockedByUI()) event();
}

}  // namespace client
