#include "world/maps/map_side_panel.h"

#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"

namespace client {

void MapSidePanel::Show() {
    if (!home) home = panel->AnchoredPosition();
    const bool waits = std::exchange(isEnterPending, false);
    slide.Kill();
    SetUsable(!waits);
    panel->SetAnchoredPosition(waits ? Outside() : *home);
}

Task<> MapSidePanel::SlideIn(float seconds) {
    SetUsable(true);
    return Slide(*home, seconds, Ease::OutSine);
}

Task<> MapSidePanel::SlideOut(float seconds) {
    SetUsable(false);
    return Slide(Outside(), seconds, Ease::InSine);
}

float MapSidePanel::RightEdge() const {
    const auto& screen = owner->Object().Rect();
    return screen.Width() > 0 ? (panel->BoundsIn(screen).Right() - screen.Bounds().x) / screen.Width() : 0;
}

void MapSidePanel::SetUsable(bool canBeUsed) {
    owner->Object().GetOrAdd<CanvasGroup>().SetInteractable(canBeUsed);
}

/// Just left of where screens begin.
glm::vec2 MapSidePanel::Outside() const {
    constexpr float gap = 20;
    const auto& screen = owner->Object().Rect();
    const float rightAtHome = panel->BoundsIn(screen).Right() - panel->AnchoredPosition().x + home->x;
    return *home - glm::vec2(rightAtHome - screen.Bounds().x + gap, 0);
}

Task<> MapSidePanel::Slide(glm::vec2 to, float seconds, Ease ease) {
    slide.Kill();
    if (seconds <= 0) {
        panel->SetAnchoredPosition(to);
        return {};
    }
    slide = TweenAnchoredPosition(*panel, to, seconds).SetEase(ease);
    return slide.Ended(owner);
}

}  // namespace client
