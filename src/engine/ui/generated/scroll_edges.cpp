/*
 * Compares a scrolled content with its viewport in LateUpdate, switches the two edge shades by
 * what is hidden above and below, and sets the bar's length and place.
 */
#include "engine/ui/generated/scroll_edges.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/register.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/shade.h"

namespace engine {

REGISTER(ScrollEdges)

void ScrollEdges::LateUpdate() {
    if (!area || !area->Content()) return;
    const auto view = area->Viewport().Bounds();
    const auto whole = area->Content()->BoundsIn(area->Viewport());
    const float above = whole.Top() - view.Top(), below = view.y - whole.y;
    const bool isActive = area->IsLive();
    upper->Object().SetActive(above > 1);
    lower->Object().SetActive(below > 1);
    const bool scrolls = isActive && whole.height > view.height + 1;
    bar->Object().SetActive(scrolls);
    // Past this point the content is more than 1 taller than the view, so the division for the
    // place cannot be by zero.
    if (!scrolls) return;
    const float track = view.height - 12;
    // A view of 400 over a content of 1000 gives a track of 388 and a bar of about 151.
    const float length = std::max(48.0f, track * track / whole.height);
    const float room = track - length;
    const float at = std::clamp(above / (whole.height - view.height), 0.0f, 1.0f) * room;
    const auto place = area->Viewport().BoundsIn(Object().Rect());
    const auto own = Object().Rect().Bounds();
    bar->SetAnchoredPosition({std::round(own.width) - 11, -std::round(own.Top() - place.Top() + 12 + at)});
    bar->SetSizeDelta({6, std::round(length)});
}

}  // namespace engine
