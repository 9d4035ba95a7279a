#pragma once

#include <glm/vec3.hpp>
#include <memory>
#include <vector>

class dtNavMesh;

namespace engine {

/// Finds where people can stand on triangles, of which every three corners make one. Null when that is nowhere.
std::shared_ptr<const dtNavMesh> BuildNavMesh(const std::vector<glm::vec3>& corners);

}  // namespace engine
