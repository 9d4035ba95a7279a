/*
 * Runs callbacks later from per-frame updates: one component keeps a queue of timed actions, the
 * other counts down and fires a bound event.
 */
#include "spare/tools/delayed_calls.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(UpdateInvoke)
REGISTER(DelayHelper)

void UpdateInvoke::Created() {
    if (!invoker) invoker = this;
}

void UpdateInvoke::Invoke(std::function<void()> action, float delayedTime) {
    queuedActions.push_back({Clock::Time() + double(delayedTime), std::move(action)});
    interrupted = true;
}

void UpdateInvoke::Update() {
    if (std::exchange(interrupted, false)) return;
    std::list<TimedInvoke> due;
    for (auto i = queuedActions.begin(); i != queuedActions.end();) {
        const auto next = std::next(i);
        // Due actions leave the queue before they run, so one that calls Invoke does not disturb
        // this walk.
        if (Clock::Time() > i->timestamp) due.splice(due.end(), queuedActions, i);
        i = next;
    }
    for (const auto& one : due) GuardListener(this, one.action);
}

void DelayHelper::Update() {
    if (loops < 1) return;
    delaySecs -= Clock::Delta();
    if (delaySecs > 0) return;
    if (isSingle) Log::Info("[單次事件]");
    // With the defaults of 0.5, 2 and 4, the event fires after about 0.5, 2.5, 4.5 and 6.5
    // seconds.
    delaySecs = loopIntervalSecs;
    if (--loops == 0) SwitchOn(false);
    eventList();
}

void DelayHelper::Test01() {
    Log::Info("[--------- test01 ------- ]");
}

}  // namespace client
