#pragma once

#include <memory>
#include <vector>

namespace engine {

struct Shader;

/// The shaders that the program brings with it.
const std::vector<std::shared_ptr<const Shader>>& AllShaders();

}  // namespace engine
