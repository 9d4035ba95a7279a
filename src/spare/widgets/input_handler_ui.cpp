/*
 * Drags by a stored gap: OnBeginDrag notes how far the element is from the pointer, and OnDrag
 * adds that to the pointer's place. EndDrag serves both the end of a drag and being disabled.
 * Update separately rescales the position with the canvas.
 */
#include "spare/widgets/input_handler_ui.h"

#include <glm/common.hpp>

#include "engine/base/log.h"
#include "engine/device/screen.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"

namespace client {

REGISTER(InputHandlerUI)

glm::vec2 InputHandlerUI::PlaceOf(const PointerEvent& event) const {
    const auto* parent = Object().Parent();
    const auto place = parent ? ScreenToLocal(parent->Rect(), event.position) : std::nullopt;
    return place.value_or(glm::vec2(Rect().LocalPosition()));
}

void InputHandlerUI::OnBeginDrag(PointerEvent& event) {
    isDragged = true;
    if (button) button->SwitchOn(false);
    // With the element at 100 and the pointer at 130 the gap is -30, so a pointer at 150 puts it
    // at 120 and nothing jumps at the start.
    fromPointer = glm::vec2(Rect().LocalPosition()) - PlaceOf(event);
}

void InputHandlerUI::OnDrag(PointerEvent& event) {
    const auto area = clampArea->Bounds();
    const auto place = glm::clamp(PlaceOf(event) + fromPointer, area.LowerLeft(), area.UpperRight());
    Rect().SetLocalPosition({place, Rect().LocalPosition().z});
}

void InputHandlerUI::EndDrag() {
    // The exchange lets one call for each drag reach the button; being disabled without a drag
    // leaves it alone.
    if (std::exchange(isDragged, false) && button) button->SwitchOn(true);
}

void InputHandlerUI::Update() {
    const auto canvas = glm::vec2(Screen::Now().size) / Screen::PixelsPerUnit();
    const auto before = std::exchange(canvasThen, canvas);
    // The first frame has no earlier size and would divide by zero. Later, 1000 to 1500 units
    // takes an anchored 200 to 300.
    if (!isOrientationChanged || before == canvas || before == glm::vec2(0)) return;
    Log::Info("name : {} , [解析度變化] {}x{} -> ({}, {})", Object().Name(), before.x, before.y, canvas.x, canvas.y);
    Rect().SetAnchoredPosition(Rect().AnchoredPosition() * canvas / before);
}

}  // namespace client
