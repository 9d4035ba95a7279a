#pragma once

#include <array>
#include <functional>
#include <span>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/notify_key.h"
#include "core/service.h"
#include "engine/base/arg.h"

namespace client {

/// Raised to the sender when a listener takes as many arguments as were sent, but of other types.
struct WrongArgument : std::invalid_argument {
    using invalid_argument::invalid_argument;
};

/// The event bus: a sender raises a key with up to three arguments, and everyone who listens to it is called before
/// Send returns.
///
/// Numbers, flags and enumerations reach only parameters of exactly their type; texts, records and objects also those
/// of a base, and `Arg` takes anything. A listener with another number of parameters is logged and ends that delivery;
/// any other error goes to the sender.
class NotifyProxy : public ServiceBase {
 public:
    /// Calls `method` of `object` for that key, once however often it is added, until ClearListener(owner).
    template <auto method, class Object>
    void AddListener(Object* object, NotifyKey key, const void* owner) {
        Add(key, owner, MakeListener<method>(object));
    }
    template <auto method, class Object>
    void AddListener(Object* object, NotifyKey key) {
        AddListener<method>(object, key, object);
    }
    /// Removes everything that was added for that owner.
    void ClearListener(const void* owner);

    template <class... Values>
    void Send(NotifyKey key, Values&&... values) {
        static_assert(sizeof...(Values) <= 3, "a key carries up to three arguments");
        const std::array<Arg, sizeof...(Values)> arguments{Arg(std::forward<Values>(values))...};
        Deliver(key, arguments);
    }

 private:
    using Arguments = std::span<const Arg>;

    /// Who is called: the same method of the same object is the same listener.
    struct Listener {
        const void* method = nullptr;  // an address that only this method has; null for a free slot
        void* object = nullptr;
        size_t parameterCount = 0;
        void (*call)(void* object, Arguments arguments) = nullptr;
        std::string_view (*name)() = nullptr;

        bool IsSame(const Listener& other) const { return method == other.method && object == other.object; }
    };
    /// A new listener takes the slot that was given up last, and delivery follows the slots.
    struct Listeners {
        std::vector<Listener> slots;
        std::vector<size_t> freed;
    };
    struct Registration {
        NotifyKey key;
        Listener listener;
    };

    template <auto method>
    struct Bound;
    template <class Owner, class Result, class... P, Result (Owner::*method)(P...)>
    struct Bound<method> {
        static constexpr char identity = 0;
        static constexpr size_t parameterCount = sizeof...(P);

        static void* AsOwner(Owner* object) { return object; }
        static void Call(void* object, Arguments arguments) {
            [&]<size_t... i>(std::index_sequence<i...>) {
                if (!(Accepts<std::remove_cvref_t<P>>(arguments[i]) && ...)) RaiseWrongArgument(Name());
                (void)(static_cast<Owner*>(object)->*method)(Take<std::remove_cvref_t<P>>(arguments[i])...);
            }
            (std::index_sequence_for<P...>());
        }
        static std::string_view Name() { return __PRETTY_FUNCTION__; }
    };

    template <auto method, class Object>
    static Listener MakeListener(Object* object) {
        using Call = Bound<method>;
        return {&Call::identity, Call::AsOwner(object), Call::parameterCount, &Call::Call, &Call::Name};
    }

    template <class Value>
    static bool Accepts(const Arg& argument) {
        constexpr bool isObject = !std::is_arithmetic_v<Value> && !std::is_enum_v<Value>;
        if constexpr (std::is_same_v<Value, Arg>)
            return true;
        else if constexpr (IsRef<Value>)
            return argument.IsEmpty() || argument.As<typename Value::Target>();
        else
            return argument.As<Value>() || (isObject && argument.IsEmpty());
    }
    template <class Value>
    static decltype(auto) Take(const Arg& argument) {
        if constexpr (std::is_same_v<Value, Arg> || IsRef<Value>) {
            return argument.To<Value>();
        } else {
            static const Value nothing{};
            const Value* value = argument.As<Value>();
            return value ? *value : nothing;
        }
    }
    [[noreturn]] static void RaiseWrongArgument(std::string_view method);

    void Add(NotifyKey key, const void* owner, const Listener& listener);
    void Remove(NotifyKey key, const Listener& listener);
    void Deliver(NotifyKey key, Arguments arguments);

    std::unordered_map<NotifyKey, Listeners> listeners;
    std::unordered_map<const void*, std::vector<Registration>> owners;
};

}  // namespace client
