#include "engine/task/waits.h"

#include <array>
#include <vector>

#include "engine/base/process_state.h"

namespace engine {

/// The waits of each step, in order of arrival. A taken place stays empty until the step is through, so that waits may
/// begin and end while others resume.
struct WaitQueues {
    struct Queue {
        std::vector<FrameWait*> waits;
        int running = 0;
    };
    std::array<Queue, 3> steps;

    Queue& operator[](WaitStep step) { return steps[static_cast<size_t>(step)]; }

    // What still waits when the state is rebuilt is cancelled, or nothing would ever free it.
    ~WaitQueues() {
        for (auto& queue : steps)
            for (auto* wait : queue.waits) {
                if (!wait) continue;
                wait->error = std::make_exception_ptr(OperationCancelled());
                wait->waiter.resume();
            }
    }

    template <class Over>
    static void Resume(Queue& queue, size_t count, Over over) {
        ++queue.running;
        for (size_t i = 0; i < count; ++i) {
            auto* wait = std::exchange(queue.waits[i], nullptr);  // out of reach for whatever the question sets off
            if (!wait) continue;
            if (over(*wait) || wait->token.IsCancelled())
                wait->waiter.resume();
            else
                queue.waits[i] = wait;
        }
        if (--queue.running == 0) std::erase(queue.waits, nullptr);
    }

    static bool Ask(FrameWait& wait) { return wait.AskIfOver(); }
};

namespace {

ProcessState<WaitQueues> queues;

}  // namespace

void FrameWait::await_suspend(std::coroutine_handle<> coroutine) {
    waiter = coroutine;
    (*queues)[step].waits.push_back(this);
}

void FrameWait::await_resume() const {
    if (error) std::rethrow_exception(error);
    token.ThrowIfCancelled();
}

bool FrameWait::AskIfOver() {
    try {
        return IsOver();
    } catch (...) {
        error = std::current_exception();
        return true;
    }
}

void FrameWait::Run(WaitStep step) {
    auto& queue = (*queues)[step];
    WaitQueues::Resume(queue, queue.waits.size(), &WaitQueues::Ask);
}

void FrameWait::EndCancelled() {
    for (auto& queue : queues->steps)
        WaitQueues::Resume(queue, queue.waits.size(), [](const FrameWait&) { return false; });
}

}  // namespace engine
