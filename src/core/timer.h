#pragma once

#include <functional>

#include "engine/base/clock.h"
#include "engine/task/cancellation.h"

namespace client {

using namespace engine;

/// What RealTimer and DeltaTimer have in common: a countdown, a repeating tick and a mark on one running time. The
/// owner asks, mostly once per frame; nothing is called back. All times are seconds.
class Timer {
 public:
    void Reset();
    /// Starts or goes on after a pause. Playing a timer that runs shifts its time back: set its tick again after that.
    void Play();
    void Pause();
    /// Back to zero; the speed stays.
    virtual void Stop();
    bool IsPlaying() const { return playing; }
    bool IsPause() const { return !playing; }
    double GetTime() const;

    void SetTimer(double seconds);
    double TimerCountdown() const;
    bool IsTimerTimeout() const { return GetTime() >= triggerTime; }
    /// Falls from 1 to 0 over the countdown.
    double GetTimerCountdownRatio() const;

    void SetTick(double seconds);
    double GetTick() const { return tickTime; }
    double TickCountdown() const;
    /// True once per period; the next one is counted from now.
    bool IsTickTimeout();
    double GetTickCountdownRatio() const;

    void SetMark() { mark = GetTime(); }
    double GetMark() const { return mark; }
    double GetElapsedMarkTime() const;

    void SetSpeed(double factor) { speed = factor; }
    double GetSpeed() const { return speed; }

 protected:
    Timer() = default;
    Timer(const Timer&) = default;
    Timer& operator=(const Timer&) = default;
    virtual ~Timer() = default;

 private:
    virtual double Now() const = 0;

    bool playing = false;
    double intervalTime = 0, pauseTime = 0;
    double timerTime = 0, triggerTime = 0;
    double tickTime = 0, lastTickTime = 0;
    double mark = 0, speed = 1;
};

/// The moment from which RealTimers count.
class RealTime {
 public:
    /// Only the first call has an effect.
    static void InitStartupTime();
    /// Logs a reminder when it was not called.
    static bool IsInitStartupTime();
    /// Seconds since then, also while the device slept; 0 before.
    static double Elapsed();
};

/// Runs on real time, while the game is paused or slowed too.
class RealTimer final : public Timer {
 public:
    explicit RealTimer(bool autoPlay = false) {
        if (autoPlay) Play();
    }
    static double GetRealTime() { return RealTime::Elapsed(); }
    /// Calls back every so many milliseconds of unscaled time until the source is cancelled.
    static void SetInterval(std::function<void()> callback, int milliseconds, CancelSource source);

 private:
    double Now() const override { return GetRealTime(); }
};

/// Runs on the frame times that its owner feeds it, so it follows slow motion and pauses.
class DeltaTimer final : public Timer {
 public:
    explicit DeltaTimer(bool autoPlay = false) {
        if (autoPlay) Play();
    }
    void UpdateTimer(double seconds) {
        deltaTime = seconds;
        accTime += seconds;
    }
    double DeltaTime() const { return deltaTime; }
    void Stop() override;
    /// Calls back every so many milliseconds of scaled time until the source is cancelled.
    static void SetInterval(std::function<void()> callback, int milliseconds, CancelSource source);

 private:
    double Now() const override { return accTime; }

    double accTime = 0, deltaTime = 0;
};

}  // namespace client
