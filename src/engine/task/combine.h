#pragma once

#include <memory>
#include <vector>

#include "engine/task/waits.h"

namespace engine {

/// Leaves a wait that took too long; the awaited task itself runs on.
struct TimedOut : std::runtime_error {
    TimedOut() : runtime_error("timed out") {}
};

/// A wait that ends inside the call that opens it.
class Gate {
 public:
    bool IsOpen() const { return open; }
    void Open() {
        if (std::exchange(open, true)) return;
        if (waiter) waiter.resume();
    }
    bool await_ready() const { return open; }
    void await_suspend(std::coroutine_handle<> coroutine) { waiter = coroutine; }
    void await_resume() const {}

 private:
    bool open = false;
    std::coroutine_handle<> waiter;
};

/// For whoever only waits for the end.
template <class T>
Task<> WithoutResult(Task<T> task) {
    co_await task;
}

/// Waits for all of them; ends at once with the first that fails.
Task<> All(std::vector<Task<>> tasks);

/// Waits for the first to end and gives its place in the list; the others run on.
Task<int> FirstOf(std::vector<Task<>> tasks);

/// Stops waiting at the cancellation, or raises TimedOut after so many unscaled seconds; the task runs on.
Task<> StopWaiting(Task<> task, CancelToken token);
Task<> Within(double seconds, Task<> task, CancelToken token = {});

/// The same for a task with a result.
template <class T>
Task<T> StopWaiting(Task<T> task, CancelToken token) {
    co_await StopWaiting(WithoutResult(task), token);
    co_return co_await task;
}
template <class T>
Task<T> Within(double seconds, Task<T> task, CancelToken token = {}) {
    co_await Within(seconds, WithoutResult(task), token);
    co_return co_await task;
}

/// Waits for a condition, but not for longer than that; whether it holds then. As with Until, it is first asked at the
/// next task step.
template <class Condition>
Task<bool> HoldsWithin(double seconds, Condition condition, double (*clock)() = &Clock::Time) {
    const double latest = clock() + seconds;
    co_await Until([&] { return condition() || clock() >= latest; });
    co_return condition();
}

}  // namespace engine
