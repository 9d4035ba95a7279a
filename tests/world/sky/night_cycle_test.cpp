/*
 * Runs the day and night cycles through time and checks their phase and the night amount they
 * share with all shaders, 0 by day and 1 by night. Make attaches a cycle with short durations to
 * the fixture's object, and the tests then let it run, steer it by hand or leave it to the sky
 * colour in server packets.
 */
#include "world/sky/night_cycle.h"

#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "tests/support/fields.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

using Phase = NightCycle::Phase;

float SharedNight() {
    return Shader::Globals().GetFloat("_GlobalNightAmount");
}

struct NightCycleTest : PlayerStateTest {
    template <class Kind>
    Kind& Make() {
        auto& cycle = object->Add<Kind>();
        // A change takes 10 seconds, a day 60 and a night 30. The sums in the tests rest on these
        // numbers.
        SetField(cycle, "transitionSeconds", 10.f);
        SetField(cycle, "dayDurationMinutes", 1.f);
        SetField(cycle, "nightDurationMinutes", 0.5f);
        return cycle;
    }
    const Ref<SceneObject> object = &SceneObject::Make("Hours");
};

TEST_F(NightCycleTest, DayAndNightTakeTurnsAndHoldAfterEachChange) {
    auto& cycle = Make<DayNightController2D>();
    Pass(59);
    EXPECT_EQ(SharedNight(), 0);
    // Now 65 seconds have passed, 5 of them in the change that began at 60. At 75 it is night,
    // which lasts from 70 to 100, and at 115 the change back, over at 110, is done.
    Pass(6);
    EXPECT_TRUE(cycle.IsTransitioning());
    EXPECT_NEAR(SharedNight(), 0.5f, 0.2f);
    Pass(10);
    EXPECT_EQ(cycle.CurrentPhase(), Phase::Night);
    EXPECT_EQ(SharedNight(), 1);
    Pass(40);
    EXPECT_EQ(cycle.CurrentPhase(), Phase::Day);
}

TEST_F(NightCycleTest, AnInterruptedNightfallTurnsBackFromWhereItWas) {
    auto& cycle = Make<DayNightController2D>();
    cycle.StartNight();
    Pass(5);
    const float reached = cycle.CurrentNightAmount();
    cycle.StartDay();
    // One second back must lower the amount a little. A jump to full night or to full day before
    // turning would break one of the two bounds.
    Pass(1);
    EXPECT_LT(cycle.CurrentNightAmount(), reached);
    EXPECT_GT(cycle.CurrentNightAmount(), reached / 2);
    Pass(9);
    EXPECT_EQ(cycle.CurrentNightAmount(), 0);
    object->Destroy();
    Step();
    EXPECT_EQ(SharedNight(), 0);
}

TEST_F(NightCycleTest, AFlatSceneChangesFastAndAlsoToWhatItIs) {
    // This cycle keeps its own durations: the change still runs after 2 seconds and is over after
    // 3.1. It runs even though the cycle already starts by day.
    auto& cycle = object->Add<DayNightController2D>();
    cycle.StartDay();
    Pass(2);
    EXPECT_TRUE(cycle.IsTransitioning());
    Pass(1.1);
    EXPECT_FALSE(cycle.IsTransitioning());
    auto& sun = SceneObject::Make("sun").Add<SunLight>();
    SetField(cycle, "globalLight", Ref<SunLight>(&sun));
    // While the object is off no frames can carry a change, so the night has to be there at once,
    // in the light as well.
    object->SetActive(false);
    cycle.StartNight();
    EXPECT_EQ(SharedNight(), 1);
    EXPECT_EQ(sun.intensity, 0.5f);
}

TEST_F(NightCycleTest, WithTheServerOnlyNoonIsDay) {
    const auto tell = [this](int skyColor) {
        DataPacket::CDayTime packet;
        packet.skycolor = uint8_t(skyColor);
        Receive(packet);
    };
    // The sky colour arrives before the cycle exists, so the cycle has to pick it up when it is
    // switched on.
    tell(3);
    object->SetActive(false);
    auto& cycle = Make<DayNightController3D>();
    SetField(cycle, "syncWithServerSkyColor", true);
    object->SetActive(true);
    EXPECT_EQ(SharedNight(), 1) << "at once, as it was before";
    Pass(200);
    EXPECT_EQ(SharedNight(), 1) << "it has no days of its own";
    tell(2);
    Pass(5);
    EXPECT_TRUE(cycle.IsTransitioning());
    // The 0 comes in the middle of the change to day and must not turn it back; 11 seconds after
    // the 2 it is day.
    tell(0);
    Pass(6);
    EXPECT_EQ(cycle.CurrentPhase(), Phase::Day);
}

}  // namespace
}  // namespace client
