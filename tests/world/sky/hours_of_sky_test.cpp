/*
 * Checks which two sky textures are mixed at a given hour, and how strongly, and that the clock
 * wraps at midnight. The test sets the hour directly and reads the result from the material that
 * the surroundings currently use as sky. Time itself runs in the last step alone.
 */
#include "world/sky/hours_of_sky.h"

#include "engine/render/material.h"
#include "engine/render/surroundings.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"

namespace client {
namespace {

using HoursOfSkyTest = EngineTest;

TEST_F(HoursOfSkyTest, EachHourHasItsSkyAndTheDayGoesOnAfterMidnight) {
    const auto texture = [](const char* name) {
        // One pixel is enough, because the textures are compared by pointer and not by content.
        return std::make_shared<const Texture>(name, 1, 1, std::vector<Color32>(1));
    };
    const auto day = texture("day"), sunset = texture("sunset"), night = texture("night");
    auto& object = SceneObject::Make("Hours");
    // The clock is filled in while its object is off, so it starts with its textures and material
    // in place.
    object.SetActive(false);
    auto& clock = object.Add<DayNightSkyboxBlendController>();
    SetField(clock, "dayCubemap", day);
    SetField(clock, "sunsetCubemap", sunset);
    SetField(clock, "nightCubemap", night);
    SetField(clock, "blendSkyboxMaterial", std::shared_ptr<const Material>(Material::Make("Skybox/Blend")));
    SetField(clock, "updateFrame", 1);
    // A day of 24 seconds makes one second an hour.
    SetField(clock, "fullDayLengthInRealSeconds", 24.f);
    object.SetActive(true);

    struct Sky {
        float hour;
        std::shared_ptr<const Texture> from, to;
        float blend;
    };
    // At 0 and 12 both textures are the same and the blend is 0. The other hours lie halfway
    // through a change, such as 6 between night and day.
    for (const auto& [hour, from, to, blend] : {Sky{0, night, night, 0}, Sky{6, night, day, 0.5f}, Sky{12, day, day, 0},
                                                Sky{17, day, sunset, 0.5f}, Sky{19, sunset, night, 0.5f}}) {
        clock.ApplyTimeOfDayImmediately(hour);
        const auto& shown = *Surroundings::Now().sky;
        EXPECT_EQ(shown.GetTexture("_Tex1"), from) << hour;
        EXPECT_EQ(shown.GetTexture("_Tex2"), to) << hour;
        EXPECT_FLOAT_EQ(shown.GetFloat("_Blend"), blend) << hour;
    }
    clock.ApplyTimeOfDayImmediately(23.9f);
    // 0.2 seconds are 0.2 hours here: 23.9 becomes 24.1, which has to read as 0.1.
    Step(0.2);
    EXPECT_NEAR(clock.TimeOfDay(), 0.1f, 0.001f);
}

}  // namespace
}  // namespace client
