/*
 * Finds the ground for a point of the world, asking the navigation mesh first and colliders
 * second. HitTerrainPos and HitTerrainHeight share GroundNear and differ in the search radius, 10
 * against 5, and in what a miss gives. RaycastTerrain and HitTerrainHeightSphere ask the physics
 * engine alone.
 */
#include "core/ground.h"

#include <cmath>

#include "engine/base/random.h"
#include "engine/nav/nav_mesh.h"

namespace client {
namespace {

std::optional<glm::vec3> GroundNear(glm::vec3 pos, float radius, LayerMask layerMask) {
    if (const auto walkable = NavMesh::Nearest(pos, radius)) return walkable;
    const auto hit = VectorExtension::RaycastTerrain(pos, layerMask);
    return hit ? std::optional(hit->point) : std::nullopt;
}

}  // namespace

glm::vec3 VectorExtension::HitTerrainPos(glm::vec3 pos, LayerMask layerMask) {
    return GroundNear(pos, 10, layerMask).value_or(pos);
}

std::optional<float> VectorExtension::HitTerrainHeight(glm::vec3 pos, LayerMask layerMask) {
    const auto ground = GroundNear(pos, 5, layerMask);
    return ground ? std::optional(ground->y) : std::nullopt;
}

std::optional<RayHit> VectorExtension::RaycastTerrain(glm::vec3 pos, LayerMask layerMask) {
    constexpr glm::vec3 start(0, 50, 0), down(0, -1, 0);
    // The ray starts 50 above and is 100 long: for y = 10 it runs from 60 to -40. Ground up to 50
    // over the point is thus found here too, before the upward ray is tried.
    if (auto below = Physics::Raycast({pos + start, down}, 100, layerMask)) return below;
    return Physics::Raycast({pos - start, -down}, 100, layerMask);
}

std::optional<float> VectorExtension::HitTerrainHeightSphere(glm::vec3 pos, LayerMask layerMask) {
    const auto hit = Physics::SphereCast({pos + glm::vec3(0, 5, 0), {0, -1, 0}}, 3, 20, layerMask);
    return hit ? std::optional(hit->point.y) : std::nullopt;
}

glm::vec3 VectorExtension::RandSpineZ(glm::vec3 pos) {
    return pos + glm::vec3(0, 0, Random::Range(0.003f, 0.01f));
}

bool VectorExtension::IsVectorValid(glm::vec3 v) {
    return std::isfinite(v.x) && std::isfinite(v.y) && std::isfinite(v.z);
}

}  // namespace client
