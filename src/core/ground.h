#pragma once

#include <glm/vec3.hpp>
#include <optional>

#include "engine/physics/collider.h"

namespace client {

using namespace engine;

/// Puts points of the world onto its ground.
namespace VectorExtension {

/// The nearest point that can be walked on, else the ground's colliders below or above; the point itself without any.
glm::vec3 HitTerrainPos(glm::vec3 pos, LayerMask layerMask);
/// The same for the height alone, with walkable ground only from nearby; nothing where there is no ground.
std::optional<float> HitTerrainHeight(glm::vec3 pos, LayerMask layerMask);

/// The ground's colliders below the point, or else above it, up to 50 units away.
std::optional<RayHit> RaycastTerrain(glm::vec3 pos, LayerMask layerMask);
/// How high a thick column would stand there; nothing where there is no ground.
std::optional<float> HitTerrainHeightSphere(glm::vec3 pos, LayerMask layerMask);

/// A little farther back, so that flat figures at one place do not flicker.
glm::vec3 RandSpineZ(glm::vec3 pos);
/// No part is infinite or no number.
bool IsVectorValid(glm::vec3 v);

}  // namespace VectorExtension

}  // namespace client
