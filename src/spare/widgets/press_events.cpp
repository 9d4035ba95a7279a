/*
 * Turns presses into callbacks. ClickRect asks the mouse each frame, while the other two are told
 * by pointer events; UIPointerHoldEvent also counts down in Update between down and up.
 */
#include "spare/widgets/press_events.h"

#include "engine/base/clock.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/control.h"

namespace client {

REGISTER(ClickRect)
REGISTER(ClickToggle)
REGISTER(UIPointerHoldEvent)

void ClickRect::Update() {
    if (!Input::WasPressed(leftMouse)) return;
    const auto place = ScreenToLocal(Rect(), Input::PointerPosition());
    if (place && Rect().Bounds().Contains(*place)) eventList();
}

void ClickToggle::OnPointerUp(PointerEvent&) {
    const auto* toggle = Get<Toggle>();
    // A toggle still off at this moment is taken as being switched on; one already on tells
    // nothing.
    if (toggle && !toggle->IsOn() && OnToggleClickedIsOn) OnToggleClickedIsOn(Object().Index());
}

void UIPointerHoldEvent::OnPointerDown(PointerEvent&) {
    isDown = true;
    holdTimer = holdThreshHold;
    OnDown();
}

void UIPointerHoldEvent::OnPointerUp(PointerEvent&) {
    isDown = false;
    OnUp();
}

void UIPointerHoldEvent::Update() {
    if (!isDown) return;
    // With a threshold of 0.25 and frames of 0.1, three frames count down and OnHold comes from
    // the fourth on.
    if (holdTimer > 0)
        holdTimer -= Clock::Delta();
    else
        OnHold();
}

}  // namespace client
