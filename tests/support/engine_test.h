#pragma once

#include <gmock/gmock.h>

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
};

}  // namespace engine
