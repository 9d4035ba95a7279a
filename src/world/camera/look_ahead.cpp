#include "world/camera/look_ahead.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/gtx/vector_angle.hpp>
#include <utility>

namespace client {
namespace {

constexpr float maxDistance = 0.5f;
constexpr float secondsToMost = 3, secondsToNone = 1.5f;
constexpr float turning = 8;              // the part of a turn that it makes in a second
constexpr float leastMovement = 0.0005f;  // in a frame; less is standing

/// Around the height axis, by a part of the angle between them.
glm::vec3 Turned(glm::vec3 from, glm::vec3 to, float part) {
    const float angle = std::acos(std::clamp(glm::dot(from, to), -1.0f, 1.0f)) * std::min(part, 1.0f);
    const float side = glm::cross(from, to).y < 0 ? -1.0f : 1.0f;
    const float c = std::cos(angle), s = std::sin(angle) * side;
    return {from.x * c + from.z * s, 0, from.z * c - from.x * s};
}

}  // namespace

void LookAhead::Restart(glm::vec3 place) {
    *this = {};
    lastPlace = place;
}

void LookAhead::Go(glm::vec3 place, bool mayWalk, float seconds) {
    auto movement = place - std::exchange(lastPlace, place);
    movement.y = 0;
    const float way = glm::length(movement);
    if (mayWalk && way >= leastMovement) {
        const auto wanted = movement / way;
        direction = direction == glm::vec3(0) ? wanted : Turned(direction, wanted, turning * seconds);
        progress = std::min(progress + seconds / secondsToMost, 1.0f);
    } else {
        progress = std::max(progress - seconds / secondsToNone, 0.0f);
        if (progress == 0) direction = {0, 0, 0};
    }
}

glm::vec3 LookAhead::Offset() const {
    return direction * (maxDistance * progress * progress);
}

}  // namespace client
