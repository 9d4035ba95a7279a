#pragma once

#include <gmock/gmock.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <thread>

#include "engine/base/process_state.h"
#include "engine/scene/frame.h"

namespace engine {

/// Every test of the engine begins with a fresh program: no scenes, no tasks, clocks at the start.
class EngineTest : public testing::Test {
 protected:
    EngineTest() { ProcessStateBase::DropAll(); }
    ~EngineTest() override { ProcessStateBase::DropAll(); }

    /// One frame that comes so many seconds after the last one.
    static void Step(double seconds = 1 / 60.0) { Frame::Run(seconds); }

    /// Frames for that long: sixty a second, but a hundred at most, however long it takes.
    static void Pass(double seconds) {
        const int frames = std::clamp(int(std::ceil(seconds * 60 - 0.001)), 1, 100);
        for (int i = 0; i < frames; ++i) Step(seconds / frames);
    }

    /// Frames until the condition holds, which other threads bring about; false when they don't within a minute, by the
    /// clock and by the frames that a busy machine gets through.
    template <class Condition>
    static bool StepUntil(Condition condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
        for (int frames = 0; !condition(); ++frames) {
            if (frames > 3600 && std::chrono::steady_clock::now() > end) return false;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Step();
        }
        return true;
    }
};

}  // namespace engine
