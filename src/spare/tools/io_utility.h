#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace client {

/// Files and folders, each with the ".meta" file that may stand beside it. Errors of the file system reach the caller.
struct IOUtility {
    using Path = std::filesystem::path;

    /// Where the program's own data lies.
    static Path GetProjectPath() { return std::filesystem::current_path(); }

    /// With everything in it.
    static void DeleteDirectory(const Path& destinationPath);
    /// Leaves a folder alone.
    static void DeleteFile(const Path& destinationPath);
    static void DeleteMetaFile(const Path& destinationPath);
    /// Clears a folder but for these files; every folder in it goes.
    static void DeleteFilesExcept(const Path& destinationDir, const std::vector<std::string>& keepFiles);
    /// Leaves out files whose name ends so. Raises when there is no source.
    static void CopyDirectory(const Path& sourceDir, const Path& destinationDir,
                              const std::string& excludeFileExtension = {}, bool recursive = true);
};

}  // namespace client
