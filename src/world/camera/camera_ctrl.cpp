/*
 * Moves the main camera towards the chosen eye each frame and turns it to the target, unless
 * movement is held.
 */
#include "world/camera/camera_ctrl.h"

#include <algorithm>
#include <glm/common.hpp>

#include "app/move_hold.h"
#include "engine/base/clock.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"

namespace client {

REGISTER(CameraCtrl)

void CameraCtrl::SwithCamera(CameraMode mode) {
    const Ref<Transform>* eyes[] = {&rightEye, &followEye, &centerEye, &topEye, &endEye};
    if (size_t(mode) < std::size(eyes)) eye = *eyes[size_t(mode)];
}

void CameraCtrl::LateUpdate() {
    auto* camera = Camera::Main();
    if (!camera || !CanMove()) return;
    auto& own = camera->GetTransform();
    // At speed 0.5 a frame of 0.02 seconds covers 1% of the remaining way; the cap at 1 keeps a
    // long frame from overshooting the eye.
    if (eye) own.SetPosition(glm::mix(own.Position(), eye->Position(), std::min(Clock::Delta() * speed, 1.0f)));
    if (target) own.LookAt(target->Position());
}

}  // namespace client
