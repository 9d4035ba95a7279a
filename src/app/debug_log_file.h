#pragma once

#include <filesystem>
#include <memory>

#include "core/singleton_base.h"

namespace client {

/// Keeps the log of this run in "log.txt", beside what else the program saves. A thread of its own writes each line at
/// once: no frame waits for a slow disk, and a crash hardly takes the last lines along.
class DebugLogFile : public SingletonBase<DebugLogFile> {
    DESCRIBE(DebugLogFile, SingletonBase<DebugLogFile>, FIELDS(logFile))

 public:
    DebugLogFile();
    ~DebugLogFile() override;
    /// Made at the first call.
    static DebugLogFile& Get();
    /// Adds the text as it stands, and tells it to the log.
    void Log(const std::string& text);

 private:
    void OnAwake() override;
    void Destroyed() override;

    class Writer;

    std::string logFile = "log.txt";
    std::unique_ptr<Writer> writer;
    int listener = 0;
};

}  // namespace client
