/*
 * Keeps a Bullet collision object for each enabled collider and answers ray and sphere casts with
 * them. Bullet does not simulate here: PhysicsWorld::Now first has each collider copy its object's
 * present transform into the world, and only then is the world asked. Casts therefore have to
 * fetch the world through Now and not from `solids`. Shapes are made at unit size when a collider
 * is enabled, and Follow gives them their measures as a scale.
 */
#include "engine/physics/collider.h"

#include <algorithm>

#include "engine/base/process_state.h"
#include "engine/physics/physics_world.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"

namespace engine {
namespace {

constexpr float longestCast = 10'000;  // an endless ray has no end point

ProcessState<PhysicsWorld> solids;

/// Leaves out what is on no layer of the mask.
template <class Callback>
struct OnLayers : Callback {
    template <class... A>
    explicit OnLayers(LayerMask mask, A&&... arguments) : Callback(std::forward<A>(arguments)...), layers(mask) {}
    // Asked before the exact test and in place of Bullet's own groups and masks, so a collider on
    // another layer cannot hide one behind it.
    bool needsCollision(btBroadphaseProxy* proxy) const override {
        return layers.Has(PhysicsWorld::ColliderOf(proxy).Object().Layer());
    }
    LayerMask layers;
};

}  // namespace

REGISTER(Collider)
REGISTER(BoxCollider)
REGISTER(SphereCollider)
REGISTER(MeshCollider)

PhysicsWorld& PhysicsWorld::Now() {
    for (auto* collider : solids->colliders) collider->Follow();
    return *solids;
}

Collider::~Collider() = default;
MeshCollider::~MeshCollider() = default;

glm::vec3 Collider::Center() const {
    return GetTransform().PointToWorld(Middle());
}

void Collider::Enabled() {
    shape = MakeShape();
    solid = std::make_shared<btCollisionObject>();
    solid->setCollisionShape(shape.get());
    solid->setUserPointer(this);
    // The new shape is of unit size again. Forgetting the last scale makes the next Follow apply
    // it, even if the object's has not changed since.
    scaleThen = {0, 0, 0};
    solids->world.addCollisionObject(solid.get());
    solids->colliders.push_back(this);
}

void Collider::Disabled() {
    // The world and the list hold plain pointers, so both must let go before the solid is
    // destroyed.
    solids->world.removeCollisionObject(solid.get());
    std::erase(solids->colliders, this);
    solid.reset();
}

void Collider::Follow() {
    const auto& transform = GetTransform();
    // The middle goes through the whole transform, so an offset centre turns and grows with the
    // object. Mirrored objects have negative scales, hence the abs.
    const glm::vec3 place = transform.PointToWorld(Middle()), scale = ScaleOfShape(glm::abs(transform.Scale()));
    const glm::quat turn = transform.Rotation();
    const btTransform now(btQuaternion(turn.x, turn.y, turn.z, turn.w), ToBullet(place));
    // Spares colliders at rest the work below, as this runs for each of them before each cast.
    if (scale == scaleThen && now == solid->getWorldTransform()) return;
    // Only for a new scale, because a triangle mesh rebuilds its tree then. The lower bound keeps
    // flat shapes from vanishing: a box of size {1, 0, 3} on an object scaled {2, 1, 1} gets {2,
    // 0.0001, 3}.
    if (scale != scaleThen) shape->setLocalScaling(ToBullet(glm::max(scale, glm::vec3(1e-4f))));
    scaleThen = scale;
    solid->setWorldTransform(now);
    // Without this, rays would be sorted out by the bounds of the old place.
    solids->world.updateSingleAabb(solid.get());
}

std::shared_ptr<btCollisionShape> BoxCollider::MakeShape() const {
    // Bullet takes half the edges, so this box has edges of 1 and its scale is its size.
    return std::make_shared<btBoxShape>(btVector3(0.5f, 0.5f, 0.5f));
}

std::shared_ptr<btCollisionShape> SphereCollider::MakeShape() const {
    return std::make_shared<btSphereShape>(1.0f);
}

glm::vec3 SphereCollider::ScaleOfShape(glm::vec3 ofObject) const {
    // A ball stays a ball: radius 0.5 on an object scaled {1, 3, 2} gives 1.5 on all axes.
    return glm::vec3(radius * std::max({ofObject.x, ofObject.y, ofObject.z}));
}

void MeshCollider::SetCorners(std::vector<glm::vec3> newCorners) {
    corners = std::move(newCorners);
    if (!IsLive()) return;
    // The shape is built from the corners in Enabled, so a live collider goes through both; any
    // other builds it when it is enabled.
    Disabled();
    Enabled();
}

std::shared_ptr<btCollisionShape> MeshCollider::MakeShape() const {
    auto mesh = std::make_shared<btTriangleMesh>();
    // Corners beyond the last full three are left out: 7 make two triangles. Adding to i avoids
    // size() - 2, which would wrap around for an empty list.
    for (size_t i = 0; i + 2 < corners.size(); i += 3)
        mesh->addTriangle(ToBullet(corners[i]), ToBullet(corners[i + 1]), ToBullet(corners[i + 2]));
    // One triangle without area, so that the tree is not built over nothing.
    if (corners.size() < 3) mesh->addTriangle({0, 0, 0}, {0, 0, 0}, {0, 0, 0});
    triangles = mesh;
    return std::make_shared<btBvhTriangleMeshShape>(mesh.get(), true);
}

std::vector<RayHit> Physics::RaycastAll(const Ray& ray, float distance, LayerMask layers) {
    distance = std::min(distance, longestCast);
    const auto& world = PhysicsWorld::Now().world;
    const btVector3 from = ToBullet(ray.origin), to = ToBullet(ray.At(distance));
    OnLayers<btCollisionWorld::AllHitsRayResultCallback> found(layers, from, to);
    world.rayTest(from, to, found);
    std::vector<RayHit> hits;
    // Bullet gives fractions of the way from start to end: 0.25 of a cast over 40 is a distance of
    // 10. This needs the shortened distance, with which the end point was made. Triggers are among
    // the hits.
    for (int i = 0; i < found.m_collisionObjects.size(); ++i)
        hits.push_back({&PhysicsWorld::ColliderOf(found.m_collisionObjects[i]), FromBullet(found.m_hitPointWorld[i]),
                        FromBullet(found.m_hitNormalWorld[i]), found.m_hitFractions[i] * distance});
    // Bullet reports hits in no useful order, and Raycast relies on the first being the nearest.
    std::ranges::sort(hits, {}, &RayHit::distance);
    return hits;
}

std::optional<RayHit> Physics::Raycast(const Ray& ray, float distance, LayerMask layers) {
    const auto hits = RaycastAll(ray, distance, layers);
    return hits.empty() ? std::nullopt : std::optional(hits.front());
}

std::optional<RayHit> Physics::SphereCast(const Ray& ray, float radius, float distance, LayerMask layers) {
    distance = std::min(distance, longestCast);
    const auto& world = PhysicsWorld::Now().world;
    const btVector3 from = ToBullet(ray.origin), to = ToBullet(ray.At(distance));
    OnLayers<btCollisionWorld::ClosestConvexResultCallback> found(layers, from, to);
    const btSphereShape ball(radius);
    world.convexSweepTest(&ball, btTransform(btQuaternion::getIdentity(), from),
                          btTransform(btQuaternion::getIdentity(), to), found);
    if (!found.hasHit()) return {};
    // The distance is that of the ball's centre, the point is where it touches: a ball of radius 1
    // stopped head-on after 10 touches at about 11.
    return RayHit{&PhysicsWorld::ColliderOf(found.m_hitCollisionObject), FromBullet(found.m_hitPointWorld),
                  FromBullet(found.m_hitNormalWorld), found.m_closestHitFraction * distance};
}

}  // namespace engine
