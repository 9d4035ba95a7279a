/*
 * Waits on several tasks, or on one with a way out, through a single pattern: a detached Watch
 * follows each task, and the waiter sleeps at a gate in state they share. `left` is the number of
 * ends that open it.
 */
#include "engine/task/combine.h"

namespace engine {
namespace {

struct Shared {
    Gate gate;
    size_t left = 0;
    int first = -1;
    std::exception_ptr error;
};

/// Tells the shared state when the task ends; the last one that is waited for opens the gate.
Task<> Watch(Task<> task, int place, std::shared_ptr<Shared> shared) {
    try {
        co_await task;
    } catch (...) {
        if (shared->gate.IsOpen()) throw;  // nobody listens any more: reported as an error that nobody awaited
        shared->error = std::current_exception();
        // Makes the countdown below reach 0 at once: with 3 left, a failure still opens the gate.
        shared->left = 1;
    }
    if (shared->gate.IsOpen()) co_return;
    if (shared->first < 0) shared->first = place;
    if (--shared->left == 0) shared->gate.Open();
}

Task<int> WaitFor(std::vector<Task<>> tasks, size_t count) {
    const auto shared = std::make_shared<Shared>();
    shared->left = count;
    for (size_t i = 0; i < tasks.size(); ++i) Watch(std::move(tasks[i]), static_cast<int>(i), shared).Forget();
    // With no tasks nobody would open the gate; the result is then -1.
    if (!tasks.empty()) co_await shared->gate;
    if (shared->error) std::rethrow_exception(shared->error);
    co_return shared->first;
}

}  // namespace

Task<> All(std::vector<Task<>> tasks) {
    const size_t count = tasks.size();
    co_await WaitFor(std::move(tasks), count);
}

Task<int> FirstOf(std::vector<Task<>> tasks) {
    return WaitFor(std::move(tasks), 1);
}

Task<> StopWaiting(Task<> task, CancelToken token) {
    token.ThrowIfCancelled();
    const auto shared = std::make_shared<Shared>();
    shared->left = 1;
    const int number = token.OnCancel([shared] { shared->gate.Open(); });
    Watch(std::move(task), 0, shared).Forget();
    co_await shared->gate;
    // The token may live on, and its action would keep the shared state alive.
    token.Forget(number);
    if (shared->error) std::rethrow_exception(shared->error);
    token.ThrowIfCancelled();
}

Task<> Within(double seconds, Task<> task, CancelToken token) {
    const CancelSource clock({token});
    clock.CancelAfter(seconds);
    bool late = false;
    try {
        // Passes a copy of the task, so that IsDone can still be asked below.
        co_await StopWaiting(task, clock.Token());
    } catch (const OperationCancelled&) {
        // The task's own cancellation or the caller's passes through; what remains is the clock.
        if (task.IsDone() || token.IsCancelled()) throw;
        late = true;
    }
    // Ends the timer's wait when the task was quicker.
    clock.Cancel();
    if (late) throw TimedOut();
}

}  // namespace engine
