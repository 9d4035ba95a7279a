#pragma once

#include <deque>

#include "engine/device/services.h"
#include "login/analytics/event_diary.h"

namespace client {

/// Keeps the events of one analytics service in their order until it can take them. One that the service refuses stays
/// first, and is tried again with the next.
class EventQueue {
 public:
    static constexpr size_t MaximumPendingEventCount = 128;

    EventQueue(std::string serviceName, EventDiary& eventDiary) : service(std::move(serviceName)), diary(eventDiary) {}

    /// The reason says why it waits. False when too many wait already.
    bool Add(Analytics::Event event, std::string trace, std::string_view reason);
    /// Hands out all that wait.
    void Flush();
    void Drop(LogLevel level, std::string_view phase, std::string_view details);
    /// False, with a line in the log, when the service refuses it.
    bool Send(const Analytics::Event& event, const std::string& trace) const;

 private:
    struct Waiting {
        Analytics::Event event;
        std::string trace;
    };

    const std::string service;
    EventDiary& diary;
    std::deque<Waiting> waiting;
};

}  // namespace client
