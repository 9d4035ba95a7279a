#pragma once

#include <unordered_map>
#include <vector>

#include "core/neighbour.h"
#include "core/notify_key.h"
#include "core/service.h"

namespace client {

/// Whether a value of one type may be passed on as the other: numbers, flags and enumerations only as exactly their
/// type, objects also as a base, and anything as an `Arg`.
template <class From, class To>
concept PassesAs = std::convertible_to<From, To> &&
    (std::is_class_v<std::remove_cvref_t<To>> || std::same_as<std::remove_cvref_t<From>, std::remove_cvref_t<To>>);

/// The event bus: a sender raises a key with what it passes on, and everyone who listens to it is called before Send
/// returns. An error of one is told to the log and reaches nobody else.
class NotifyProxy : public ServiceBase {
 public:
    /// Calls `method` of `object` for that key, once however often it is added, until ClearListener(owner). The method
    /// takes what the key passes on, or nothing.
    template <auto method, class Object, class... Values>
    void AddListener(Object* object, NotifyKey::Key<Values...> key, const void* owner) {
        using Call = Bound<method, Values...>;
        Add(key.number, owner, {&Call::identity, Call::AsOwner(object), &Call::Call});
    }
    /// Removes everything that was added for that owner.
    void ClearListener(const void* owner);

    template <class... Values, class... Sent>
    requires(PassesAs<Sent, Values>&&...) void Send(NotifyKey::Key<Values...> key, Sent&&... sent) {
        [&](const Values&... values) {
            const void* const all[] = {&values..., nullptr};
            Deliver(key.number, all);
        }(std::forward<Sent>(sent)...);
    }

 private:
    /// Who is called: the same method of the same object is the same listener.
    struct Listener {
        const void* method = nullptr;  // an address that only this method has; null for a free slot
        void* object = nullptr;
        void (*call)(void* object, const void* const* values) = nullptr;

        bool IsSame(const Listener& other) const { return method == other.method && object == other.object; }
    };
    /// A new listener takes the slot that was given up last, and delivery follows the slots.
    struct Listeners {
        std::vector<Listener> slots;
        std::vector<size_t> freed;
    };
    struct Registration {
        int key;
        Listener listener;
    };

    template <auto method, class... Values>
    struct Bound;
    template <class Owner, class Result, class... P, Result (Owner::*method)(P...), class... Values>
    struct Bound<method, Values...> {
        static constexpr char identity = 0;

        static void* AsOwner(Owner* object) { return object; }
        static void Call(void* object, const void* const* values) {
            auto& owner = *static_cast<Owner*>(object);
            if constexpr (std::derived_from<Owner, Component>)
                if (!IsThere(&owner)) return;
            if constexpr (sizeof...(P) == 0) {
                (void)(owner.*method)();
            } else {
                static_assert((PassesAs<const Values&, P> && ...), "the method takes other values than the key has");
                [&]<size_t... i>(std::index_sequence<i...>) {
                    (void)(owner.*method)(*static_cast<const Values*>(values[i])...);
                }
                (std::index_sequence_for<Values...>());
            }
        }
    };

    void Add(int key, const void* owner, const Listener& listener);
    void Remove(int key, const Listener& listener);
    void Deliver(int key, const void* const* values);

    std::unordered_map<int, Listeners> listeners;
    std::unordered_map<const void*, std::vector<Registration>> owners;
};

}  // namespace client
