#pragma once

#include "engine/base/clock.h"

namespace engine {

/// The device's clocks, moved by hand. The zone is UTC+8 unless a test sets another.
struct SteppedTime {
    double steady = 1000;
    int64_t unixMilliseconds = 1'700'000'000'000;
    int zoneOffset = 8 * 3600;

    /// Both clocks go on, as they do in life.
    void Pass(double seconds) {
        steady += seconds;
        unixMilliseconds += static_cast<int64_t>(seconds * 1000);
    }
    /// From now on the program's clocks are these; they must outlive it.
    void Install() {
        struct Source : TimeSource {
            explicit Source(const SteppedTime& of) : time(of) {}
            double SteadySeconds() override { return time.steady; }
            int64_t UnixMilliseconds() override { return time.unixMilliseconds; }
            int ZoneOffset(int64_t) override { return time.zoneOffset; }
            const SteppedTime& time;
        };
        Clock::SetSource(std::make_unique<Source>(*this));
    }
};

}  // namespace engine
