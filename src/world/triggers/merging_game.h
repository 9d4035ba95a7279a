#pragma once

#include <vector>

#include "core/singleton_base.h"
#include "engine/physics/trigger.h"

namespace client {

/// A game of falling balls: two of a kind that touch become one of the next kind.
class MiniGame01Ctrl : public SingletonBase<MiniGame01Ctrl> {
    DESCRIBE(MiniGame01Ctrl, SingletonBase<MiniGame01Ctrl>, FIELDS(leftPos, rightPos, dropObjPrefabs, _time))

 public:
    MiniGame01Ctrl() { dontDestroy = false; }

    /// Nothing for a kind that the scene does not have.
    void AddDropSphere(float x, float y, float z, int type);

 private:
    void Started() override { time = _time; }
    void Update() override;

    Ref<Transform> leftPos, rightPos;  // balls fall from between them
    std::vector<Ref<SceneObject>> dropObjPrefabs;
    float _time = 2;  // from one ball to the next
    float time = 2;   // until the next one
};

/// One of its balls.
class ColliderSphdereEvent : public Component, public CollisionHandler {
    DESCRIBE(ColliderSphdereEvent, Component, FIELDS(sphereType, colliderTagName))

 public:
    enum class SphereType { type1 = 0, type2 = 1, type3 = 2, type4 = 3 };

 private:
    void OnCollisionEnter(Collider& other, glm::vec3) override { TryMerge(other); }
    void OnCollisionStay(Collider& other, glm::vec3) override { TryMerge(other); }
    void OnCollisionExit(Collider& other) override { TryMerge(other); }
    void TryMerge(Collider& with);

    SphereType sphereType = SphereType::type1;
    std::string colliderTagName = "MiniGameSphere";
    bool isCollider = false;  // merged already
};
ENUM_NAMES(ColliderSphdereEvent::SphereType, type1, type2, type3, type4)

}  // namespace client
