#pragma once

#include <fstream>
#include <mutex>

#include "core/singleton_base.h"

namespace client {

/// Keeps the log of this run in "log.txt", beside what else the program saves.
class DebugLogFile : public SingletonBase<DebugLogFile> {
    DESCRIBE(DebugLogFile, SingletonBase<DebugLogFile>, FIELDS(logFile))

 public:
    /// Made at the first call.
    static DebugLogFile& Get();
    /// Adds the text as it stands, and tells it to the log.
    void Log(const std::string& text);

 private:
    void OnAwake() override;
    void Destroyed() override;
    void Append(const std::string& text);

    std::string logFile = "log.txt";
    std::mutex writing;  // other threads log, too
    std::ofstream file;
    int listener = 0;
};

}  // namespace client
