/*
 * Keeps a pausable running time and derives countdown, tick and mark from it. Each question reads
 * Now() from the derived timer, and GetTime subtracts the start and the pauses from it. Countdown
 * and tick store due times on that running time, so they stand still during a pause.
 */
#include "core/timer.h"

#include <algorithm>
#include <optional>

#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/task/waits.h"

namespace client {
namespace {

ProcessState<std::optional<double>> startupTime;

template <class Wait>
Task<> Repeat(Wait (*wait)(double, CancelToken), std::function<void()> callback, int milliseconds,
              CancelSource source) {
    // The loop has no exit of its own; ending it is left to the token in each wait. The first
    // callback comes after one full wait.
    while (true) {
        co_await wait(milliseconds / 1000.0, source.Token());
        callback();
    }
}

}  // namespace

void Timer::Reset() {
    Stop();
    speed = 1;
}

void Timer::Play() {
    // Adds the pause to what GetTime subtracts: started at 10, paused at 15 and resumed at 20,
    // intervalTime goes from 10 to 15 and the time goes on from 5.
    intervalTime += Now() - pauseTime;
    playing = true;
}

void Timer::Pause() {
    // A second Pause must not move pauseTime, or the time already spent paused would count as
    // running.
    if (playing) pauseTime = Now();
    playing = false;
}

void Timer::Stop() {
    playing = false;
    intervalTime = pauseTime = timerTime = triggerTime = tickTime = lastTickTime = mark = 0;
}

double Timer::GetTime() const {
    return playing ? (Now() - intervalTime) * speed : pauseTime - intervalTime;
}

void Timer::SetTimer(double seconds) {
    timerTime = seconds;
    triggerTime = GetTime() + seconds;
}

double Timer::TimerCountdown() const {
    return std::max(0.0, triggerTime - GetTime());
}

double Timer::GetTimerCountdownRatio() const {
    const double left = TimerCountdown();
    return left > 0 ? left / timerTime : 0;
}

void Timer::SetTick(double seconds) {
    tickTime = seconds;
    lastTickTime = GetTime() + seconds;
}

double Timer::TickCountdown() const {
    return std::max(0.0, lastTickTime - GetTime());
}

bool Timer::IsTickTimeout() {
    const double now = GetTime();
    if (now < lastTickTime) return false;
    // Missed periods are not made up: with a tick of 1 due at 5 and asked at 7.5, the next is due
    // at 8.5.
    lastTickTime = now + tickTime;
    return true;
}

double Timer::GetTickCountdownRatio() const {
    const double left = TickCountdown();
    return left > 0 ? left / tickTime : 0;
}

double Timer::GetElapsedMarkTime() const {
    return std::max(0.0, GetTime() - mark);
}

void RealTime::InitStartupTime() {
    if (!*startupTime) *startupTime = Clock::RealTime();
}

bool RealTime::IsInitStartupTime() {
    if (*startupTime) return true;
    Log::Info(
        "<color=#FF0000>Please call <color=#FFB800>RealTime.InitStartupTime()</color> in main program first</color>");
    return false;
}

double RealTime::Elapsed() {
    return IsInitStartupTime() ? Clock::RealTime() - **startupTime : 0;
}

void RealTimer::SetInterval(std::function<void()> callback, int milliseconds, CancelSource source) {
    Repeat(&UnscaledDelay, std::move(callback), milliseconds, std::move(source)).Forget();
}

void DeltaTimer::SetInterval(std::function<void()> callback, int milliseconds, CancelSource source) {
    Repeat(&Delay, std::move(callback), milliseconds, std::move(source)).Forget();
}

void DeltaTimer::Stop() {
    Timer::Stop();
    accTime = deltaTime = 0;
}

}  // namespace client
