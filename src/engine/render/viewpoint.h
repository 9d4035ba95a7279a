#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>

#include "engine/base/ray.h"
#include "engine/base/rectangle.h"

namespace engine {

/// How a camera pictures what lies before it.
struct Lens {
    bool isOrthographic = false;
    float fieldOfView = 60;  ///< from bottom to top, in degrees
    float size = 5;          ///< half the height that an orthographic lens shows
    float nearest = 0.3f, farthest = 1000;
    Rectangle viewport{0, 0, 1, 1};  ///< the part of the picture that it fills

    friend bool operator==(const Lens&, const Lens&) = default;
};

/// A place to look from, and the picture that is seen from there. Everything is computed when asked, so it is right at
/// once after a move. A third coordinate is the distance along the line of sight, negative behind the camera.
struct Viewpoint {
    glm::vec3 position{0, 0, 0};
    glm::quat rotation{1, 0, 0, 0};  ///< unturned, it looks along z with x to the right
    Lens lens;
    glm::vec2 picture{1280, 720};  ///< size of the whole picture in pixels

    float Aspect() const;

    /// In pixels from the picture's lower left corner.
    glm::vec3 ToScreen(glm::vec3 world) const;
    glm::vec3 FromScreen(glm::vec3 point) const;
    /// In fractions of the camera's own part of the picture.
    glm::vec3 ToViewport(glm::vec3 world) const;
    glm::vec3 FromViewport(glm::vec3 point) const;
    /// Begins at the nearest distance that the lens shows.
    Ray Through(glm::vec2 screenPoint) const;

    /// World to the graphics card's space.
    glm::mat4 ToClip() const;

 private:
    /// Half of what the lens shows at that distance, to the right and up.
    glm::vec2 HalfView(float distance) const;
};

}  // namespace engine
