#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace engine {

/// What the program writes into a file and reads again in a later run.
struct SavedFile {
    using Path = std::filesystem::path;

    /// Nothing when there is no such file.
    static std::optional<std::string> Read(const Path& file);
    /// The old one stays until the new one is whole. False when the device did not take it.
    static bool Write(const Path& file, const std::string& text);
    /// Keeps what a broken one still holds, and tells where.
    static Path SetAside(const Path& file);
};

}  // namespace engine
