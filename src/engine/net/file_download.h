#pragma once

#include <atomic>
#include <filesystem>
#include <memory>
#include <string>

#include "engine/base/describe.h"
#include "engine/task/task.h"

namespace engine {

enum class DownloadResult {
    Done,
    NoConnection,  ///< the server cannot be reached, or fell silent; what came is kept for the next try
    Refused,       ///< the server has no such file, or does not give it
    Damaged,       ///< something else came than was asked for
    DeviceFull,    ///< or does not take it for another reason
};
ENUM_NAMES(DownloadResult, Done, NoConnection, Refused, Damaged, DeviceFull)

/// A file that a server has.
struct FileDownload {
    std::string url;
    std::filesystem::path file;  ///< where it is to lie; until it is whole, what has come lies beside it
    int64_t size = 0;
    std::string sha256;
    double patience = 10;  ///< see HttpRequest

    bool IsHere() const;
    /// What an earlier try has left to be fetched.
    int64_t MissingBytes() const;
};

/// Fetches it, from where an earlier try ended. `arrived` grows by every byte that comes.
Task<DownloadResult> DownloadFile(FileDownload wanted, std::shared_ptr<std::atomic<int64_t>> arrived);

}  // namespace engine
