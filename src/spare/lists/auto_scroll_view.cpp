/*
 * Moves the content a little each frame, turning round and pausing at either edge.
 */
#include "spare/lists/auto_scroll_view.h"

#include "engine/base/clock.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/scroll_area.h"

namespace client {

REGISTER(AutoScrollView)

void AutoScrollView::Update() {
    if (!scrollRect || !scrollRect->Content() || Clock::Time() < pausedUntil) return;
    const auto& content = *scrollRect->Content();
    const float spare = content.Width() - scrollRect->Viewport().Width();
    // Content that fits has nowhere to go. Returning here also keeps the division by spare below
    // from meeting zero.
    if (spare <= 0) return scrollRect->SetPosition({0, scrollRect->Position().y});
    const float step = scrollSpeed * Clock::Delta() * (scrollingRight ? 1.0f : -1.0f);
    const float offset = std::clamp(-content.AnchoredPosition().x + step, 0.0f, spare);
    // Exact comparison works because clamp returns the bound itself: 299 plus 2 with a spare of
    // 300 gives 300.
    if (offset == (scrollingRight ? spare : 0)) {
        scrollingRight = !scrollingRight;
        pausedUntil = Clock::Time() + pauseDuration;
    }
    scrollRect->SetPosition({offset / spare, scrollRect->Position().y});
}

}  // namespace client
