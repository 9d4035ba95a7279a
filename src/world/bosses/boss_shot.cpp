/*
 * Leads the camera from the player to a boss and back by moving a temporary target, with the eye
 * as its child. The constructor notes the camera's state, which the later steps return to.
 * GoToBoss has to come first, since it makes the target; GoBack and End do nothing without it.
 * GoBack only glides, while End puts the noted values back and removes the target. Both stop a
 * glide that is still running.
 */
#include "world/bosses/boss_shot.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "core/fixed_ratio_viewport.h"
#include "engine/base/log.h"
#include "engine/render/camera.h"
#include "engine/scene/transform.h"
#include "world/actors/character_ctrl.h"
#include "world/actors/scene_actor.h"
#include "world/camera/camera_move.h"

namespace client {

namespace {

// Shortens a vector and keeps its direction: (3, 4, 0) with a limit of 2 becomes (1.2, 1.6, 0). A
// zero vector is returned as it is, without a division.
glm::vec3 NotLongerThan(float most, glm::vec3 way) {
    const float length = glm::length(way);
    return length > most ? way * (most / length) : way;
}

}  // namespace

BossShot::BossShot(CameraMove& of, SceneActor& who, const BossStageCameraConfig& how)
    : camera(&of), boss(&who), config(how), origin{of.target,       of.eyeFar,  of.eyeFarOffset,
                                                   of.cameraOffset, of.curZoom, of.isCinematicMode} {}

bool BossShot::IsInScene() const {
    return camera != nullptr;
}

/// From now on the camera looks at a place of its own, which is where it has looked until now.
void BossShot::Take() {
    auto& place = SceneObject::Make(config.TempObjectPrefix + "Target_" + boss->npcID);
    lookedAt = &place.GetTransform();
    lookedAt->SetPosition(origin.target->Position());
    // As a child of the target, the eye moves along with it, so the direction of view stays the
    // same during the glide.
    eye = &SceneObject::Make(config.TempObjectPrefix + "Eye_" + boss->npcID, &place).GetTransform();
    eye->SetLocalPosition(origin.eyeFarOffset);
    camera->isCinematicMode = true;
    camera->SetShiftMove(CameraMove::ZoomIn, eye, lookedAt);
    camera->SetCameraZoom();
}

void BossShot::LookAt(glm::vec3 place, float zoom) {
    lookedAt->SetPosition(place);
    camera->curZoom = zoom;
    camera->SetCameraZoom();
}

// ---- there

Task<> BossShot::GoToBoss() {
    Take();
    if (!Camera::Main()) {
        Log::Error("{} 無法調整 BOSS 站位：找不到 Camera.main，npcID:{}", config.LogPrefix, boss->npcID);
        co_return;
    }
    // The order matters: FindPlace moves the target while it searches, so the start must be read
    // before.
    const auto from = lookedAt->Position(), to = FindPlace();
    // Undoes the search before the first wait, so the glide starts from the old view.
    LookAt(from, origin.zoom);
    way = TweenValue<float>(camera.Get(), 0, 1, config.MoveDuration,
                            [this, from, to](float part) {
                                LookAt(glm::mix(from, to, part), glm::mix(origin.zoom, config.TargetZoom, part));
                            })
              .SetEase(Ease::OutCubic)
              .SetUnscaled();
    co_await way;
}

/// Where to look for the boss to stand at his place in the picture: beside him, in the plane of the picture.
glm::vec3 BossShot::FindPlace() {
    const auto place = boss->Position();
    glm::vec3 aside{0, 0, 0};
    // The search tries places on the real camera at the final zoom, and each pass reads the view
    // that the last LookAt has left.
    LookAt(place, config.TargetZoom);
    for (int i = 0; i < config.SolveIterations; ++i) {
        const auto view = Camera::Main()->View();
        const auto seen = view.ToViewport(place);
        if (seen.z <= 0.01f) {
            Log::Error("{} 無法調整 BOSS 站位：目標在鏡頭後方或距離過近，npcID:{}", config.LogPrefix, boss->npcID);
            break;
        }
        const auto wanted =
            FixedRatioViewportUtility::FixedRatioPointToCameraViewport(Camera::Main(), config.TargetFixedRatioViewport);
        const auto missing = glm::abs(wanted - glm::vec2(seen));
        if (std::max(missing.x, missing.y) <= config.ViewportTolerance) break;
        // Both points lie at the boss's depth, so the step is parallel to the picture. If he is
        // seen at x 0.5 and wanted at 0.8, the step points left: the camera shifts left and he
        // moves right in the picture.
        const auto step = view.FromViewport(seen) - view.FromViewport({wanted, seen.z});
        // One limit holds for a single step, the other for the sum. If the passes run out, the
        // last place reached is used.
        aside = NotLongerThan(config.MaxTotalWorldShift, aside + NotLongerThan(config.MaxStepWorldShift, step));
        LookAt(place + aside, config.TargetZoom);
    }
    return place + aside;
}

// ---- and back

/// Whom the camera is to follow afterwards: the player, even if he was made anew meanwhile.
Ref<Transform> BossShot::Followed() const {
    // A target that somebody else has set meanwhile goes before the noted one.
    if (camera->target && camera->target != lookedAt) return camera->target;
    if (origin.target) return origin.target;
    const auto* me = CharacterCtrl::GetMePlayer();
    return me ? me->cameraTarget : nullptr;
}

Task<> BossShot::GoBack() {
    way.Kill();
    const auto player = camera && lookedAt ? Followed() : nullptr;
    if (!player) co_return;
    camera->target = lookedAt;
    camera->moveType = CameraMove::ZoomOut;
    // Starts from the present values, so a way in that was cut short turns back without a jump.
    const auto from = lookedAt->Position(), offset = camera->cameraOffset;
    const float zoom = camera->curZoom;
    way = TweenValue<float>(camera.Get(), 0, 1, config.ZoomOutDuration,
                            [=, this](float part) {
                                if (!player) return;
                                camera->cameraOffset = glm::mix(offset, origin.cameraOffset, part);
                                // The player's position is read at each step, so the glide ends
                                // where he is by then.
                                LookAt(glm::mix(from, player->Position(), part), glm::mix(zoom, origin.zoom, part));
                            })
              .SetEase(Ease::OutCubic)
              .SetUnscaled();
    co_await way;
}

void BossShot::End() {
    way.Kill();
    if (!camera || !lookedAt) return;
    // The camera gets its new target before the temporary one is destroyed below.
    camera->target = Followed();
    camera->eyeFar = origin.eyeFar;
    camera->eyeFarOffset = origin.eyeFarOffset;
    camera->cameraOffset = origin.cameraOffset;
    camera->curZoom = origin.zoom;
    camera->SyncMoveFollowTargetState();
    camera->SetCameraZoom();
    camera->isCinematicMode = origin.isCinematic;
    lookedAt->Object().Destroy();
}

}  // namespace client
