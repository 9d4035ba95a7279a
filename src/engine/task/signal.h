#pragma once

#include <memory>
#include <optional>
#include <utility>

#include "engine/task/waits.h"

namespace engine {

/// Set once; whoever waits goes on at the next task step, not inside Set. Belongs to an owner, mostly `this`, with whom
/// all its waits end.
///
///     Signal<> closed{this};        co_await closed.Wait();
///     Signal<int> choice{this};     int chosen = co_await choice.Wait();
template <class T = void>
class Signal {
 public:
    explicit Signal(Component* owner) : object(owner) {}
    Signal() = default;

    bool IsSet() const { return state->has_value(); }
    /// Only the first call counts.
    template <class... Value>
    void Set(Value&&... value) {
        if (!IsSet()) state->emplace(std::forward<Value>(value)...);
    }
    /// Makes it ready for another use; who waited for the old one goes on waiting for it.
    void Renew() { state = std::make_shared<State>(); }

    Task<T> Wait(CancelToken token = {}) const { return WaitFor(state, token ? token : CancelToken(object)); }

 private:
    struct Nothing {};
    using State = std::optional<std::conditional_t<std::is_void_v<T>, Nothing, T>>;

    static Task<T> WaitFor(std::shared_ptr<State> awaited, CancelToken token) {
        co_await Until([awaited] { return awaited->has_value(); }, token);
        if constexpr (!std::is_void_v<T>) co_return **awaited;
    }

    std::shared_ptr<State> state = std::make_shared<State>();
    Component* object = nullptr;  // a member of this very object, so never longer alive than it
};

}  // namespace engine
