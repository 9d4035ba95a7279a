#pragma once

#include <glm/vec3.hpp>
#include <optional>
#include <vector>

namespace engine {

/// A way over the walkable ground.
struct NavPath {
    std::vector<glm::vec3> corners;  ///< start and end among them
    bool isWhole = false;            ///< leads to the very goal
    float Length() const;
};

/// The ground that can be walked on. Everything is answered in the call that asks.
class NavMesh {
 public:
    static std::optional<glm::vec3> Nearest(glm::vec3 point, float radius);
    static NavPath FindPath(glm::vec3 from, glm::vec3 to);
    /// Where a straight way is blocked first; nothing when it is free.
    static std::optional<glm::vec3> Blocked(glm::vec3 from, glm::vec3 to);
};

}  // namespace engine
