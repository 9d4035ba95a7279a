/*
 * Checks that the update manager calls its behaviours once a frame until they are removed or
 * destroyed, even when the list changes during a frame.
 */
#include "spare/tools/update_mgr.h"

#include "engine/scene/component_life.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

struct Counter : IUpdate {
    void OnUpdate(float deltaTime) override {
        seconds += deltaTime;
        // The exchange clears the pointer, so the other behaviour is added just once.
        if (adds) UpdateMgr::Get()->AddBehaviour(*std::exchange(adds, nullptr));
    }
    float seconds = 0;
    IUpdate* adds = nullptr;
};

TEST_F(EngineTest, BehavioursAreCalledEveryFrameUntilTheyEnd) {
    Counter first, second;
    first.adds = &second;
    {
        // Destroyed while still registered; the next frame must not call it.
        Counter gone;
        UpdateMgr::Get()->AddBehaviour(gone);
        UpdateMgr::Get()->AddBehaviour(first);
        UpdateMgr::Get()->AddBehaviour(first);
    }
    Step(0.5);
    EXPECT_FLOAT_EQ(first.seconds, 0.5f) << "once a frame";
    EXPECT_FLOAT_EQ(second.seconds, 0.5f) << "in the frame in which it was added";
    UpdateMgr::Get()->RemoveBehaviour(first);
    Step(0.5);
    EXPECT_FLOAT_EQ(first.seconds, 0.5f);
    EXPECT_FLOAT_EQ(second.seconds, 1);

    // Both counters outlive the manager, so they end when Get gives null.
    ComponentLife::TellQuit();
    EXPECT_EQ(UpdateMgr::Get(), nullptr);
}

}  // namespace
}  // namespace client
