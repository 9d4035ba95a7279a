/*
 * Serves assets straight from the files below a folder. FileOf turns an address into a path for
 * both Has and ReadNow, and Read does the work of ReadNow, so it holds up the program just the
 * same.
 */
#include "engine/asset/disk_catalog.h"

#include <algorithm>
#include <fstream>
#include <system_error>

namespace engine {

std::optional<std::filesystem::path> DiskCatalog::FileOf(const std::string& address) const {
    const std::filesystem::path path = PlaceOf(address);
    // Checked after PlaceOf, so a rewritten address must pass as well. Whole path elements are
    // compared: "a/../b" is refused, "a/..b" is not.
    if (path.empty() || path.is_absolute() || std::ranges::count(path, std::filesystem::path("..")) > 0) return {};
    return folder / path;
}

bool DiskCatalog::Has(const std::string& address) const {
    const auto file = FileOf(address);
    std::error_code error;
    return file && std::filesystem::is_regular_file(*file, error);
}

std::optional<std::string> DiskCatalog::ReadNow(const std::string& address) {
    if (!Has(address)) return {};
    std::ifstream stream(*FileOf(address), std::ios::binary);
    std::string bytes(std::filesystem::file_size(*FileOf(address)), 0);
    // An empty file gives an empty string; nothing is returned when fewer bytes arrive than the
    // size promised.
    if (!stream.read(bytes.data(), std::ssize(bytes))) return {};
    return bytes;
}

Task<std::optional<std::string>> DiskCatalog::Read(std::string address) {
    co_return ReadNow(address);
}

Task<bool> DiskCatalog::Download(std::string, std::function<void(DownloadProgress)> progress) {
    if (progress) progress({1, 0, 0});
    co_return true;
}

}  // namespace engine
