#pragma once

#include "engine/scene/component.h"

namespace client {

using namespace engine;

/// Is drawn to its target, the more the nearer it is.
class FollowTargetDistance : public Component {
    DESCRIBE(FollowTargetDistance, Component, FIELDS(target, distance, moveSpeed, charge, isParentNull))

 private:
    void Created() override;
    void LateUpdate() override;

    Ref<Transform> target;
    float distance = 0.5f;  // it comes no nearer
    float moveSpeed = 5, charge = 0;
    bool isParentNull = false;
};

/// Runs straight after its target until it is near.
class FollowTargetMoveTowards : public Component {
    DESCRIBE(FollowTargetMoveTowards, Component, FIELDS(target, speed, maxDistance, isParentNull))

 private:
    void Created() override;
    void Update() override;

    Ref<Transform> target;
    float speed = 0.5f, maxDistance = 1;
    bool isParentNull = false;
};

/// Swings in behind its target, and turns to it.
class DampTarget : public Component {
    DESCRIBE(DampTarget, Component, FIELDS(target, rotSpeed, dampTime))

 private:
    void LateUpdate() override;

    Ref<Transform> target;
    float rotSpeed = 2, dampTime = 0.5f;
    glm::vec3 velocity{0, 0, 0};
};

}  // namespace client
