#pragma once

#include <glm/vec3.hpp>

#include "core/singleton_base.h"

namespace engine {
class Camera;
}

namespace client {

/// Takes the camera up and down the rooms of the farm. The stick pulls it; let go, it glides to the nearest room.
class FarmCameraMoveV5 : public SingletonBase<FarmCameraMoveV5> {
    DESCRIBE(FarmCameraMoveV5, SingletonBase<FarmCameraMoveV5>,
             FIELDS(target, eye, speed, OPTIONAL(camera), rooms, morphSpeed))

 public:
    FarmCameraMoveV5() { dontDestroy = false; }

 private:
    void Started() override;
    void LateUpdate() override;
    glm::vec3 NearestRoom() const;

    Ref<Transform> target, eye;  // what it looks at, and from where
    float speed = 0.5f;          // in units a second
    Ref<Camera> camera;          // else the main one
    std::vector<Ref<Transform>> rooms;
    float morphSpeed = 2;  // the part of the way that it makes in a second

    glm::vec3 eyeOffset{0, 0, 0}, nextCenterPos{0, 0, 0};
};

/// The same under the name that newer scenes have for it.
class FarmCameraMoveV6 : public FarmCameraMoveV5 {
    DESCRIBE(FarmCameraMoveV6, FarmCameraMoveV5)
};

}  // namespace client
