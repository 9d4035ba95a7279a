/*
 * Casts a ray each frame from the player to the camera and, if that is free, one through the
 * middle of the screen. A building that hides the player is tinted whenever CanMove allows it, one
 * found by the second ray only while the pointer is held outside the UI. At most one building is
 * tinted at a time, and it gets its materials back once both rays are free, another one hides the
 * player, or the component is disabled.
 */
#include "world/camera/camera_ray_cast_transparent.h"

#include <glm/geometric.hpp>

#include "app/const.h"
#include "app/move_hold.h"
#include "core/click_tool.h"
#include "engine/device/input.h"
#include "engine/device/screen.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "engine/render/mesh.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"

namespace client {

REGISTER(CameraRayCastTransparent)

namespace {

/// The first one between him and the camera. A ray from the camera would miss what the camera itself is in.
std::optional<RayHit> HidingPlayer(glm::vec3 camera, LayerMask buildings) {
    const auto& player = Const::Get().playerPos;
    const float way = glm::distance(camera, player);
    // With no way between them there is no direction to cast in, and the division below would be
    // by zero.
    if (way == 0) return {};
    return Physics::Raycast({player, (camera - player) / way}, way, buildings);
}

}  // namespace

void CameraRayCastTransparent::Update() {
    constexpr float sight = 100;
    const auto* camera = Camera::Main();
    if (!camera) return;
    const glm::vec2 middle(Screen::Width() / 2, Screen::Height() / 2);
    auto hit = HidingPlayer(camera->GetTransform().Position(), layerMask);
    const bool hidesPlayer = hit.has_value();
    if (!hit) hit = Physics::Raycast(camera->Through(middle), sight, layerMask);
    if (!hit) return ResetBuildColor();
    const auto& building = hit->collider->Object();
    const bool isWalking = Input::IsDown(leftMouse) && !ClickTool::IsPointerInputBlockedByUI();
    if (hidesPlayer && seenThrough.Get() != &building) ResetBuildColor();
    if (tinted.empty() && CanMove() && (hidesPlayer || isWalking)) SetBuildColor(building);
}

void CameraRayCastTransparent::SetBuildColor(const SceneObject& building) {
    constexpr int seeThrough = 3000;
    seenThrough = &building;
    for (const auto* part : building.GetAllBelow<MeshRenderer>())
        for (const auto& material : part->materials) {
            // The copy has to be taken before the changes, as ResetBuildColor writes it back
            // whole.
            tinted.emplace_back(material, *material);
            material->SetColor("_Color", color);
            material->renderQueue = seeThrough;
        }
}

void CameraRayCastTransparent::ResetBuildColor() {
    for (auto& [material, before] : tinted) *material = before;
    tinted.clear();
}

}  // namespace client
