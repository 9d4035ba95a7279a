/*
 * Reads and writes whole small files so that a failed write leaves the old content in place.
 */
#include "engine/device/saved_file.h"

#include <fstream>
#include <sstream>

namespace engine {

namespace fs = std::filesystem;

std::optional<std::string> SavedFile::Read(const Path& file) {
    std::ifstream input(file, std::ios::binary);
    if (!input) return {};
    std::stringstream text;
    text << input.rdbuf();
    return text.str();
}

bool SavedFile::Write(const Path& file, const std::string& text) {
    const Path fresh = file.string() + ".new";
    std::error_code error;
    // An error here needs no check of its own: without the folder the file below cannot be opened,
    // and `output` tells.
    fs::create_directories(file.parent_path(), error);
    std::ofstream output(fresh, std::ios::binary);
    output << text;
    output.close();  // a full disk may show only here
    // The new text replaces the old file in one step, only once it is completely written.
    if (output) fs::rename(fresh, file, error);
    if (output && !error) return true;
    fs::remove(fresh, error);
    return false;
}

SavedFile::Path SavedFile::SetAside(const Path& file) {
    const Path aside = file.string() + ".broken";
    std::error_code error;
    fs::rename(file, aside, error);
    return aside;
}

}  // namespace engine
