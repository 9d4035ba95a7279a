/*
 * Records the world position and rotation once at creation and writes both back each frame, so
 * moves of the object itself are undone too.
 */
#include "world/camera/look_lock.h"

#include "engine/scene/register.h"
#include "engine/scene/transform.h"

namespace client {

REGISTER(LookLock)

void LookLock::Created() {
    initialWorldPosition = GetTransform().Position();
    initialWorldRotation = GetTransform().Rotation();
}

void LookLock::Update() {
    GetTransform().SetPosition(initialWorldPosition);
    GetTransform().SetRotation(initialWorldRotation);
}

}  // namespace client
