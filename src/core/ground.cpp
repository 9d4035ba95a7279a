#include "core/ground.h"

#include <cmath>

#include "engine/base/random.h"

namespace client {

std::optional<RayHit> VectorExtension::RaycastTerrain(glm::vec3 pos, LayerMask layerMask) {
    constexpr glm::vec3 start(0, 50, 0), down(0, -1, 0);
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
