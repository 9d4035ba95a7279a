/*
 * Hands the camera one of two pairs of scene points, the shift pair to zoom in and the origin pair
 * to zoom out, and does nothing without a camera.
 */
#include "world/triggers/click_camera_shift.h"

#include "engine/scene/register.h"
#include "world/camera/camera_move.h"

namespace client {

REGISTER(ClickCameraShift)

void ClickCameraShift::CameraShift(bool on) {
    auto* camera = CameraMove::Instance();
    if (!camera) return;
    if (on)
        camera->SetShiftMove(CameraMove::ZoomIn, shiftEye, shiftTarget);
    else
        camera->SetShiftMove(CameraMove::ZoomOut, originEye, originTarget);
}

void ClickCameraShift::CameraLockPlayer() {
    if (auto* camera = CameraMove::Instance()) camera->CameraLockPlayer();
}

}  // namespace client
