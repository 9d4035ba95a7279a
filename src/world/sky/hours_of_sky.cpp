/*
 * Clocks that run through 24 hours in a set number of real seconds and choose the sky by the hour.
 * The blending clock calls the virtual Apply after each change, and DayNightCycle extends that
 * with sun, light and fog. DayNightController sets these clocks when the server tells a sky
 * colour; between such messages they run on by themselves. DayNightSkyboxController keeps its own
 * time and is not set by it.
 */
#include "world/sky/hours_of_sky.h"

#include <cmath>

#include "data/state/data_center.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/surroundings.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "net/mud_client_mgr.h"
#include "world/maps/world_state.h"

namespace client {

REGISTER(DayNightSkyboxBlendController)
REGISTER(DayNightCycle)
REGISTER(DayNightController)
REGISTER(DayNightSkyboxController)

namespace {

constexpr float hoursOfDay = 24;

float Later(float hour, double seconds, float secondsOfDay) {
    // With 3600 seconds to a day, 150 real seconds make one hour; fmod leads from 24 back to 0.
    return std::fmod(hour + float(seconds) * hoursOfDay / secondsOfDay, hoursOfDay);
}

}  // namespace

void DayNightSkyboxBlendController::Created() {
    if (blendSkyboxMaterial) sky = std::make_shared<Material>(*blendSkyboxMaterial);
    Apply();
}

void DayNightSkyboxBlendController::ApplyTimeOfDayImmediately(float hour) {
    timeOfDay = hour;
    Apply();
}

void DayNightSkyboxBlendController::Update() {
    // updateFrame is a divisor and must be at least 1.
    counter = (counter + 1) % updateFrame;
    if (counter != 0) return;
    // One frame's time stands for all the frames skipped, so the clock is only as exact as the
    // frames are even.
    timeOfDay = Later(timeOfDay, Clock::Delta() * updateFrame, fullDayLengthInRealSeconds);
    Apply();
}

void DayNightSkyboxBlendController::Apply() {
    struct Change {
        float begin, end;
        const std::shared_ptr<const Texture>&from, &to;
    };
    // The spans must not overlap, since a later match would overwrite an earlier one. At 17 the
    // third gives (17 - 16) / 2, half day and half sunset.
    const Change changes[] = {{5, 7, nightCubemap, dayCubemap},
                              {7, 16, dayCubemap, dayCubemap},
                              {16, 18, dayCubemap, sunsetCubemap},
                              {18, 20, sunsetCubemap, nightCubemap}};
    if (!sky) return;
    // Night is set first and remains from 20 to 5, hours that no span covers.
    sky->SetTexture("_Tex1", nightCubemap);
    sky->SetTexture("_Tex2", nightCubemap);
    sky->SetFloat("_Blend", 0);
    for (const auto& [begin, end, from, to] : changes) {
        if (timeOfDay < begin || timeOfDay >= end) continue;
        sky->SetTexture("_Tex1", from);
        sky->SetTexture("_Tex2", to);
        sky->SetFloat("_Blend", from == to ? 0 : (timeOfDay - begin) / (end - begin));
    }
    Surroundings::Now().sky = sky;
}

void DayNightCycle::Apply() {
    // The base returns early without a sky material, but sun, light and fog below are still set.
    DayNightSkyboxBlendController::Apply();
    if (sky) sky->SetFloat("_HorizonOffset", horizonOffset);
    const float day = timeOfDay / hoursOfDay;
    if (auto* sun = SunLight::Now()) {
        // The sun's pitch is 0 at 6, 90 at noon, 180 at 18 and -90 at midnight.
        sun->GetTransform().SetAngles({day * 360 - 90, 170, 0});
        sun->color = sunColor.At(day);
        sun->intensity = sunIntensity.At(day);
    }
    Surroundings::Now().ambientLight = ambientColor.At(day) * ambientIntensity.At(day);
    Surroundings::Now().fogColor = fogColor.At(day);
}

void DayNightController::Started() {
    subscriptions.Listen<&DayNightController::SetUp>(CommonServices::ClientManager().CDayTime);
    // The server may have told the colour before this began to listen, so the stored one is
    // applied too.
    ApplySkyColor(Player().sceneryData->skyColor);
}

void DayNightController::SetUp(const DataPacket::CDayTime& packet) {
    ApplySkyColor(packet.skycolor);
}

/// 1 is midnight, 2 noon, 3 dusk; before the server told there is 0.
void DayNightController::ApplySkyColor(int skyColor) {
    constexpr float hours[] = {0, 12, 18};
    if (skyColor == 0) return;
    // This also guards the index into hours below.
    if (skyColor < 1 || skyColor > 3) return Log::Error("未定義的天色編號 {}", skyColor);
    const float hour = hours[skyColor - 1];
    Log::Info("DayNightController - ApplySkyColor: {}, timeOfDay: {}", skyColor, hour);
    if (cycle) cycle->ApplyTimeOfDayImmediately(hour);
    if (skybox) skybox->ApplyTimeOfDayImmediately(hour);
}

void DayNightSkyboxController::Update() {
    timeOfDay = Later(timeOfDay, Clock::Delta(), fullDayLengthInRealSeconds);
    const bool isDay = timeOfDay >= 6 && timeOfDay < 17, isSunset = timeOfDay >= 17 && timeOfDay < 19;
    // The skies switch without a blend, at 6, 17 and 19, and the materials are used as they are,
    // without a copy.
    Surroundings::Now().sky = isDay ? daySkybox : isSunset ? sunsetSkybox : nightSkybox;
}

}  // namespace client
