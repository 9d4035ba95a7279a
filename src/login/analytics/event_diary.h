#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/log.h"

namespace client {

using namespace engine;

/// Writes one line to the log for each step of an event's life, so that a missing event can be traced:
/// "[MetaEvent] phase=Queued event=CreateRole trace=3 reason=Ready pendingEvents=1".
class EventDiary {
 public:
    explicit EventDiary(std::string_view linePrefix) : prefix(linePrefix) {}

    /// The number of a new event.
    std::string NewTrace() { return std::to_string(++lastTrace); }
    void Note(LogLevel level, std::string_view phase, std::string_view event, std::string_view details,
              std::string_view trace = {}) const;

    void Skip(std::string_view event, std::string_view details) const {
        Note(LogLevel::Info, "Skipped", event, details);
    }
    void Fail(std::string_view event, std::string_view details, std::string_view trace = {}) const {
        Note(LogLevel::Error, "Failed", event, details, trace);
    }

 private:
    std::string_view prefix;
    int64_t lastTrace = 0;
};

}  // namespace client
