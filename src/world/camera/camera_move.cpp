/*
 * Works in two stages each frame: TrailTarget draws the anchor towards the target, then
 * SetCameraZoom draws the camera towards a point on the curve around the anchor and looks at the
 * anchor. LateUpdate feeds this with zoom input and the look ahead, while a film may call
 * SetCameraZoom directly. SetTarget has to come first, since it makes the anchor, without which
 * only the field of view changes.
 */
#include "world/camera/camera_move.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <utility>

#include "app/const.h"
#include "app/move_hold.h"
#include "core/click_tool.h"
#include "engine/base/clock.h"
#include "engine/device/input.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "ui/framework/ui_manager.h"
#include "world/camera/camera_collider.h"
#include "world/hub/main_ui.h"

namespace client {

REGISTER(CameraMove)

namespace {

/// Everything stands still while the player may not move, unless he talks.
bool IsPlaying() {
    return CanMove() || Const::Get().isDialogue;
}

}  // namespace

void CameraMove::Started() {
    ReadEyes();
}

// The anchor is a scene object of its own, so it has to be destroyed by hand.
void CameraMove::Destroyed() {
    if (followCamera) followCamera->Object().Destroy();
}

void CameraMove::ReadEyes() {
    const auto place = [](const Ref<Transform>& eye) { return eye ? eye->LocalPosition() : glm::vec3(0); };
    eyeNearOffset = place(eyeNear);
    eyeCenterOffset = place(eyeCenter);
    eyeFarOffset = place(eyeFar);
}

// ---- whom it follows

void CameraMove::SetTarget(const Ref<Transform>& newTarget) {
    target = newTarget;
    if (!followCamera) followCamera = &SceneObject::Make("CameraMoveFollowTarget").GetTransform();
    if (!target) return;
    followCamera->SetPosition(target->Position());
    if (moveFollowOffsetEnabled) SyncMoveFollowTargetState();
}

void CameraMove::Follow(const Ref<Transform>& newTarget) {
    SetTarget(newTarget);
    ReadEyes();
    auto* camera = Camera::Main();
    if (!camera || !target) return;
    camera->GetTransform().SetPosition(target->Position() + eyeFarOffset);
    camera->GetTransform().LookAt(target->Position());
    LateUpdate();
}

void CameraMove::SetShiftMove(MoveType type, const Ref<Transform>& eye, const Ref<Transform>& newTarget) {
    // A second ZoomIn before CameraLockPlayer remembers the first one's target, no longer the one
    // before it.
    if (type == ZoomIn) cloneTarget = target;
    moveType = type;
    eyeFar = eye;
    target = newTarget;
    if (eye && target) eyeFarOffset = eye->Position() - target->Position();
    if (moveFollowOffsetEnabled) SyncMoveFollowTargetState();
}

// Gives back the target alone; eyeFar, eyeFarOffset, curZoom and isCinematicMode stay as the film
// has set them.
void CameraMove::CameraLockPlayer() {
    target = cloneTarget;
}

void CameraMove::SyncMoveFollowTargetState() {
    ahead.Restart(target ? target->Position() : glm::vec3(0));
    aheadOf = target;
    appliedOffset = cameraOffset;
    if (moveFollowOffsetEnabled && followCamera && target) followCamera->SetPosition(target->Position() + cameraOffset);
}

// ---- each frame

void CameraMove::LateUpdate() {
    if (!target) return;
    // Comes before the check for play, so that the look ahead shrinks during a hold and its last
    // place keeps up with the target.
    if (moveFollowOffsetEnabled) LookAheadOfTarget();
    if (!IsPlaying()) return;
    if (!isCinematicMode) curZoom = std::clamp(curZoom + ZoomByFingers() + ZoomByWheel(), 0.0f, 1.0f);
    SetCameraZoom();
}

void CameraMove::LookAheadOfTarget() {
    const auto& world = Const::Get();
    const auto place = target->Position();
    // A changed target is a jump, which must not count as a step of walking.
    if (std::exchange(aheadOf, target) != target) return ahead.Restart(place);
    ahead.Go(place, CanMove() && !world.isDialogue && !isCinematicMode, Clock::Delta());
}

/// Two fingers that move together take it away.
float CameraMove::ZoomByFingers() const {
    const auto& touches = Input::Touches();
    if (touches.size() != 2) return 0;
    const auto &a = touches[0], &b = touches[1];
    const float now = glm::distance(a.position, b.position);
    const float before = glm::distance(a.position - a.step, b.position - b.step);
    // Fingers that spread from 180 to 200 apart give (180 - 200) * 2 * 0.02 * 0.02 * 10 = -0.16 in
    // a frame of 0.02 seconds at zoomSpeed 10, so the camera comes nearer.
    return (before - now) * 2 * Clock::Delta() * Clock::Delta() * zoomSpeed;
}

bool CameraMove::CanUseMouseWheelZoom() {
    if (!UI().CheckIsShowing(UIType::MainUI3D) || UI().CheckIsShowing(UIType::ChatUI)) return false;
    const auto* hub = UI().GetComponent<MainUI>(UIType::MainUI3D);
    return hub && !hub->IsBlockingSceneWheelInput();
}

float CameraMove::ZoomByWheel() {
    constexpr float ofNotch = 0.1f;
    const float turn = Input::Wheel().y;
    if (turn == 0 || ClickTool::IsPointerOverUIObject() || !CanUseMouseWheelZoom()) return 0;
    return -turn * ofNotch;
}

void CameraMove::SetCameraZoom() {
    if (curZoom >= 1) Const::Get().cameraAutoZoomSpeed = 0;
    auto* camera = Camera::Main();
    if (!camera) return;
    camera->fieldOfView = glm::mix(eyeMinMaxFOV.x, eyeMinMaxFOV.y, std::clamp(curZoom, 0.0f, 1.0f));
    if (!followCamera) return;
    TrailTarget();

    auto& own = camera->GetTransform();
    const auto eye = EyePos();
    own.SetPosition(isCinematicMode ? eye : glm::mix(own.Position(), eye, 0.5f));
    // The height is corrected before LookAt, which has to aim from the final place.
    if (!isCinematicMode) PullToGround(own);
    own.LookAt(followCamera->Position());
}

/// A quarter of the way, for however long the frame was.
void CameraMove::TrailTarget() {
    const bool looksAhead = moveFollowOffsetEnabled && IsPlaying();
    const auto offset = looksAhead ? cameraOffset + ahead.Offset() : cameraOffset;
    if (target) {
        const auto place = target->Position();
        // Without the look ahead a lasting offset adds up to four times itself, for which the scenes are tuned.
        const auto base = followCamera->Position() - (looksAhead ? appliedOffset : glm::vec3(0));
        const bool isExact = Const::Get().isDialogue || isCinematicMode;
        followCamera->SetPosition(offset + (isExact ? place : glm::mix(base, place, 0.25f)));
    }
    // Remembered so that the next frame can take it out of the anchor again: with an offset of 1
    // and a target at 10 the anchor settles at 11, since 11 - 1 is already the target's place.
    if (looksAhead) appliedOffset = offset;
}

/// On the curve from the near eye to the far one, which the one between them bends. Films may lead beyond its ends.
glm::vec3 CameraMove::EyePos() const {
    const float t = curZoom, rest = 1 - t;
    // At zoom 0.5 the near, center and far offsets weigh 0.25, 0.5 and 0.25; at 1.2 they weigh
    // 0.04, -0.48 and 1.44, which still adds up to 1.
    return followCamera->Position() + rest * rest * eyeNearOffset + 2 * rest * t * eyeCenterOffset +
           t * t * eyeFarOffset;
}

void CameraMove::PullToGround(Transform& camera) const {
    const auto* probe = CameraCollider::Instance();
    if (!probe || !probe->isCollider) return;
    auto place = camera.Position();
    const float height = probe->colliderPos.y + probe->off.y;
    // With the wanted height at 13, the camera at 20 and a speed of 2, the difference of -7
    // becomes -2, and the camera sinks to 18 in this call.
    place.y += std::clamp(height - place.y, -probe->speed, probe->speed);
    camera.SetPosition(place);
}

}  // namespace client
