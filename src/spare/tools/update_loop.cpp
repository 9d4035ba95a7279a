/*
 * Runs a cancellable loop that waits, then calls onFixedUpdate and onUpdate. The subclasses supply
 * the clock and the kind of wait.
 */
#include "spare/tools/update_loop.h"

#include <algorithm>

#include "core/timer.h"

namespace client {

void UpdateLoop::StartUpdate() {
    // Without this a second start would leave two loops calling back.
    StopUpdate();
    running.emplace();
    Run(running->Token()).Forget();
}

void UpdateLoop::StopUpdate() {
    if (const auto source = std::exchange(running, std::nullopt)) source->Cancel();
}

void UpdateLoop::SetTimeScale(float scale) {
    timeScale = std::clamp(scale, 0.0f, MAX_TIMESCALE);
}

Task<> UpdateLoop::Run(CancelToken token) {
    double now = 0, last = 0;
    while (true) {
        while (Speed() <= 0) co_await NextFrame(token);
        // The loop above lets no speed of 0 reach this division. Speed 1 gives 1/60 second, speed
        // 2 gives 1/120.
        const float fixedDeltaTime = 1 / (Speed() * FIXED_FRAME);
        co_await Wait(fixedDeltaTime, token);
        if (onFixedUpdate) onFixedUpdate(fixedDeltaTime);
        // Taken before now is read anew: readings of 0.5 and 0.52 make onUpdate get 0, 0.5, then
        // 0.02.
        const double deltaTime = now - last;
        last = now;
        now = SecondsSinceStart();
        if (onUpdate) onUpdate(float(deltaTime));
    }
}

void DTUpdate::StartUpdate() {
    if (!startTime) startTime = Clock::RealTime();
    UpdateLoop::StartUpdate();
}

float DTUpdate::Speed() const {
    return Clock::Scale() * TimeScale();
}

double DTUpdate::SecondsSinceStart() const {
    return Clock::RealTime() - *startTime;
}

void RTUpdate::StartUpdate() {
    if (RealTime::IsInitStartupTime()) UpdateLoop::StartUpdate();
}

double RTUpdate::SecondsSinceStart() const {
    return RealTime::Elapsed();
}

}  // namespace client
