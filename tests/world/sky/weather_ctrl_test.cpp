/*
 * Feeds weather packets to the loaded weather object and checks which of its named parts are
 * active and where its sky stands. The fixture lists the current scene as one with weather and
 * reports a plain state before it creates the object. After that, Tell plays the server, and Shows
 * reads the outcome.
 */
#include "world/sky/weather_ctrl.h"

#include "engine/asset/borrow.h"
#include "engine/asset/template.h"
#include "tests/support/fake_world.h"
#include "tests/support/player_state.h"
#include "world/maps/world_state.h"
#include "world/sky/day_and_night.h"

namespace client {
namespace {

/// A scene with weather, as the game draws it.
struct WeatherCtrlTest : PlayerStateTest {
    enum { Rain = 1, Sunshine, Snow };

    WeatherCtrlTest() {
        SetField(*SceneRootCtrl::Instance(), "sceneUseWeather", std::vector<std::string>{Scenes::CurrentName()});
        Tell(0, 0);
        const auto loading = Borrow<Template>("World/Weather");
        // The template loads over several frames, and its result is needed on the next line.
        EXPECT_TRUE(StepUntil([&] { return loading.IsDone(); }));
        weather = &loading.Result()->Make(nullptr);
        weather->SetActive(true);
    }
    void Tell(int newWeather, int falling, int skyColor = SceneryData::Daytime) {
        DataPacket::CDayTime packet;
        packet.skycolor = uint8_t(skyColor);
        packet.weather = uint8_t(newWeather);
        packet.falling = uint8_t(falling);
        Receive(packet);
    }
    bool Shows(const char* name) { return weather->FindDeep(name)->IsActive(); }

    FakeWorld world;
    Ref<SceneObject> weather;
};

TEST_F(WeatherCtrlTest, RainAndSnowTintTheViewAndTheSunLeavesTheTint) {
    Tell(Rain, 1);
    EXPECT_TRUE(Shows("Rain") && Shows("Dark") && Shows("Leaves"));
    Tell(Snow, 0);
    EXPECT_TRUE(Shows("Snow") && Shows("White"));
    EXPECT_FALSE(Shows("Rain") || Shows("Dark") || Shows("Leaves"));
    // The sun brings no tint of its own, so White is still on from the snow before.
    Tell(Sunshine, 0);
    EXPECT_TRUE(Shows("Sunshine") && Shows("White"));
    // Unknown numbers leave the last weather running but take the tint away.
    Tell(0, 99);
    EXPECT_TRUE(Shows("Sunshine")) << "there is nothing for these numbers";
    EXPECT_FALSE(Shows("White"));
}

TEST_F(WeatherCtrlTest, WhatComesBehindAScreenShowsWhenTheSceneIsBack) {
    Tell(Rain, 0);
    auto& ctrl = *IWeatherCtrl::Current();
    // Two calls to hide are matched by two calls to show, and the result is read after the second
    // one.
    for (int i = 0; i < 2; ++i) ctrl.SetWeatherEffectsActiveForUITransition(false);
    // This weather arrives while the effects are hidden. It must stay hidden but be remembered,
    // petals included.
    Tell(Snow, 2);
    EXPECT_FALSE(Shows("Snow") || Shows("White") || Shows("Petals"));
    for (int i = 0; i < 2; ++i) ctrl.SetWeatherEffectsActiveForUITransition(true);
    EXPECT_TRUE(Shows("Snow") && Shows("White") && Shows("Petals"));
}

TEST_F(WeatherCtrlTest, TheSkyGoesSlowlyTheShortWayToItsHour) {
    enum { Midnight = 1, Noon, Dusk };
    auto& sky = *weather->GetBelow<DayAndNight>();
    EXPECT_FLOAT_EQ(sky.CurrentTime(), 0.5f) << "as the server has told, from the beginning";
    Tell(Sunshine, 0, Dusk);
    Step(1);
    // The sky covers 0.05 of a day in this second, on its way from noon at 0.5 to dusk at 0.75.
    EXPECT_NEAR(sky.CurrentTime(), 0.55f, 0.001f);
    const auto settle = [] { Pass(100); };
    settle();
    EXPECT_FLOAT_EQ(sky.CurrentTime(), 0.75f);
    Tell(Sunshine, 0, Midnight);
    Step(1);
    // Forward from 0.75 to midnight is 0.25 of a day, backward 0.75, so the time has to rise. On
    // arrival it reads 0 and not 1.
    EXPECT_NEAR(sky.CurrentTime(), 0.8f, 0.001f) << "not back over noon";
    settle();
    EXPECT_FLOAT_EQ(sky.CurrentTime(), 0);
}

}  // namespace
}  // namespace client
