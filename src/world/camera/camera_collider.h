#pragma once

#include <glm/vec3.hpp>

#include "core/singleton_base.h"
#include "engine/scene/layers.h"

namespace client {

/// Feels for the ground below its object. The camera behind the player keeps to the height that it finds.
class CameraCollider : public SingletonBase<CameraCollider> {
    DESCRIBE(CameraCollider, SingletonBase<CameraCollider>, FIELDS(layerMask, off, speed))

 public:
    CameraCollider() { dontDestroy = false; }

    bool isCollider = false;         ///< there is ground
    glm::vec3 colliderPos{0, 0, 0};  ///< the last that was near
    glm::vec3 off{0, 0, 0};          ///< how high above it the camera stands
    float speed = 2;                 ///< how far the camera rises or sinks at once

 private:
    void Update() override;

    LayerMask layerMask;
};

}  // namespace client
