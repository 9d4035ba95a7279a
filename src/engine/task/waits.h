#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <utility>

#include "engine/base/clock.h"
#include "engine/task/cancellation.h"
#include "engine/task/task.h"

namespace engine {

/// The places of a frame at which waiting coroutines go on.
enum class WaitStep { Fixed, Tasks, EndOfFrame };

/// A wait that is asked once per frame, at its step and in order of arrival, whether it is over. All waits come in two
/// forms: without a token they always resume; with one, mostly `this`, the coroutine ends quietly when it is cancelled.
class FrameWait {
 public:
    FrameWait(const FrameWait&) = delete;

    bool await_ready() const { return token.IsCancelled(); }
    void await_suspend(std::coroutine_handle<> coroutine);
    void await_resume() const;

    /// Binds a wait that has no token yet.
    void BindTo(const CancelToken& owner) {
        if (!token) token = owner;
    }

    /// For the frame loop: resumes what is over.
    static void Run(WaitStep step);
    /// Resumes at once every wait whose token is cancelled.
    static void EndCancelled();

 protected:
    FrameWait(WaitStep at, CancelToken boundTo) : token(std::move(boundTo)), step(at) {}
    ~FrameWait() = default;
    virtual bool IsOver() = 0;

    const int64_t startFrame = Clock::Frame();

 private:
    friend struct WaitQueues;
    bool AskIfOver();

    CancelToken token;
    WaitStep step;
    std::coroutine_handle<> waiter;
    std::exception_ptr error;
};

class NextFrameWait final : public FrameWait {
 public:
    explicit NextFrameWait(CancelToken token) : FrameWait(WaitStep::Tasks, std::move(token)) {}

 private:
    bool IsOver() override { return Clock::Frame() > startFrame; }
};

/// Over at the next run of its step.
class StepWait final : public FrameWait {
 public:
    StepWait(WaitStep step, CancelToken token) : FrameWait(step, std::move(token)) {}

 private:
    bool IsOver() override { return true; }
};

class DelayWait final : public FrameWait {
 public:
    using Now = double (*)();
    DelayWait(Now clock, double seconds, CancelToken token)
        : FrameWait(WaitStep::Tasks, std::move(token)), now(clock), end(clock() + seconds) {}

 private:
    bool IsOver() override { return Clock::Frame() > startFrame && now() >= end; }

    Now now;
    double end;
};

template <class Condition>
class ConditionWait final : public FrameWait {
 public:
    ConditionWait(Condition asked, CancelToken token)
        : FrameWait(WaitStep::Tasks, std::move(token)), condition(std::move(asked)) {}

 private:
    bool IsOver() override { return static_cast<bool>(condition()); }

    Condition condition;
};

/// The task step of the next frame.
[[nodiscard]] inline NextFrameWait NextFrame(CancelToken token = {}) {
    return NextFrameWait(std::move(token));
}
/// After the late updates and the layout, before the picture is drawn.
[[nodiscard]] inline StepWait EndOfFrame(CancelToken token = {}) {
    return {WaitStep::EndOfFrame, std::move(token)};
}
[[nodiscard]] inline StepWait NextFixedStep(CancelToken token = {}) {
    return {WaitStep::Fixed, std::move(token)};
}
/// Seconds of play; never over within the frame in which it began.
[[nodiscard]] inline DelayWait Delay(double seconds, CancelToken token = {}) {
    return {&Clock::Time, seconds, std::move(token)};
}
/// Seconds that pass at any time scale.
[[nodiscard]] inline DelayWait UnscaledDelay(double seconds, CancelToken token = {}) {
    return {&Clock::UnscaledTime, seconds, std::move(token)};
}
/// Until the condition holds. It is first asked at the next task step, never inside this call.
template <class Condition>
[[nodiscard]] ConditionWait<Condition> Until(Condition condition, CancelToken token = {}) {
    return {std::move(condition), std::move(token)};
}
/// Until the component or object is destroyed.
template <class T>
[[nodiscard]] auto UntilDestroyed(Ref<T> object, CancelToken token = {}) {
    return Until([object] { return !object; }, std::move(token));
}

}  // namespace engine
