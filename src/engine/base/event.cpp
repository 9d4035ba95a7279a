#include "engine/base/event.h"

#include <algorithm>

namespace engine {

void EventListeners::Tidy() {
    if (calls > 0) return;
    const auto last = std::move(self);
    untidy = false;
    std::erase_if(entries, [](const Entry& entry) { return entry.removed; });
}

void Subscription::End() {
    if (const auto from = listeners.lock()) {
        for (auto& entry : from->entries)
            if (entry.number == number) entry.removed = from->untidy = true;
        from->Tidy();
    }
    listeners.reset();
}

EventBase::~EventBase() {
    if (!listeners || listeners->calls == 0) return;
    listeners->self = listeners;
    listeners->untidy = true;
}

void EventBase::Clear() {
    if (!listeners) return;
    for (auto& entry : listeners->entries) entry.removed = listeners->untidy = true;
    listeners->Tidy();
}

Subscription EventBase::AddListener(std::shared_ptr<void> listener) {
    if (!listeners) listeners = std::make_shared<EventListeners>();
    listeners->entries.push_back({++listeners->lastNumber, std::move(listener)});
    Subscription subscription;
    subscription.listeners = listeners;
    subscription.number = listeners->lastNumber;
    return subscription;
}

}  // namespace engine
