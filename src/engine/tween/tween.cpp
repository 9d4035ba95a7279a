/*
 * Moves values over time, one step a frame. A handle shares its state with the runner, which adds
 * the frame's time and lets the state follow: the time becomes a place in a loop, and that becomes
 * an eased part for `apply` or a point in a sequence. A sequence drives the states inside it, so
 * the runner passes over those and drops them. Callbacks run in the midst of all this and may
 * make, kill or complete tweens, which the loops here allow for. A tween should join its sequence
 * before its first step, or it begins on its own.
 */
#include "engine/tween/tween.h"

#include <algorithm>
#include <limits>
#include <list>

#include "engine/base/clock.h"
#include "engine/base/process_state.h"
#include "engine/base/unhandled_error.h"
#include "engine/scene/frame.h"
#include "engine/task/combine.h"

namespace engine {

struct Tween::State {
    struct Part {
        double at;
        std::shared_ptr<State> inner;  // or a callback
        std::function<void()> callback;
    };

    Ref<Component> target;
    // Tells a tween made without a target, which runs on, from one whose target is gone, which
    // must end.
    bool hasTarget = false;
    std::string name;
    float length = 0, delay = 0;
    std::function<void(float)> apply;  // none: a sequence
    std::list<Part> parts;             // its callbacks may add to it
    float lastAppended = 0;

    Ease ease = Ease::OutQuad;
    float overshoot = 1.70158f;
    int loops = 1;
    LoopKind loopKind = LoopKind::Restart;
    bool isUnscaled = false, isPaused = false, isInside = false;
    std::function<void()> onStart, onUpdate, onStep, onComplete, onEnded;

    int64_t madeIn = Clock::Frame();
    double time = 0;               // since it was made, delay included
    double reached = 0;            // how far it was shown, without the delay
    double shown = 0, called = 0;  // a sequence's place in its loop, and how far its callbacks have run there
    int64_t outerLoop = 0;         // of an incremental sequence around it
    // Rewind sets `isFresh` again but leaves `hasStarted`, so `onStart` runs once however often an
    // outer sequence loops. `isThrough` keeps `onComplete` to once a round inside a sequence.
    bool isFresh = true, hasStarted = false, isFollowing = false, isThrough = false, isOver = false;
    std::vector<std::coroutine_handle<>> waiters;

    /// With all loops and the delay.
    double Total() const {
        // The delay counts once, not for each loop: delay 0.5, length 2 and 3 loops give 6.5.
        return loops < 0 ? std::numeric_limits<double>::infinity() : delay + double(length) * std::max(loops, 1);
    }
    bool HasLostTarget() const { return hasTarget && !target; }
    bool IsRunning() const { return !isOver && !HasLostTarget(); }

    template <class Action>
    void Run(const Action& action) const {
        // The text is built only if Guard asks for it. The action may have destroyed the target by
        // then, so it is checked there.
        Guard([this] { return target ? "tween of " + target->Place() : "tween " + name; }, action);
    }
    void Notify(const std::function<void()>& listener) const {
        if (listener) Run(listener);
    }

    /// Shows what its time says, and ends it there when that is all. Callbacks may move the time on.
    void Follow() {
        // A callback that calls Complete comes back here while Seek is under way. That call just
        // leaves the new time behind, and the loop below goes on to it once Seek has returned.
        if (std::exchange(isFollowing, true)) return;
        const auto place = [this] { return std::min(time, Total()) - delay; };
        Seek(place());
        while (IsRunning() && place() > reached) Seek(place());
        isFollowing = false;
        if (time >= Total()) End(true);
    }

    // The end of the last loop still belongs to it: with length 1 and 3 loops, place 3 gives loop
    // 2, so the final value stays. An earlier border belongs to the next loop: place 1 gives loop
    // 1.
    int64_t LoopAt(double place) const {
        const int64_t last = loops < 0 ? std::numeric_limits<int64_t>::max() : std::max(loops, 1) - 1;
        if (length <= 0) return loops < 0 ? 0 : last;
        return static_cast<int64_t>(std::min(place / length, double(last)));
    }

    /// Goes to a time since its beginning, running what lies on the way.
    void Seek(double to) {
        constexpr int64_t mostLoops = 1000;  // of a very short one, after a long pause
        if (!IsRunning()) return;
        const bool begins = std::exchange(isFresh, false);
        if (!std::exchange(hasStarted, true)) Notify(onStart);
        // A fresh one comes from -1, so that loop 0 counts as new too and a sequence rewinds its
        // parts for it.
        const int64_t before = begins ? -1 : LoopAt(reached), last = LoopAt(to);
        // When an outer sequence swings back, `before` can lie above `last`; then just the loop it
        // lands in is shown.
        const int64_t first = std::clamp(before, std::max<int64_t>(last - mostLoops, 0), last);
        reached = to;
        // With length 1, going from 0.9 to 2.3 shows loop 0 at 1, loop 1 at 1 and loop 2 at 0.3,
        // with `onStep` after the first two.
        for (int64_t loop = first; loop <= last && IsRunning(); ++loop) {
            const double place = loop == last ? std::min(to - double(loop) * length, double(length)) : length;
            if (apply)
                ShowValue(loop, place);
            else
                ShowParts(loop, place, loop > before);
            if (loop < last) Notify(onStep);
        }
        if (!isOver) Notify(onUpdate);
    }

    float Eased(double place) const {
        return EaseAt(ease, length > 0 ? static_cast<float>(place / length) : 1, overshoot);
    }
    bool GoesBack(int64_t loop) const { return loopKind == LoopKind::Yoyo && loop % 2 == 1; }

    void ShowValue(int64_t loop, double place) {
        // Each incremental loop adds a whole way: an eased part of 0.5 in loop 2 is applied as
        // 2.5.
        const int64_t shift = outerLoop + (loopKind == LoopKind::Incremental ? loop : 0);
        Run([&] { apply(Eased(GoesBack(loop) ? length - place : place) + float(shift)); });
    }

    /// A sequence's own ease bends the time of all that is in it, and may swing back and forth. Whatever begins or ends
    /// on the way is shown in its turn, however big the step.
    void ShowParts(int64_t loop, double place, bool isNewLoop) {
        const bool isWayBack = GoesBack(loop);
        const double to = double(Eased(isWayBack ? length - place : place)) * length;
        if (isNewLoop) {
            // Just outside the loop, so that what lies exactly at 0 or at the length is still on
            // the way.
            shown = called = isWayBack ? length + 1.0 : -1.0;
            for (const auto& part : parts)
                if (part.inner && !isWayBack) part.inner->Rewind(loopKind == LoopKind::Incremental ? loop : 0);
        }
        // The direction of this step, not of the loop: an ease that swings back moves down within
        // a forward loop too.
        const bool isDown = to < shown;
        for (bool isThere = false; !isThere && !isOver;) {
            const double stop = NextStop(to);
            for (const auto& part : parts) {
                if (part.callback) {
                    // Measured against `called`, which moves one way within a loop. If the ease
                    // reaches 1.2, falls to 0.9 and rises again, a callback at 1 runs once.
                    const bool isDue = isWayBack ? part.at >= stop && part.at < called  //
                                                 : part.at <= stop && part.at > called;
                    if (isDue) Run(part.callback);
                } else if (part.at <= (isDown ? shown : stop)) {
                    // On the way down, a part that had begun must be put back to its start even
                    // when the stop lies before it: at 2 with stop 1, the clamp makes -1 a 0.
                    part.inner->SeekInside(std::clamp(stop - part.at, 0.0, part.inner->Total()));
                }
                if (isOver) return;
            }
            called = isWayBack ? std::min(called, stop) : std::max(called, stop);
            shown = stop;
            isThere = stop == to;
        }
    }
    /// The nearest begin or end of a part on the way from what is shown.
    double NextStop(double to) const {
        // With parts from 0 to 1 and 1 to 3, going from 0.5 to 2 stops at 1 first. The first part
        // is then at its end before the second begins, which TweenTo needs, as it reads its start
        // value when first applied.
        double stop = to;
        const auto offer = [&](double at) {
            if (to < shown ? at < shown && at > stop : at > shown && at < stop) stop = at;
        };
        for (const auto& part : parts) {
            offer(part.at);
            if (part.inner) offer(part.at + part.inner->Total());
        }
        return stop;
    }

    void SeekInside(double to) {
        // Untouched while in its delay, but once begun, going back into the delay shows its
        // beginning.
        if (!IsRunning() || (isFresh && to < delay)) return;
        const double place = std::max(to - delay, 0.0);
        if (isFresh || place != reached) Seek(place);
        // It is complete but not over, since the sequence may loop or swing back; End comes with
        // that of the sequence.
        if (to >= Total() && !std::exchange(isThrough, true)) Notify(onComplete);
    }
    /// For another loop of the sequence around it.
    void Rewind(int64_t loopAround) {
        isThrough = false;
        isFresh = true;
        outerLoop = loopAround;
    }

    void End(bool isComplete) {
        // Set before any callback, so one that kills the tween again returns here and `onEnded`
        // runs once.
        if (std::exchange(isOver, true)) return;
        if (isComplete) Notify(onComplete);
        for (const auto& part : parts)
            if (part.inner) part.inner->End(false);
        Notify(onEnded);
        for (const auto waiter : std::exchange(waiters, {})) waiter.resume();
    }
};

/// Steps all that runs.
class TweenRunner {
 public:
    using StatePtr = std::shared_ptr<Tween::State>;
    std::vector<StatePtr> running;

    void Step() {
        // By index and with the count taken beforehand: new tweens may move the vector's storage,
        // and they wait for the next step.
        for (size_t i = 0, count = running.size(); i < count; ++i) {
            const StatePtr tween = running[i];  // callbacks make new ones
            if (tween->isOver || tween->isInside) continue;
            // Comes before the check for a pause, so a paused tween ends with its target as well.
            if (tween->HasLostTarget()) {
                tween->End(false);
                continue;
            }
            if (tween->isPaused) continue;
            // In the frame of its making a tween gets no time, so without a delay it is shown at
            // its very beginning.
            if (tween->madeIn < Clock::Frame())
                tween->time += tween->isUnscaled ? Clock::UnscaledDelta() : Clock::Delta();
            if (tween->time >= tween->delay) tween->Follow();
        }
        std::erase_if(running, [](const StatePtr& tween) { return tween->isOver || tween->isInside; });
    }

    /// Ends every tween that is meant, those inside sequences after their sequence.
    template <class IsMeant>
    void Kill(const IsMeant& isMeant) const {
        for (size_t i = 0, count = running.size(); i < count; ++i) Kill(StatePtr(running[i]), isMeant);
    }

 private:
    template <class IsMeant>
    static void Kill(const StatePtr& tween, const IsMeant& isMeant) {
        // Looks into the parts even if the sequence itself is not meant.
        if (isMeant(*tween)) tween->End(false);
        for (const auto& part : tween->parts)
            if (part.inner) Kill(part.inner, isMeant);
    }
};

namespace {

ProcessState<TweenRunner> runner;

void StepTweens() {
    runner->Step();
}
const Frame::Step tweens{Frame::Place::Tweens, &StepTweens};

}  // namespace

Tween Tween::Make(Component* target, float seconds, std::function<void(float)> apply) {
    Tween made(std::make_shared<State>());
    made.state->target = target;
    made.state->hasTarget = target != nullptr;
    made.state->length = std::max(seconds, 0.0f);
    made.state->apply = std::move(apply);
    // From here on the runner holds it, so it runs even if no handle is kept.
    runner->running.push_back(made.state);
    return made;
}

Tween Tween::Sequence(Component* target) {
    Tween made = Make(target, 0, nullptr);
    // Any other ease would bend the times at which the parts were placed.
    made.state->ease = Ease::Linear;
    return made;
}

Tween& Tween::SetEase(Ease ease, float overshoot) {
    state->ease = ease;
    state->overshoot = overshoot;
    return *this;
}
Tween& Tween::SetDelay(float seconds) {
    state->delay = seconds;
    return *this;
}
Tween& Tween::SetLoops(int count, LoopKind kind) {
    state->loops = count;
    state->loopKind = kind;
    return *this;
}
Tween& Tween::SetUnscaled(bool unscaled) {
    state->isUnscaled = unscaled;
    return *this;
}
Tween& Tween::SetName(std::string name) {
    state->name = std::move(name);
    return *this;
}
Tween& Tween::OnStart(std::function<void()> action) {
    state->onStart = std::move(action);
    return *this;
}
Tween& Tween::OnUpdate(std::function<void()> action) {
    state->onUpdate = std::move(action);
    return *this;
}
Tween& Tween::OnStep(std::function<void()> action) {
    state->onStep = std::move(action);
    return *this;
}
Tween& Tween::OnComplete(std::function<void()> action) {
    state->onComplete = std::move(action);
    return *this;
}
Tween& Tween::OnEnded(std::function<void()> action) {
    state->onEnded = std::move(action);
    return *this;
}

Tween& Tween::Insert(float at, Tween inner) {
    inner.state->isInside = true;
    const auto total = inner.state->Total();
    // Taken as the inner tween is now, so its delay, loops and parts must be set before. At 1 with
    // a total of 4.5, the sequence reaches to 5.5; an endless one counts with a single loop.
    state->length = std::max(state->length, at + (std::isinf(total) ? inner.state->length : float(total)));
    // Behind those of the same time, so that they run in the order they were added.
    const auto after = std::ranges::upper_bound(state->parts, at, {}, &State::Part::at);
    state->parts.insert(after, {at, inner.state, nullptr});
    return *this;
}
Tween& Tween::Append(Tween next) {
    // Noted before Insert makes the sequence longer. After appending 1 and 2 seconds, Join begins
    // at 1.
    state->lastAppended = state->length;
    return Insert(state->length, std::move(next));
}
Tween& Tween::Join(Tween beside) {
    return Insert(state->lastAppended, std::move(beside));
}
Tween& Tween::AppendInterval(float seconds) {
    // A Join after this begins together with the interval.
    state->lastAppended = state->length;
    state->length += seconds;
    return *this;
}
Tween& Tween::InsertCallback(float at, std::function<void()> action) {
    state->length = std::max(state->length, at);
    const auto after = std::ranges::upper_bound(state->parts, at, {}, &State::Part::at);
    state->parts.insert(after, {at, nullptr, std::move(action)});
    return *this;
}
Tween& Tween::AppendCallback(std::function<void()> action) {
    return InsertCallback(state->length, std::move(action));
}
float Tween::Length() const {
    return state ? state->length : 0;
}

bool Tween::IsRunning() const {
    return state && state->IsRunning();
}
void Tween::Pause() {
    if (state) state->isPaused = true;
}
void Tween::Play() {
    if (state) state->isPaused = false;
}
void Tween::Kill() {
    // The copy keeps the state alive if a callback drops or replaces this handle.
    if (const auto kept = state) kept->End(false);
}
void Tween::Complete() {
    if (!IsRunning()) return;
    const auto kept = state;
    // An endless one has no end to jump to, so it completes where it is.
    if (kept->loops < 0) return kept->End(true);
    kept->time = kept->Total();
    kept->Follow();
}

void Tween::Awaiter::await_suspend(std::coroutine_handle<> waiter) const {
    awaited.state->waiters.push_back(waiter);
}
Task<> Tween::Ended(CancelToken owner) const {
    // The tween is passed as a parameter, which the coroutine keeps; a capture would be gone with
    // the lambda.
    return StopWaiting([](Tween tween) -> Task<> { co_await tween; }(*this), std::move(owner));
}

void Tween::KillTarget(const Component& target) {
    runner->Kill([&](const State& tween) { return tween.hasTarget && tween.target.Get() == &target; });
}
void Tween::KillNamed(std::string_view name) {
    runner->Kill([&](const State& tween) { return tween.name == name; });
}

int Tween::RunningCount() {
    // Ended ones stay in the list until the next step, so its size would be too much.
    return static_cast<int>(std::ranges::count_if(runner->running, [](const auto& tween) { return !tween->isOver; }));
}

}  // namespace engine
