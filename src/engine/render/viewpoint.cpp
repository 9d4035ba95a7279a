/*
 * Converts points between world, viewport and screen, and builds the matching matrix for the card.
 * All of it rests on HalfView, so both directions undo each other and agree with what is drawn.
 */
#include "engine/render/viewpoint.h"

#include <cmath>

namespace engine {
namespace {

/// Keeps points beside the camera finite.
float AwayFromZero(float distance) {
    return std::abs(distance) < 1e-6f ? std::copysign(1e-6f, distance) : distance;
}

}  // namespace

float Viewpoint::Aspect() const {
    return picture.x * lens.viewport.width / std::max(picture.y * lens.viewport.height, 1e-6f);
}

// At 60 degrees and distance 10 the half height is 10 * tan(30°), about 5.77. An orthographic lens
// ignores the distance.
glm::vec2 Viewpoint::HalfView(float distance) const {
    const float height =
        lens.isOrthographic ? lens.size : AwayFromZero(distance) * std::tan(glm::radians(lens.fieldOfView) / 2);
    return {height * Aspect(), height};
}

glm::vec3 Viewpoint::ToViewport(glm::vec3 world) const {
    const glm::vec3 seen = glm::inverse(rotation) * (world - position);
    return {glm::vec2(0.5f) + glm::vec2(seen) / (2.f * HalfView(seen.z)), seen.z};
}

glm::vec3 Viewpoint::FromViewport(glm::vec3 point) const {
    const glm::vec2 aside = (glm::vec2(point) - glm::vec2(0.5f)) * 2.f * HalfView(point.z);
    return position + rotation * glm::vec3(aside, point.z);
}

glm::vec3 Viewpoint::ToScreen(glm::vec3 world) const {
    const glm::vec3 point = ToViewport(world);
    // With the viewport {0.5, 0, 0.5, 1} on 1280 by 720 pixels, the middle (0.5, 0.5) lands at
    // (960, 360).
    return {(lens.viewport.LowerLeft() + glm::vec2(point) * lens.viewport.Size()) * picture, point.z};
}

glm::vec3 Viewpoint::FromScreen(glm::vec3 point) const {
    return FromViewport({(glm::vec2(point) / picture - lens.viewport.LowerLeft()) / lens.viewport.Size(), point.z});
}

Ray Viewpoint::Through(glm::vec2 screenPoint) const {
    const glm::vec3 start = FromScreen({screenPoint, lens.nearest});
    // Two points under the same pixel, one unit of depth apart, give the direction for both kinds
    // of lens.
    return {start, glm::normalize(FromScreen({screenPoint, lens.nearest + 1}) - start)};
}

glm::mat4 Viewpoint::ToClip() const {
    const glm::vec2 half = HalfView(1);
    const float from = lens.nearest, to = lens.farthest, depth = to - from;
    glm::mat4 clip(0);
    clip[0][0] = 1 / half.x;
    clip[1][1] = 1 / half.y;
    if (lens.isOrthographic) {
        clip[2][2] = 2 / depth;
        clip[3] = {0, 0, -(to + from) / depth, 1};
    } else {
        // The last 1 copies the distance into w, by which the card divides: nearest comes out at
        // -1, farthest at 1.
        clip[2] = {0, 0, (to + from) / depth, 1};
        clip[3][2] = -2 * to * from / depth;
    }
    // Read from the right: move the camera to the origin, undo its turn, then apply the lens.
    return clip * glm::mat4_cast(glm::inverse(rotation)) *
           glm::mat4({1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, glm::vec4(-position, 1));
}

}  // namespace engine
