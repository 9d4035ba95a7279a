#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace engine {

/// One listener of an Event. Ending it twice, or after its event is gone, does nothing.
class Subscription {
 public:
    Subscription() = default;
    void End();

 private:
    friend class EventBase;
    std::weak_ptr<struct EventListeners> listeners;
    int number = 0;
};

/// A listener may remove itself while it runs, so it is deleted only when no call runs any more.
struct EventListeners {
    struct Entry {
        int number;
        std::shared_ptr<void> listener;
        bool removed = false;
    };

    void Tidy();

    std::vector<Entry> entries;
    int lastNumber = 0, calls = 0;
    bool untidy = false;                   ///< something is removed, or the event is gone
    std::shared_ptr<EventListeners> self;  ///< set while a call outlives its event
};

/// What events have in common whatever they pass on, so that a header full of events costs little.
class EventBase {
 public:
    EventBase() = default;
    EventBase(const EventBase&) = delete;
    ~EventBase();

    void Clear();

 protected:
    Subscription AddListener(std::shared_ptr<void> listener);

    std::shared_ptr<EventListeners> listeners;
};

/// Calls whoever listens, in the order in which they came. Listeners may add and remove listeners meanwhile: a new one
/// is first called the next time, a removed one no more. An error that a listener throws ends the call and reaches the
/// caller.
template <class... Arguments>
class Event : public EventBase {
 public:
    using Listener = std::function<void(Arguments...)>;

    Subscription Add(Listener listener) { return AddListener(std::make_shared<Listener>(std::move(listener))); }

    void operator()(Arguments... arguments) const {
        if (!listeners) return;
        struct Call {
            explicit Call(EventListeners& running) : to(running) { ++to.calls; }
            ~Call() {
                if (--to.calls == 0 && to.untidy) to.Tidy();
            }
            EventListeners& to;  // not the event itself, which a listener may destroy
        };
        const Call call(*listeners);
        const auto& entries = call.to.entries;
        for (size_t i = 0, count = entries.size(); i < count; ++i)
            if (!entries[i].removed) (*static_cast<const Listener*>(entries[i].listener.get()))(arguments...);
    }
};

}  // namespace engine
