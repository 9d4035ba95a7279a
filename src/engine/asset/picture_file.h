#pragma once

#include <filesystem>
#include <memory>
#include <string>

namespace engine {

class Texture;

/// Reads a picture file (PNG, JPEG and the like). Null, with one line in the log, when it is none or cut short.
std::shared_ptr<Texture> ReadPicture(std::string name, std::string bytes);

/// Saves a texture as PNG. False, with one line in the log, when the device did not take it.
bool SavePicture(const Texture& texture, const std::filesystem::path& file);

}  // namespace engine
