#pragma once

#include <glm/vec3.hpp>
#include <optional>
#include <vector>

#include "engine/scene/component.h"

namespace engine {

/// A way over the walkable ground.
struct NavPath {
    std::vector<glm::vec3> corners;  ///< start and end among them
    bool isWhole = false;            ///< leads to the very goal
    float Length() const;
};

/// The ground that can be walked on: what the live WalkableGrounds make up together. Everything is answered in the call
/// that asks.
class NavMesh {
 public:
    /// Nothing when there is no ground within the radius.
    static std::optional<glm::vec3> Nearest(glm::vec3 point, float radius);
    /// As near to the goal as one can get. No corners when one of the ends is not on the ground.
    static NavPath FindPath(glm::vec3 from, glm::vec3 to);
    /// Where a straight way is blocked first; nothing when it is free.
    static std::optional<glm::vec3> Blocked(glm::vec3 from, glm::vec3 to);
};

/// Triangles that people walk on, and those that stand in their way: walls, steep slopes, low ceilings. They count
/// where they are when the ground is first asked about.
class WalkableGround : public Component {
    DESCRIBE(WalkableGround, Component, FIELDS(corners))

 public:
    std::vector<glm::vec3> corners;  ///< three for each triangle

 private:
    void Enabled() override;
    void Disabled() override;
};

}  // namespace engine
