/*
 * Moves an object straight down under gravity and stops it above what carries it. FixedUpdate adds
 * to the speed and derives the way for this step, then FreeWay sweeps the collider's shape along
 * it and returns how much is free. Support decides which hits of that sweep count. Nothing here
 * turns an object or pushes it sideways.
 */
#include "engine/physics/rigidbody.h"

#include "engine/base/clock.h"
#include "engine/physics/physics_world.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"

namespace engine {

REGISTER(Rigidbody)

namespace {

constexpr glm::vec3 down(0, -1, 0);

/// What carries something: not a trigger, nor a wall beside it.
struct Support : btCollisionWorld::ClosestConvexResultCallback {
    Support(const Collider& of, const btVector3& from, const btVector3& to)
        : ClosestConvexResultCallback(from, to), own(of) {}

    bool needsCollision(btBroadphaseProxy* proxy) const override {
        const auto& other = PhysicsWorld::ColliderOf(proxy);
        return !other.IsTrigger() && &other.Object() != &own.Object();
    }
    // Returning the present closest fraction without recording the hit makes the sweep pass over
    // it. An upright normal has y = 1 and a wall's has 0, so surfaces steeper than about 72
    // degrees carry nothing.
    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& hit, bool isNormalInWorld) override {
        constexpr float steepest = 0.3f;
        const btVector3 normal = isNormalInWorld
                                     ? hit.m_hitNormalLocal
                                     : hit.m_hitCollisionObject->getWorldTransform().getBasis() * hit.m_hitNormalLocal;
        return normal.y() < steepest ? m_closestHitFraction
                                     : ClosestConvexResultCallback::addSingleResult(hit, isNormalInWorld);
    }

    const Collider& own;
};

/// How far down nothing holds it, at most `most`.
float FreeWay(Collider& collider, float most) {
    constexpr float gap = 0.01f;
    const auto& world = PhysicsWorld::Now().world;
    const auto& solid = PhysicsWorld::SolidOf(collider);
    // Bullet sweeps only convex shapes, so others fall the full way.
    if (!solid.getCollisionShape()->isConvex()) return most;
    const btTransform from = solid.getWorldTransform();
    btTransform to = from;
    to.setOrigin(from.getOrigin() + ToBullet(down * (most + gap)));
    Support support(collider, from.getOrigin(), to.getOrigin());
    world.convexSweepTest(static_cast<const btConvexShape*>(solid.getCollisionShape()), from, to, support);
    // The sweep goes farther by the gap, which is then taken off again. With `most` 0.05 and a
    // floor 0.03 below, the fraction is 0.5 and the free way 0.02, so the object rests 0.01 above
    // the floor.
    return support.hasHit() ? std::max((most + gap) * support.m_closestHitFraction - gap, 0.0f) : most;
}

}  // namespace

void Rigidbody::FixedUpdate() {
    constexpr float gravity = 9.81f;
    if (isKinematic || !useGravity) {
        speed = 0;
        return;
    }
    speed += gravity * Clock::Delta();
    const float way = speed * Clock::Delta();
    auto* collider = Get<Collider>();
    const float fallen = collider && collider->IsLive() ? FreeWay(*collider, way) : way;
    // A shortened way means that something carries it; without the reset the speed would keep
    // growing while it rests.
    if (fallen < way) speed = 0;
    if (fallen > 0) GetTransform().SetPosition(GetTransform().Position() + down * fallen);
}

}  // namespace engine
