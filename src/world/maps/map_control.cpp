#include "world/maps/map_control.h"

#include <algorithm>

#include "core/click_tool.h"
#include "core/fixed_ratio_viewport.h"
#include "engine/device/input.h"
#include "engine/physics/shape.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "engine/task/waits.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(MapControl)

// ---- in the picture

void MapControl::Enabled() {
    StandBeforeScene().Forget();
}

/// Some scenes get their camera late.
Task<> MapControl::StandBeforeScene() {
    while (!Camera::Main()) co_await NextFrame(RoutineToken());
    auto& scene = *Camera::Main();
    const Ref<Camera> map = &GetCamera();
    scene.layers.bits &= ~map->layers.bits;  // it would show the map, too
    std::erase(scene.overlays, map);
    scene.overlays.push_back(map);
}

void MapControl::Disabled() {
    if (auto* scene = Camera::Main()) std::erase(scene->overlays, Ref<Camera>(&GetCamera()));
}

// ---- what shows

MapView MapControl::View() const {
    return {GetTransform().Position(), GetCamera().size};
}

void MapControl::Place(MapView view) {
    const auto edgeAt = [this](float x) {
        return FixedRatioViewportUtility::FixedRatioPointToCameraViewport(&GetCamera(), {x, 0}).x;
    };
    const auto inside = Inside(view, covered ? edgeAt(covered()) : 0);
    GetCamera().size = inside.size;
    GetTransform().SetPosition({inside.middle, GetTransform().Position().z});
}

/// Middle and size change evenly together, so that what is in sight at both ends is in sight all the way, and the map's
/// edge stays outside.
void MapControl::GlideTo(MapView to, float seconds) {
    glide.Kill();
    goal = to;
    const auto from = View();
    const auto show = [this, from, to](float part) {
        Place({glm::mix(from.middle, to.middle, part), glm::mix(from.size, to.size, part)});
    };
    glide = TweenValue<float>(this, 0, 1, seconds, show).SetEase(Ease::OutSine);
}

MapView MapControl::Near(glm::vec2 place, glm::vec2 framePoint) const {
    const glm::vec2 point = FixedRatioViewportUtility::FixedRatioPointToCameraViewport(&GetCamera(), framePoint);
    const glm::vec2 half = glm::vec2(GetCamera().View().Aspect(), 1) * zoomScaleMin;
    return Inside({place - (point - 0.5f) * 2.0f * half, zoomScaleMin}, 1);
}

/// The nearest view that keeps within the map, or its middle where the map is smaller. On the left, what is covered
/// does not count.
MapView MapControl::Inside(MapView view, float coveredPart) const {
    const auto map = bounds->Bounds();
    const float size = std::clamp(view.size, zoomScaleMin, zoomScaleMax);
    const glm::vec2 half = glm::vec2(GetCamera().View().Aspect(), 1) * size;
    const glm::vec2 way = glm::max(map.Size() / 2.0f - half, 0.0f);
    const glm::vec2 hidden(2 * half.x * std::clamp(coveredPart, 0.0f, 1.0f), 0);
    return {glm::clamp(view.middle, map.Center() - way - hidden, map.Center() + way), size};
}

// ---- the player's hand

void MapControl::Update() {
    if (!canBeMoved) {
        grabbed.reset();
        pinch.reset();
        return;
    }
    Drag();
    Pinch();
    TurnWheel();
}

/// In the world.
glm::vec2 MapControl::PointerPlace() const {
    return GetCamera().FromScreen(glm::vec3(Input::PointerPosition(), 0));
}

/// The place that the finger took stays under it.
void MapControl::Drag() {
    if ((Input::WasPressed(leftMouse) || Input::WasPressed(middleMouse)) && !ClickTool::IsPointerInputBlockedByUI())
        grabbed = PointerPlace();
    if (!Input::IsDown(leftMouse) && !Input::IsDown(middleMouse)) grabbed.reset();
    if (!grabbed) return;
    auto view = View();
    view.middle += *grabbed - PointerPlace();
    Show(view);
    grabbed = PointerPlace();  // another one, where the map could not follow
}

/// Fingers farther apart than when they touched zoom in, as long as they move.
void MapControl::Pinch() {
    const auto& touches = Input::Touches();
    if (touches.size() < 2) return pinch.reset();
    const auto &one = touches[0], &other = touches[1];
    const auto is = [&](Touch::Phase phase) { return one.phase == phase || other.phase == phase; };
    const float distance = glm::distance(one.position, other.position);
    if (is(Touch::Began)) {
        pinch = distance;
        if (ClickTool::IsPointerOverUIObject(one.position) || ClickTool::IsPointerOverUIObject(other.position))
            pinch.reset();
    }
    if (pinch && is(Touch::Moved) && distance != *pinch) Zoom(distance > *pinch);
}

void MapControl::TurnWheel() {
    const float turn = Input::Wheel().y;
    if (turn != 0 && !ClickTool::IsPointerOverUIObject() && !UI().CheckIsShowing(UIType::ChatUI)) Zoom(turn > 0);
}

void MapControl::Zoom(bool nearer) {
    constexpr float pixelsPerUnit = 100;  // maps are drawn in pixels
    const float step = CameraTool::GetCameraZoomSpeed(2) * pixelsPerUnit;
    auto view = View();
    view.size += nearer ? -step : step;
    Show(view);
}

}  // namespace client
