/*
 * Checks that DTUpdate follows the game clock and RTUpdate real time, by counting the fixed cycles
 * of both side by side.
 */
#include "spare/tools/update_loop.h"

#include "core/timer.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

template <class Loop>
std::shared_ptr<Loop> StartLoop(int& cycles) {
    auto loop = std::make_shared<Loop>();
    loop->onFixedUpdate = [&cycles](float seconds) {
        EXPECT_FLOAT_EQ(seconds, 1 / 6.0f);
        ++cycles;
    };
    loop->SetTimeScale(0.1f);
    loop->StartUpdate();
    return loop;
}

TEST_F(EngineTest, UpdateLoopsFollowTheTimeOfPlayOrRealTime) {
    int scaled = 0, real = 0;
    RealTime::InitStartupTime();
    const auto game = StartLoop<DTUpdate>(scaled);
    const auto device = StartLoop<RTUpdate>(real);
    // 0.55 seconds hold three whole cycles of 1/6 second.
    Pass(0.55);
    EXPECT_EQ(scaled, 3);
    EXPECT_EQ(real, 3);
    // A stopped clock halts the scaled loop alone.
    Clock::SetScale(0);
    Pass(0.55);
    EXPECT_EQ(scaled, 3);
    EXPECT_GE(real, 6);

    Clock::SetScale(1);
    game->StopUpdate();
    device->onUpdate = [&](float) { device->StopUpdate(); };
    // A loop stopped from its own callback still finishes the cycle it is in.
    const int last = real + 1;
    Pass(0.55);
    EXPECT_EQ(scaled, 3);
    EXPECT_EQ(real, last);
}

}  // namespace
}  // namespace client
