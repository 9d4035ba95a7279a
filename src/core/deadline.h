#pragma once

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/clock.h"

namespace client {

/// A moment that the server tells by the seconds until then. It comes closer also while the device sleeps, and whatever
/// the device's calendar says.
class Deadline {
 public:
    /// One that is over.
    Deadline() = default;
    explicit Deadline(int seconds) : end(engine::Clock::RealTime() + seconds) {}

    /// 0 once it is over.
    int SecondsLeft() const {
        return int(std::clamp<double>(std::ceil(end - engine::Clock::RealTime()), 0, std::numeric_limits<int>::max()));
    }

 private:
    double end = 0;
};

}  // namespace client
