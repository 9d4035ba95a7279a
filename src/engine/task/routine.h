#pragma once

#include "engine/task/task.h"
#include "engine/task/waits.h"

namespace engine {

/// A member coroutine of a component that belongs to its being shown: it ends when its object is deactivated or
/// destroyed, or when it is stopped. Calling the method starts it; its waits need no token.
///
///     Routine Marquee::Scroll() { while (true) { Move(); co_await Delay(0.02); } }
class Routine {
 public:
    class promise_type;

    Routine() = default;
    bool IsRunning() const { return !task.IsDone(); }
    /// Ends it at once, wherever it waits.
    void Stop() const { source.Cancel(); }

    auto operator co_await() const { return task.operator co_await(); }

 private:
    Routine(Task<> running, CancelSource stops) : task(std::move(running)), source(std::move(stops)) {}

    Task<> task;
    CancelSource source;
};

class Routine::promise_type : public Promise<void> {
 public:
    template <class Owner, class... Rest>
    explicit promise_type(Owner& owner, Rest&... rest) : Promise(owner, rest...), source({RoutinesOf(owner)}) {}

    Routine get_return_object() { return {Promise::get_return_object(), source}; }

    template <class Wait>
    requires std::is_base_of_v<FrameWait, std::remove_cvref_t<Wait>> Wait && await_transform(Wait&& wait) {
        wait.BindTo(source.Token());
        return std::forward<Wait>(wait);
    }
    template <class Awaited>
    auto await_transform(const Awaited& awaited) {
        return Stoppable<decltype(awaited.operator co_await())>{awaited.operator co_await(), source.Token()};
    }

 private:
    // Waiting for a task or another routine: what ends it is looked at when that is done.
    template <class Awaiter>
    struct Stoppable {
        Awaiter awaiter;
        CancelToken token;
        bool await_ready() { return awaiter.await_ready(); }
        void await_suspend(std::coroutine_handle<> coroutine) { awaiter.await_suspend(coroutine); }
        decltype(auto) await_resume() {
            token.ThrowIfCancelled();
            return awaiter.await_resume();
        }
    };

    static CancelToken RoutinesOf(Component& owner);

    CancelSource source;
};

}  // namespace engine
