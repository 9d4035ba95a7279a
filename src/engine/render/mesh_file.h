#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace engine {

struct Mesh;

/// Reads the text of a Wavefront file (.obj). Each material that it names begins another part. Null, with one line in
/// the log, when it shows nothing.
std::shared_ptr<const Mesh> ReadMesh(std::string name, std::string_view text);

}  // namespace engine
