#pragma once

#include "engine/physics/collider.h"
#include "engine/physics/trigger.h"
#include "engine/scene/binding.h"

namespace engine {
class Rigidbody;
}

namespace client {

using namespace engine;

// What happens when something falls onto something else.

/// Whoever or whatever was dropped into a scene rests on the ground from then on.
class ColliderRigibody : public Component, public CollisionHandler {
    DESCRIBE(ColliderRigibody, Component, FIELDS(hitLayer, terrainLayer, OPTIONAL(rigidbody), OPTIONAL(collider)))

 private:
    void Started() override;
    void OnCollisionEnter(Collider& other, glm::vec3) override;

    LayerMask hitLayer, terrainLayer;
    Ref<Rigidbody> rigidbody;  // its own, unless the scene names one
    Ref<Collider> collider;    // of a thing, which nobody is to stumble over
};

/// Bursts where it lands: at once, after a while, or as the scene has bound it.
class EventColliderVFX : public Component, public CollisionHandler {
    DESCRIBE(EventColliderVFX, Component, FIELDS(hitLayer, OnEnableEvent, bombVFX, isDestroy),
             OPERATIONS(BombVFX, DelayTimeVFX))

 public:
    void BombVFX();
    void DelayTimeVFX(float delay);

 private:
    void OnCollisionEnter(Collider& other, glm::vec3) override;

    LayerMask hitLayer;  // a single one; with several nothing happens
    BoundEvent<> OnEnableEvent{this};
    Ref<SceneObject> bombVFX;
    bool isDestroy = false;
    bool isCollider = false;  // it has landed
};

}  // namespace client
