#pragma once

#include <cstdint>
#include <memory>

namespace engine {

/// Where the clocks get their time from: the device, or a test's own hand.
class TimeSource {
 public:
    virtual ~TimeSource() = default;
    /// Seconds on a steady clock that runs on while the device sleeps.
    virtual double SteadySeconds() = 0;
    /// Milliseconds since 1970 in UTC, as the device's calendar has it.
    virtual int64_t UnixMilliseconds() = 0;
    /// Seconds that the device's zone is ahead of UTC at that moment.
    virtual int ZoneOffset(int64_t unixSeconds) = 0;
};

/// All clocks of the program.
class Clock {
 public:
    /// Seconds of play: they stand still at time scale 0.
    static double Time();
    /// Seconds of play in the current frame; within a fixed step, the length of that step.
    static float Delta();
    /// The same without the time scale.
    static double UnscaledTime();
    static float UnscaledDelta();
    static float Scale();
    static void SetScale(float scale);

    /// Seconds since the program started, also while the device slept. Moves on within a frame.
    static double RealTime();
    /// Milliseconds since 1970 in UTC. May jump when the player sets the device's calendar.
    static int64_t UnixMilliseconds();
    /// Seconds that local time is ahead of UTC, at that moment.
    static int ZoneOffset(int64_t unixSeconds);

    /// Number of the current frame; the first is 1.
    static int64_t Frame();

    static void SetSource(std::unique_ptr<TimeSource> source);

    /// For the frame loop: begins a frame that comes so long after the last one.
    static void BeginFrame(double unscaledSeconds);
    /// For the frame loop: while set, Delta() answers with the length of a fixed step.
    static void SetFixedStep(bool inFixedStep);
    static constexpr double fixedStep = 0.02;
};

}  // namespace engine
