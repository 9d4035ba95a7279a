#pragma once

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>

namespace client {

// Steps of things that move in a scene.

/// A step towards a place, which never leads past it.
inline glm::vec3 Toward(glm::vec3 from, glm::vec3 to, float step) {
    const float way = glm::distance(from, to);
    return way <= step ? to : from + (to - from) * (step / way);
}

/// A part of the turn to where `way` leads. Straight up or down it leads nowhere.
inline glm::quat TurnedToward(glm::quat from, glm::vec3 way, float part) {
    if (glm::length(glm::vec2(way.x, way.z)) < 0.00001f) return from;
    const auto wanted = glm::quatLookAtLH(glm::normalize(way), glm::vec3(0, 1, 0));
    return glm::slerp(from, wanted, std::clamp(part, 0.0f, 1.0f));
}
/// At most so many degrees of it.
inline glm::quat TurnedByDegrees(glm::quat from, glm::vec3 way, float most) {
    const auto wanted = TurnedToward(from, way, 1);
    const float angle = glm::degrees(2 * std::acos(std::min(std::abs(glm::dot(from, wanted)), 1.0f)));
    return angle <= most ? wanted : glm::slerp(from, wanted, most / angle);
}

}  // namespace client
