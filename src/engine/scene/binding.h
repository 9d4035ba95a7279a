#pragma once

#include <string>
#include <vector>

#include "engine/base/arg.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace engine {

/// What an asset ties to an event: an operation of a component, called with nothing, a constant, or what the event
/// passes on.
struct Binding {
    Ref<Component> target;
    std::string operation;
    Arg constant;

    void Run(const Arg& passed) const;
    RECORD(Binding, target, operation, constant)
};

void RunBindings(const std::vector<Binding>& bindings, const Arg& passed);
void GuardListener(const Component* source, const std::function<void()>& call);

/// An event of a control or clip: it calls what the asset bound to it, then the listeners that code added. An error is
/// reported with its place, and the others are still called.
template <class... Values>
class BoundEvent {
 public:
    BoundEvent() = default;
    /// Errors of its listeners are reported as having happened there.
    explicit BoundEvent(const Component* of) : source(of) {}
    /// A copied control keeps what the asset bound, and no listener.
    BoundEvent(const BoundEvent& other) : bindings(other.bindings) {}
    BoundEvent& operator=(const BoundEvent& other) {
        bindings = other.bindings;
        return *this;
    }

    /// Calls a method until its object is destroyed. It takes the event's values or nothing; a task goes on by itself.
    template <class Owner, class Result, class... P>
    Subscription Add(Result (Owner::*method)(P...), std::type_identity_t<Owner>* owner) {
        return Add([method, alive = Ref<Owner>(owner)](Values... values) {
            if (!alive) return;
            if constexpr (sizeof...(P) == 0)
                (void)((*alive).*method)();
            else
                (void)((*alive).*method)(values...);
        });
    }
    Subscription Add(std::function<void(Values...)> listener) {
        return listeners.Add([from = source, call = std::move(listener)](Values... values) {
            GuardListener(from, [&] { call(values...); });
        });
    }
    /// Takes away what code added, never what the asset bound.
    void RemoveListeners() { listeners.Clear(); }
    /// Listens until it is ended, whatever the control's screen binds meanwhile: for those who only look on.
    Subscription Watch(std::function<void(Values...)> watcher) {
        return watchers.Add([from = source, call = std::move(watcher)](Values... values) {
            GuardListener(from, [&] { call(values...); });
        });
    }

    void operator()(Values... values) const {
        RunBindings(std::vector(bindings), Arg(FirstOf(values...)));
        listeners(values...);
        watchers(values...);
    }

    std::vector<Binding> bindings;

 private:
    static Arg FirstOf() { return {}; }
    template <class First, class... Rest>
    static Arg FirstOf(const First& first, const Rest&...) {
        return first;
    }

    Event<Values...> listeners, watchers;
    const Component* source = nullptr;

    DESCRIBED_AS(BoundEvent, ::engine::NoBase)
    FIELDS(bindings)
};

}  // namespace engine
