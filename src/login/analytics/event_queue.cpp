/*
 * Holds analytics events in order until their service takes them, and notes each step in the
 * diary. Add puts an event at the back, Flush sends from the front, and Drop empties the queue
 * when the service won't come. Adding doesn't send; the caller has to call Flush.
 */
#include "login/analytics/event_queue.h"

#include "engine/base/format.h"

namespace client {

bool EventQueue::Add(Analytics::Event event, std::string trace, std::string_view reason) {
    // With 128 events waiting, the new one is turned away and the older ones stay.
    if (waiting.size() >= MaximumPendingEventCount) {
        diary.Fail(event.name, Format("reason=PendingLimitReached limit={0}", MaximumPendingEventCount), trace);
        return false;
    }
    // Copied because the event is moved into the queue before its name is logged.
    const std::string name = event.name;
    waiting.push_back({std::move(event), trace});
    diary.Note(LogLevel::Info, "Queued", name, Format("reason={0} pendingEvents={1}", reason, waiting.size()), trace);
    return true;
}

// Removes an event after it was sent and stops at the first refusal, so later events can't
// overtake it. Of three events with the second refused, two remain.
void EventQueue::Flush() {
    while (!waiting.empty() && Send(waiting.front().event, waiting.front().trace)) waiting.pop_front();
}

void EventQueue::Drop(LogLevel level, std::string_view phase, std::string_view details) {
    for (const auto& [event, trace] : std::exchange(waiting, {})) diary.Note(level, phase, event.name, details, trace);
}

bool EventQueue::Send(const Analytics::Event& event, const std::string& trace) const {
    const auto error = Platform<Analytics>::Get().Send(service, event);
    if (error.empty())
        diary.Note(LogLevel::Info, "Submitted", event.name, "target=" + service, trace);
    else
        diary.Fail(event.name, "reason=SdkRejected exception=" + error, trace);
    return error.empty();
}

}  // namespace client
