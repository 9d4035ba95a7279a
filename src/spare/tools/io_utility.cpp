/*
 * Deletes and copies files and folders through the standard file system library. The deleting
 * methods build on one another: clearing a folder hands each entry to the method for folders or
 * for files, and both finish by removing the meta file beside the path.
 */
#include "spare/tools/io_utility.h"

#include <algorithm>
#include <stdexcept>

namespace client {

namespace fs = std::filesystem;

namespace {

constexpr std::string_view meta = ".meta";

/// Before anything in the folder is changed.
std::vector<fs::directory_entry> EntriesOf(const fs::path& folder) {
    return {fs::directory_iterator(folder), fs::directory_iterator()};
}

}  // namespace

void IOUtility::DeleteDirectory(const Path& destinationPath) {
    if (fs::is_directory(destinationPath)) fs::remove_all(destinationPath);
    DeleteMetaFile(destinationPath);
}

void IOUtility::DeleteFile(const Path& destinationPath) {
    if (!fs::is_directory(destinationPath)) fs::remove(destinationPath);
    DeleteMetaFile(destinationPath);
}

void IOUtility::DeleteMetaFile(const Path& destinationPath) {
    // A missing meta file is no error: remove then just returns false.
    fs::remove(destinationPath.native() + std::string(meta));
}

void IOUtility::DeleteFilesExcept(const Path& destinationDir, const std::vector<std::string>& keepFiles) {
    for (const auto& entry : EntriesOf(destinationDir)) {
        std::string name = entry.path().filename();
        // A meta file is judged by the name it belongs to: pet.png.meta becomes pet.png and stays
        // when pet.png is to be kept.
        if (name.ends_with(meta)) name.resize(name.size() - meta.size());
        if (entry.is_directory())
            DeleteDirectory(entry.path());
        else if (std::ranges::find(keepFiles, name) == keepFiles.end())
            DeleteFile(entry.path());
    }
}

void IOUtility::CopyDirectory(const Path& sourceDir, const Path& destinationDir,
                              const std::string& excludeFileExtension, bool recursive) {
    if (!fs::is_directory(sourceDir))
        throw std::invalid_argument("Source directory not found: " + fs::absolute(sourceDir).string());
    const auto entries = EntriesOf(sourceDir);  // the destination may lie inside
    fs::create_directories(destinationDir);
    for (const auto& entry : entries) {
        const auto name = entry.path().filename();
        // Every name ends with an empty string, so without the check for an empty extension the
        // default argument would leave out all files.
        if (entry.is_directory()) {
            // The nested call takes the default for recursive, which is true, so the whole tree
            // below follows.
            if (recursive) CopyDirectory(entry.path(), destinationDir / name, excludeFileExtension);
        } else if (excludeFileExtension.empty() || !name.string().ends_with(excludeFileExtension)) {
            // Replaces a file of the same name; other files already in the destination stay.
            fs::copy_file(entry.path(), destinationDir / name, fs::copy_options::overwrite_existing);
        }
    }
}

}  // namespace client
