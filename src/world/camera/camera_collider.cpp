/*
 * Casts a ray down each frame from 5 above the object to 5 below it; ground 3 or more away sets
 * isCollider but leaves colliderPos at the last near point.
 */
#include "world/camera/camera_collider.h"

#include <glm/geometric.hpp>

#include "engine/physics/collider.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"

namespace client {

REGISTER(CameraCollider)

void CameraCollider::Update() {
    constexpr float above = 5, depth = 10, near = 3;
    const auto place = GetTransform().Position();
    const auto hit = Physics::Raycast({place + glm::vec3(0, above, 0), {0, -1, 0}}, depth, layerMask);
    isCollider = hit.has_value();
    if (hit && glm::distance(hit->point, place) < near) colliderPos = hit->point;
}

}  // namespace client
