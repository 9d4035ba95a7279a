#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>

#include "engine/physics/collider.h"

namespace client {

using namespace engine;

/// Finds out where the player wants to walk, and how near he can get to it.
namespace WalkGoal {

/// What the main camera shows at a point of the screen; nothing beside the screen.
std::optional<RayHit> HitAt(glm::vec2 screenPoint, float distance, LayerMask layers);

/// The ground at a point of the screen. Where there is none, the sky for instance, the first ground on the way from
/// there to the player.
std::optional<glm::vec3> GroundAt(glm::vec2 screenPoint, glm::vec3 player);

/// The place itself, or the nearest that can be walked on; of one farther off, where a straight way there ends. Who
/// walks by himself goes around what stands in it. Nothing where no ground is near.
std::optional<glm::vec3> Reachable(glm::vec3 player, glm::vec3 wanted, bool walksByHimself);

}  // namespace WalkGoal

}  // namespace client
