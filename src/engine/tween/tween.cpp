#include "engine/tween/tween.h"

#include <algorithm>
#include <limits>

#include "engine/base/clock.h"
#include "engine/base/process_state.h"
#include "engine/base/unhandled_error.h"
#include "engine/scene/frame.h"
#include "engine/task/combine.h"

namespace engine {

struct Tween::State {
    struct Part {
        float at;
        std::shared_ptr<State> inner;  // or a callback
        std::function<void()> callback;
    };

    Ref<Component> target;
    bool hasTarget = false;
    std::string name;
    float length = 0, delay = 0;
    std::function<void(float)> apply;  // none: a sequence
    std::vector<Part> parts;
    float lastAppended = 0;

    Ease ease = Ease::OutQuad;
    float overshoot = 1.70158f;
    int loops = 1;
    LoopKind loopKind = LoopKind::Restart;
    bool isUnscaled = false, isPaused = false, isInside = false;
    std::function<void()> onStart, onUpdate, onStep, onComplete, onEnded;

    int64_t madeIn = Clock::Frame();
    double time = 0;     // since it was made, delay included
    double reached = 0;  // how far it was shown, without the delay
    bool isFresh = true, hasStarted = false, isThrough = false, isOver = false;
    Gate ended;

    bool IsSequence() const { return !apply; }
    /// With all loops and the delay.
    double Total() const {
        return loops < 0 ? std::numeric_limits<double>::infinity() : delay + double(length) * std::max(loops, 1);
    }
    static void Run(const std::function<void()>& action) {
        if (action) Guard([] { return "tween"; }, action);
    }

    /// Goes to a time since its beginning, running what lies on the way.
    void Seek(double to) {
        if (isOver) return;
        const bool begins = std::exchange(isFresh, false);
        if (!std::exchange(hasStarted, true)) Run(onStart);
        const int last = loops < 0 ? std::numeric_limits<int>::max() : std::max(loops, 1) - 1;
        const auto loopAt = [&](double place) {
            return length <= 0 ? last : static_cast<int>(std::min(std::floor(place / length), double(last)));
        };
        const int first = begins ? 0 : loopAt(reached), final = loopAt(to);
        for (int loop = length > 0 ? first : final; loop <= final && !isOver; ++loop) {
            const double start = double(loop) * length;
            const double before = loop == first && !begins ? reached - start : -1;
            const double now = loop == final ? std::min(to - start, double(length)) : length;
            if (apply)
                ShowValue(loop, now);
            else
                ShowParts(loop, before, now);
            if (loop < final) Run(onStep);
        }
        reached = to;
        Run(onUpdate);
    }

    float Eased(double place) const {
        return EaseAt(ease, length > 0 ? static_cast<float>(place / length) : 1, overshoot);
    }
    bool GoesBack(int loop) const { return loopKind == LoopKind::Yoyo && loop % 2 == 1; }

    void ShowValue(int loop, double now) {
        const float part = GoesBack(loop) ? Eased(length - now) : Eased(now);
        const float shift = loopKind == LoopKind::Incremental ? float(loop) : 0;
        Guard([] { return "tween"; }, [&] { apply(part + shift); });
    }

    /// A sequence's own ease bends the time of all that is in it. Whatever begins or ends on the way is shown in its
    /// turn, however big the step.
    void ShowParts(int loop, double before, double now) {
        const bool isBack = GoesBack(loop);
        const auto place = [&](double at) { return double(isBack ? Eased(length - at) : Eased(at)) * length; };
        const double to = place(now);
        const double from = before >= 0 ? place(before) : isBack ? length + 1.0 : -1.0;
        if (before < 0)
            for (const auto& part : parts)
                if (part.inner) part.inner->Rewind();

        std::vector<double> stops{to};
        const auto stopAt = [&](double at) {
            if (isBack ? at > to && at < from : at < to && at > from) stops.push_back(at);
        };
        for (const auto& part : parts) {
            stopAt(part.at);
            if (part.inner) stopAt(part.at + part.inner->Total());
        }
        std::ranges::sort(stops);
        if (isBack) std::ranges::reverse(stops);
        double reachedStop = from;
        for (const double stop : stops) {
            for (const auto& part : std::vector(parts)) {  // callbacks may add to it
                const bool isCrossed =
                    isBack ? part.at >= stop && part.at < reachedStop : part.at <= stop && part.at > reachedStop;
                if (part.callback && isCrossed) Run(part.callback);
                if (part.inner && (isBack ? reachedStop >= part.at : stop >= part.at))
                    part.inner->SeekInside(std::clamp(stop - part.at, 0.0, part.inner->Total()));
            }
            reachedStop = stop;
        }
    }

    void SeekInside(double to) {
        if (isOver || (hasTarget && !target)) return;
        if (to < delay && isFresh) return;
        const double place = std::max(to - delay, 0.0);
        if (isFresh || place != reached) {
            if (place < reached) reached = place;  // backwards only the place counts
            Seek(place);
        }
        if (to >= Total() && !std::exchange(isThrough, true)) Run(onComplete);
    }
    /// For another loop of the sequence around it.
    void Rewind() {
        isThrough = false;
        isFresh = true;
        for (const auto& part : parts)
            if (part.inner) part.inner->Rewind();
    }

    void End(bool isComplete) {
        if (std::exchange(isOver, true)) return;
        if (isComplete) Run(onComplete);
        EndParts();
        Run(onEnded);
        ended.Open();
    }
    void EndParts() {
        for (const auto& one : parts)
            if (one.inner) one.inner->End(false);
    }
    bool Mentions(const Component& component) const { return hasTarget && target.Get() == &component; }
};

/// Steps all that runs.
class TweenRunner {
 public:
    using StatePtr = std::shared_ptr<Tween::State>;
    std::vector<StatePtr> running;

    void Step() {
        const size_t count = running.size();
        for (size_t i = 0; i < count; ++i) {
            const auto tween = running[i];
            if (tween->isOver || tween->isInside || tween->isPaused) continue;
            if (tween->hasTarget && !tween->target) {
                tween->End(false);
                continue;
            }
            if (tween->madeIn < Clock::Frame())
                tween->time += tween->isUnscaled ? Clock::UnscaledDelta() : Clock::Delta();
            if (tween->time < tween->delay) continue;
            tween->Seek(std::min(tween->time, tween->Total()) - tween->delay);
            if (tween->time >= tween->Total()) tween->End(true);
        }
        std::erase_if(running, [](const StatePtr& tween) { return tween->isOver || tween->isInside; });
    }
    /// Calls `visit` with every tween, those inside sequences after their sequence.
    template <class Visit>
    void ForEach(Visit visit) const {
        for (const auto& tween : std::vector(running)) Walk(tween, visit);
    }

 private:
    template <class Visit>
    static void Walk(const StatePtr& tween, Visit& visit) {
        visit(*tween);
        for (const auto& part : tween->parts)
            if (part.inner) Walk(part.inner, visit);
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
    runner->running.push_back(made.state);
    return made;
}

Tween Tween::Sequence(Component* target) {
    Tween made = Make(target, 0, nullptr);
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
    state->length = std::max(state->length, at + (std::isinf(total) ? inner.state->length : float(total)));
    const auto after = std::ranges::upper_bound(state->parts, at, {}, &State::Part::at);
    state->parts.insert(after, {at, inner.state, nullptr});
    return *this;
}
Tween& Tween::Append(Tween next) {
    state->lastAppended = state->length;
    return Insert(state->length, std::move(next));
}
Tween& Tween::Join(Tween beside) {
    return Insert(state->lastAppended, std::move(beside));
}
Tween& Tween::AppendInterval(float seconds) {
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
    return state && !state->isOver;
}
void Tween::Pause() {
    if (state) state->isPaused = true;
}
void Tween::Play() {
    if (state) state->isPaused = false;
}
void Tween::Kill() {
    if (state) state->End(false);
}
void Tween::Complete() {
    if (!IsRunning()) return;
    const auto kept = state;
    if (!std::isinf(kept->Total())) kept->Seek(kept->Total() - kept->delay);
    kept->End(true);
}

Task<> Tween::Wait(Tween tween) {
    if (tween.IsRunning()) co_await tween.state->ended;
}

void Tween::KillTarget(const Component& target) {
    runner->ForEach([&](State& tween) {
        if (tween.Mentions(target)) tween.End(false);
    });
}

void Tween::KillNamed(std::string_view name) {
    runner->ForEach([&](State& tween) {
        if (tween.name == name) tween.End(false);
    });
}

int Tween::RunningCount() {
    return static_cast<int>(std::ranges::count_if(runner->running, [](const auto& tween) { return !tween->isOver; }));
}

}  // namespace engine
