/*
 * Moves a screen's panel in and out beside a map, and closes the screen once the map has zoomed
 * back. Show comes first: it notes the panel's home and puts it there or outside, depending on the
 * flag that the map sets. The slides then run between those two positions, and the screen takes
 * input from the start of the way in until the start of the way out.
 */
#include "world/maps/map_side_panel.h"

#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "ui/framework/ui_manager.h"

namespace client {

void MapSidePanel::Show() {
    // Noted once, before anything has moved the panel. SlideIn and SlideOut rely on it, so Show
    // must have run.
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
    // With a screen from -960, 1920 wide, and a panel ending at -192, this gives 768 / 1920 = 0.4.
    return screen.Width() > 0 ? (panel->BoundsIn(screen).Right() - screen.Bounds().x) / screen.Width() : 0;
}

void MapSidePanel::SetUsable(bool canBeUsed) {
    owner->Object().GetOrAdd<CanvasGroup>().SetInteractable(canBeUsed);
}

/// Just left of where screens begin.
glm::vec2 MapSidePanel::Outside() const {
    constexpr float gap = 20;
    const auto& screen = owner->Object().Rect();
    // Works in the middle of a slide, too: a right edge at 100 while the panel is 200 left of home
    // means 300 at home.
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

namespace {

ProcessState<Ref<UIBase>> leaving;

/// Whatever comes of the zoom, the screen closes.
Task<> CloseAfter(Task<bool> zoom, Ref<UIBase> screen) {
    // Further presses are dropped until the zoom is over and the screen has been told to close.
    const ScopeExit end([] { *leaving = nullptr; });
    try {
        if (!co_await zoom) Log::Warning("[LeaveToMap] 沒有可用的 Zoom Out 註冊，將直接關閉畫面");
    } catch (const OperationCancelled&) {  // goes on all the same
    } catch (const std::exception& error) {
        Log::Error("[LeaveToMap] {}", error.what());
    }
    // The screen may have been closed or destroyed during the zoom.
    if (screen && screen->IsDisplayed()) UI().Back(screen.Get());
}

}  // namespace

void LeaveToMap(UIBase& screen, IZoomingMap& map) {
    if (*leaving == &screen) return;  // pressed twice
    *leaving = &screen;
    CloseAfter(map.ZoomOutFrom(screen.type), &screen).Forget();
}

}  // namespace client
