/*
 * Shares one drag between a scroll area and the one around it. Each step is judged anew: along the
 * inner area's own direction it moves that one, otherwise the outer one.
 */
#include "ui/widgets/layout/nested_scrolling.h"

#include <cmath>

#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/slider.h"

namespace client {

REGISTER(ParentScrollRect)
REGISTER(ScrollEventDrag)
REGISTER(ForwardDrag)

bool ScrollEventDrag::IsOnOwnWay(const PointerEvent& event) const {
    // A step as wide as it is high counts as upright.
    const bool isUpright = std::abs(event.step.x) <= std::abs(event.step.y);
    return isUpright == isVertical;
}

ScrollArea* ScrollEventDrag::OuterFor(const PointerEvent& event) const {
    const auto* outer = Get<ParentScrollRect>();
    return outer && !IsOnOwnWay(event) ? outer->ScrollRect() : nullptr;
}

void ScrollEventDrag::OnBeginDrag(PointerEvent& event) {
    if (auto* outer = OuterFor(event)) outer->OnBeginDrag(event);
    // The inner area begins in any case, since a later step may go its way.
    ScrollArea::OnBeginDrag(event);
}

void ScrollEventDrag::OnDrag(PointerEvent& event) {
    if (IsOnOwnWay(event))
        ScrollArea::OnDrag(event);
    else if (auto* outer = OuterFor(event))
        outer->OnDrag(event);
}

void ScrollEventDrag::OnEndDrag(PointerEvent& event) {
    // Whichever way the last step went, the outer one is let go.
    if (const auto* outer = Get<ParentScrollRect>(); outer && outer->ScrollRect())
        outer->ScrollRect()->OnEndDrag(event);
    ScrollArea::OnEndDrag(event);
}

}  // namespace client
