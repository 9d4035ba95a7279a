#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "core/singleton_base.h"
#include "world/actors/neighbours.h"
#include "world/camera/look_ahead.h"

namespace client {

/// The camera behind the player. It trails an anchor, which trails its target, and looks at it from a curve through
/// three eye points; two fingers or the wheel move it along the curve. A film takes it over by the fields below, which
/// change nothing until the next SetCameraZoom:
///
///     camera.isCinematicMode = true;
///     camera.SetShiftMove(CameraMove::ZoomIn, eye, boss);
///     camera.curZoom = 0.5f;
///     camera.SetCameraZoom();
class CameraMove : public SingletonBase<CameraMove>, public IFollowCamera {
    DESCRIBE(CameraMove, SingletonBase<CameraMove>,
             FIELDS(eyeNear, eyeCenter, eyeFar, eyeMinMaxFOV, zoomSpeed, moveFollowOffsetEnabled))

 public:
    static constexpr int lateOrder = 2;  // after everyone has walked

    enum MoveType { ZoomIn = 0, ZoomOut = 1 };

    CameraMove() { dontDestroy = false; }

    Ref<Transform> target;  ///< what it follows
    Ref<Transform> eyeFar;  ///< where it stands at zoom 1
    glm::vec3 eyeFarOffset{0, 0, 0};
    glm::vec3 cameraOffset{0, 0, 0};  ///< of what it looks at, from the target
    float curZoom = 1;                ///< 0 is near, 1 is far
    bool isCinematicMode = false;     ///< follows exactly, and no finger zooms
    MoveType moveType = ZoomIn;       ///< of the last shift

    /// Stays with that place from now on, and is there at once.
    void Follow(const Ref<Transform>& newTarget) override;
    /// Follows it from now on, and gets there as it does when somebody walks.
    void SetTarget(const Ref<Transform>& newTarget);
    /// Looks at `newTarget` from `eye`. ZoomIn remembers whom it has followed until now.
    void SetShiftMove(MoveType type, const Ref<Transform>& eye, const Ref<Transform>& newTarget);
    /// Back to whom the last ZoomIn has remembered.
    void CameraLockPlayer();
    /// After the target was changed by hand: nobody has walked so far.
    void SyncMoveFollowTargetState();
    /// Goes where target, offsets and zoom say; in a film at once, else a part of the way.
    void SetCameraZoom();

 private:
    void Started() override;
    void LateUpdate() override;
    void Destroyed() override;

    void ReadEyes();
    void LookAheadOfTarget();
    float ZoomByFingers() const;
    /// Over the plaza, while no menu or chat wants the wheel for itself.
    static bool CanUseMouseWheelZoom();
    static float ZoomByWheel();
    void TrailTarget();
    glm::vec3 EyePos() const;
    void PullToGround(Transform& camera) const;

    Ref<Transform> eyeNear, eyeCenter;
    glm::vec3 eyeNearOffset{0, 0, 0}, eyeCenterOffset{0, 0, 0};
    glm::vec2 eyeMinMaxFOV{90, 90};
    float zoomSpeed = 10;

    Ref<Transform> followCamera;  // the anchor
    Ref<Transform> cloneTarget;   // followed before the last ZoomIn
    bool moveFollowOffsetEnabled = false;
    LookAhead ahead;
    Ref<Transform> aheadOf;
    glm::vec3 appliedOffset{0, 0, 0};  // what the anchor has in it of offset and look ahead
};

}  // namespace client
