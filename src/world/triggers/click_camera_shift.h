#pragma once

#include "engine/scene/transform.h"

namespace client {

using namespace engine;

/// Takes the camera that follows the player near to something, and back.
class ClickCameraShift : public Component {
    DESCRIBE(ClickCameraShift, Component, FIELDS(originTarget, originEye, shiftTarget, shiftEye),
             OPERATIONS(CameraShift, CameraLockPlayer))

 public:
    void CameraShift(bool on);
    /// Back to the player.
    void CameraLockPlayer();

 private:
    Ref<Transform> originTarget, originEye, shiftTarget, shiftEye;
};

}  // namespace client
