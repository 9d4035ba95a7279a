#include "engine/base/event.h"

#include <vector>

namespace engine {

/// A listener may remove itself while it runs, so it is deleted only when no call runs any more.
struct EventListeners {
    struct Entry {
        int number;
        std::shared_ptr<void> listener;
        bool removed = false;
    };

    void Remove(Entry& entry) {
        entry.removed = hasRemoved = true;
        Tidy();
    }
    void Tidy() {
        if (calls > 0 || !hasRemoved) return;
        hasRemoved = false;
        std::erase_if(entries, [](const Entry& entry) { return entry.removed; });
    }

    std::vector<Entry> entries;
    int lastNumber = 0, calls = 0;
    bool hasRemoved = false;
};

void Subscription::End() {
    if (const auto from = listeners.lock()) {
        const auto found = std::ranges::find(from->entries, number, &EventListeners::Entry::number);
        if (found != from->entries.end()) from->Remove(*found);
    }
    listeners.reset();
}

Subscription EventBase::AddListener(std::shared_ptr<void> listener) {
    if (!listeners) listeners = std::make_shared<EventListeners>();
    listeners->entries.push_back({++listeners->lastNumber, std::move(listener)});
    Subscription subscription;
    subscription.listeners = listeners;
    subscription.number = listeners->lastNumber;
    return subscription;
}

void EventBase::Clear() {
    if (!listeners) return;
    for (auto& entry : listeners->entries) entry.removed = listeners->hasRemoved = true;
    listeners->Tidy();
}

EventBase::Call::Call(const EventBase& event) : listeners(event.listeners) {
    if (!listeners) return;
    ++listeners->calls;
    count = listeners->entries.size();
}

EventBase::Call::~Call() {
    if (!listeners) return;
    --listeners->calls;
    listeners->Tidy();
}

void* EventBase::Call::Next() {
    while (next < count)
        if (const auto& entry = listeners->entries[next++]; !entry.removed) return entry.listener.get();
    return nullptr;
}

}  // namespace engine
