#pragma once

#include <functional>
#include <memory>
#include <stdexcept>
#include <vector>

#include "engine/base/ref.h"

namespace engine {

class Component;

/// Leaves a wait whose token was cancelled. Silent where nobody awaits. No error, so `catch (const std::exception&)`
/// lets it pass.
struct OperationCancelled {};

/// Says whether work should stop. A default token never does; a component stands for the token that fires when it is
/// destroyed, so `co_await Delay(1, this)` reads as it behaves.
class CancelToken {
 public:
    CancelToken() = default;
    CancelToken(Component* owner);
    template <class T>
    CancelToken(const Ref<T>& owner) : CancelToken(owner ? CancelToken(owner.Get()) : OfNobody(owner.WasDestroyed())) {}

    bool IsCancelled() const;
    void ThrowIfCancelled() const;

    /// Runs `action` at the cancellation, at once when that has been. The number takes it back.
    int OnCancel(std::function<void()> action) const;
    void Forget(int number) const;

    explicit operator bool() const { return state != nullptr; }
    friend bool operator==(const CancelToken&, const CancelToken&) = default;

 private:
    friend class CancelSource;
    friend class FrameWait;
    struct State;

    explicit CancelToken(std::shared_ptr<State> of) : state(std::move(of)) {}
    static CancelToken OfNobody(bool cancelled);

    std::shared_ptr<State> state;
};

/// Cancels what waits with its token: at once, also from inside a task that waits. Copies share one state.
class CancelSource {
 public:
    CancelSource();
    /// Is cancelled as soon as one of these is.
    explicit CancelSource(const std::vector<CancelToken>& linked);

    void Cancel() const;
    /// Cancels after so many seconds on the unscaled clock.
    void CancelAfter(double seconds) const;
    bool IsCancelled() const { return Token().IsCancelled(); }
    CancelToken Token() const { return CancelToken(state); }

 private:
    explicit CancelSource(std::shared_ptr<CancelToken::State> of) : state(std::move(of)) {}

    std::shared_ptr<CancelToken::State> state;
};

}  // namespace engine
