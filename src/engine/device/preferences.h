#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Small settings that outlive the program, by name; the empty name is one like any other. Until a file is opened they
/// are kept in memory only, as tests want it.
class Preferences {
 public:
    /// Reads that file and from now on saves there. What a broken one still holds is set aside beside it.
    static void Open(std::filesystem::path file);

    /// Nothing when the name is unknown or holds another kind of value.
    static std::optional<int> Int(std::string_view name);
    static std::optional<float> Float(std::string_view name);
    static std::optional<std::string> Text(std::string_view name);
    static bool Has(std::string_view name);

    static void Set(std::string_view name, int value);
    static void Set(std::string_view name, float value);
    static void Set(std::string_view name, std::string value);
    static void Remove(std::string_view name);
    static void Clear();

    /// False, with a line in the log, when the device did not take it; the file is then still the old one.
    static bool Save();
};

}  // namespace engine
