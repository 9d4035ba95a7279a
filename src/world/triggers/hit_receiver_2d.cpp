/*
 * Turns a release of the left mouse button into a click on this object. OnRayEvent stores the
 * camera, the reach and the action; Update then sends a ray from that camera through the pointer.
 */
#include "world/triggers/hit_receiver_2d.h"

#include "core/click_tool.h"
#include "engine/device/input.h"
#include "engine/physics/shape.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(HitReceiver2D)

void HitReceiver2D::OnRayEvent(Ref<Camera> from, std::function<void()> action, float far) {
    rayCam = std::move(from);
    distance = far;
    // Clearing first makes a repeated call replace the action, where adding alone would run both.
    onClick.RemoveListeners();
    onClick.Add(std::move(action));
}

/// Another shape in front keeps the click to itself.
void HitReceiver2D::Update() {
    ClickTool::UpdateMousePointerPressStartedFromUI();
    if (!rayCam || !Input::WasReleased(leftMouse)) return;
    if (!ignoreUIElement && ClickTool::IsPointerInputBlockedByUI()) return;
    const auto ray = rayCam->Through(Input::PointerPosition());
    const auto hits = Shape::Hits(ray.origin, ray.direction, distance);
    if (!hits.empty() && &hits[0]->Object() == &Object()) onClick();
}

}  // namespace client
