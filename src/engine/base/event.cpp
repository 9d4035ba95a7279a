#include "engine/base/event.h"

#include <utility>

namespace engine {

void EventListeners::Tidy() {
    if (calls > 0) return;
    // What a listener holds may end other subscriptions as it goes, or the event itself: it goes when all is in order.
    const auto last = std::move(self);
    std::vector<std::shared_ptr<void>> gone;
    for (auto& entry : entries)
        if (entry.removed) gone.push_back(std::move(entry.listener));
    std::erase_if(entries, [](const Entry& entry) { return entry.removed; });
    untidy = false;
}

void Subscription::End() {
    const auto from = std::exchange(listeners, {}).lock();
    if (!from) return;
    for (auto& entry : from->entries)
        if (entry.number == number) entry.removed = from->untidy = true;
    from->Tidy();  // may take this subscription with it
}

EventBase::~EventBase() {
    if (!listeners || listeners->calls == 0) return;
    listeners->self = listeners;
    listeners->untidy = true;
}

void EventBase::Clear() {
    const auto all = listeners;
    if (!all) return;
    for (auto& entry : all->entries) entry.removed = all->untidy = true;
    all->Tidy();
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
