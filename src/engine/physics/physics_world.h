#pragma once

#include <btBulletCollisionCommon.h>

#include <vector>

#include "engine/physics/collider.h"

namespace engine {

/// The live colliders as the library for collisions knows them; for the sources of this folder.
struct PhysicsWorld {
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btCollisionWorld world{&dispatcher, &broadphase, &configuration};
    std::vector<Collider*> colliders;

    /// With all colliders where their objects are now.
    static PhysicsWorld& Now();
    static btCollisionObject& SolidOf(Collider& collider) { return *collider.solid; }
    static Collider& ColliderOf(const btCollisionObject* object) {
        return *static_cast<Collider*>(object->getUserPointer());
    }
    static Collider& ColliderOf(const btBroadphaseProxy* proxy) {
        return ColliderOf(static_cast<const btCollisionObject*>(proxy->m_clientObject));
    }
};

inline btVector3 ToBullet(glm::vec3 vector) {
    return {vector.x, vector.y, vector.z};
}
inline glm::vec3 FromBullet(const btVector3& vector) {
    return {vector.x(), vector.y(), vector.z()};
}

}  // namespace engine
