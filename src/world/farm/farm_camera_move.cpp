/*
 * Moves a target up and down with the stick and carries the camera along at a fixed offset. While
 * the stick pulls, nextCenterPos is the target's own new place; on release it becomes the nearest
 * room, and the frames after that close the gap.
 */
#include "world/farm/farm_camera_move.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "core/click_tool.h"
#include "engine/base/clock.h"
#include "engine/device/input.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "world/control/virual_game_pad.h"

namespace client {

REGISTER(FarmCameraMoveV5)
REGISTER(FarmCameraMoveV6)

void FarmCameraMoveV5::Started() {
    if (!camera) camera = Camera::Main();
    eyeOffset = eye->Position() - target->Position();
    nextCenterPos = target->Position();
}

void FarmCameraMoveV5::LateUpdate() {
    auto center = target->Position();
    const auto* stick = VirualGamePad::Instance();
    if (stick && Input::IsDown(leftMouse) && ClickTool::CanContinueScenePointerPress()) {
        // The target moves against the stick: pushed up, it goes down.
        center.y -= stick->TouchDir().y * speed * Clock::Delta();
        nextCenterPos = center;
    }
    if (Input::WasReleased(leftMouse)) nextCenterPos = NearestRoom();
    // Each frame covers a part of what is left, 4% with a morphSpeed of 2 and a frame of 0.02 s.
    // The clamp keeps a long frame from overshooting the room.
    target->SetPosition(glm::mix(center, nextCenterPos, std::clamp(Clock::Delta() * morphSpeed, 0.0f, 1.0f)));
    if (camera) camera->GetTransform().SetPosition(target->Position() + eyeOffset);
}

glm::vec3 FarmCameraMoveV5::NearestRoom() const {
    const auto distance = [here = target->Position()](const Ref<Transform>& room) {
        return glm::distance(room->Position(), here);
    };
    const auto nearest = std::ranges::min_element(rooms, {}, distance);
    // Without rooms the target stays where it was let go.
    return nearest == rooms.end() ? target->Position() : (*nearest)->Position();
}

}  // namespace client
