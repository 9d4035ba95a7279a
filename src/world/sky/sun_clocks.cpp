/*
 * Holds three independent clocks for light. The first adds a fixed angle per step, the second
 * derives sun, moon and ambient light from an hour that wraps at 24. The third counts seconds up
 * to days and, at certain hours, blends from one sky texture to the next together with light and
 * fog colour.
 */
#include "world/sky/sun_clocks.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/base/clock.h"
#include "engine/base/format.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/surroundings.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(Day_and_Night)
REGISTER(TimeController)
REGISTER(TimeManager)

void Day_and_Night::FixedUpdate() {
    angle += speed;
    directLight->SetAngles({angle, -100, 0});
}

// ---- sunrise and sunset

void TimeController::Update() {
    // The multiplier is clock seconds per real second: at 60, a real second adds 60 / 3600 of an
    // hour, one minute.
    hour = std::fmod(hour + Clock::Delta() * timeMultiplier / 3600, 24.f);
    if (timeText) timeText->SetText(Format("{0:00}:{1:00}", int(hour), int(hour * 60) % 60));
    auto& sun = sunLight->GetTransform();
    sun.SetAngles({SunAngle(), 0, 0});
    // The curve is read at the sun's height: 1 when it shines straight down, 0 at the horizon,
    // below 0 by night.
    const float day = std::clamp(lightChangeCurve.At(-sun.Forward().y), 0.f, 1.f);
    sunLight->intensity = maxSunLightIntensity * day;
    moonLight->intensity = maxMoonLightIntensity * (1 - day);
    sunLight->SwitchOn(day >= 0.5f);  // there is one light at a time
    moonLight->SwitchOn(day < 0.5f);
    Surroundings::Now().ambientLight = nightAmbientLight + (dayAmbientLight - nightAmbientLight) * day;
}

float TimeController::SunAngle() const {
    const auto part = [this](float from, float to) {
        const float whole = CalculateTimeDifference(from, to);
        return whole > 0 ? std::min(CalculateTimeDifference(from, hour) / whole, 1.f) : 0;
    };
    // Day covers 0 to 180 degrees and night 180 to 360. With sunrise at 6 and sunset at 18, noon
    // gives 90 and midnight 180 + 180 * 6 / 12 = 270. Sunrise has to be the smaller hour.
    const bool isDay = hour > sunriseHour && hour < sunsetHour;
    return isDay ? 180 * part(sunriseHour, sunsetHour) : 180 + 180 * part(sunsetHour, sunriseHour);
}

// ---- a day in 24 minutes

void TimeManager::Created() {
    const auto& now = hours < 6 || hours >= 22 ? skyboxNight
                      : hours < 8              ? skyboxSunrise
                      : hours < 18             ? skyboxDay
                                               : skyboxSunset;
    sky = Material::Make("Skybox/Fade");
    // Both sides get the same picture, so the blend value doesn't matter before the first change.
    sky->SetTexture("_Texture1", now);
    sky->SetTexture("_Texture2", now);
}

void TimeManager::Update() {
    Surroundings::Now().sky = sky;
    tempSecond += Clock::Delta();
    if (tempSecond < 1) return;
    tempSecond = 0;
    PassMinute();
}

void TimeManager::PassMinute() {
    auto& sun = globalLight->GetTransform();
    sun.SetRotation(glm::angleAxis(glm::radians(1.f), glm::vec3(0, 1, 0)) * sun.Rotation());
    if (++minutes < 60) return;
    minutes = 0;
    // No change belongs to hour 0, so midnight can skip ChangeSky.
    if (++hours < 24) return ChangeSky();
    hours = 0;
    ++days;
}

void TimeManager::ChangeSky() {
    // Each change starts from the picture where the one before ended. These hours must agree with
    // the limits in Created, or the first change would jump.
    if (hours == 6) Change(skyboxNight, skyboxSunrise, graddientNightToSunrise);
    if (hours == 8) Change(skyboxSunrise, skyboxDay, graddientSunriseToDay);
    if (hours == 18) Change(skyboxDay, skyboxSunset, graddientDayToSunset);
    if (hours == 22) Change(skyboxSunset, skyboxNight, graddientSunsetToNight);
}

void TimeManager::Change(const std::shared_ptr<const Texture>& from, const std::shared_ptr<const Texture>& to,
                         const Gradient& light) {
    sky->SetTexture("_Texture1", from);
    sky->SetTexture("_Texture2", to);
    // The gradient is copied into the callback, which still runs after this call has returned.
    change = TweenValue<float>(this, 0, 1, 10, [this, light](float part) {
        sky->SetFloat("_Blend", part);
        Surroundings::Now().fogColor = globalLight->color = light.At(part);
    });
}

}  // namespace client
