#pragma once

#include <functional>
#include <memory>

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

/// What events have in common whatever they pass on, so that a header full of events costs nothing.
class EventBase {
 public:
    void Clear();

 protected:
    /// Walks over those who listen when a call begins.
    class Call {
     public:
        explicit Call(const EventBase& event);
        ~Call();
        void* Next();

     private:
        std::shared_ptr<EventListeners> listeners;  // also when a listener destroys the event
        size_t next = 0, count = 0;
    };
    Subscription AddListener(std::shared_ptr<void> listener);

 private:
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
        Call call(*this);
        while (void* listener = call.Next()) (*static_cast<Listener*>(listener))(arguments...);
    }
};

}  // namespace engine
