/*
 * Formats one step of an event as a line of key=value pairs and writes it to the log.
 */
#include "login/analytics/event_diary.h"

namespace client {

void EventDiary::Note(LogLevel level, std::string_view phase, std::string_view event, std::string_view details,
                      std::string_view trace) const {
    // Skips the formatting when nobody listens to the log. Empty traces and details are left out
    // below, so no key stands without a value.
    if (!Log::Listened()) return;
    auto line = fmt::format("{} phase={} event={}", prefix, phase, event);
    if (!trace.empty()) line += fmt::format(" trace={}", trace);
    if (!details.empty()) line += fmt::format(" {}", details);
    Log::Line(level, line);
}

}  // namespace client
