#pragma once

#include "engine/asset/texture.h"
#include "engine/base/curve.h"
#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace engine {
class Label;
class Material;
class SunLight;
}  // namespace engine

namespace client {

using namespace engine;

// Simple suns for scenes of their own. None of them asks the server.

/// Turns a light around without end.
class Day_and_Night : public Component {
    DESCRIBE(Day_and_Night, Component, FIELDS(speed, angle, directLight))

 private:
    void FixedUpdate() override;

    float speed = 5, angle = 0;  // in degrees, a fixed step
    Ref<Transform> directLight;
};

/// A clock with sunrise and sunset: by day the sun goes over the sky, by night the moon shines.
class TimeController : public Component {
    DESCRIBE(TimeController, Component,
             FIELDS(timeMultiplier, startHour, OPTIONAL(timeText), sunLight, sunriseHour, sunsetHour, dayAmbientLight,
                    nightAmbientLight, lightChangeCurve, maxSunLightIntensity, moonLight, maxMoonLightIntensity))

 public:
    /// From one time of day to the next, also over midnight; in hours.
    static float CalculateTimeDifference(float from, float to) { return to < from ? to - from + 24 : to - from; }

 private:
    void Created() override { hour = startHour; }
    void Update() override;
    float SunAngle() const;

    float timeMultiplier = 0, startHour = 0, sunriseHour = 0, sunsetHour = 0;
    Ref<Label> timeText;
    Ref<SunLight> sunLight, moonLight;
    Color dayAmbientLight, nightAmbientLight;
    FloatCurve lightChangeCurve;
    float maxSunLightIntensity = 0, maxMoonLightIntensity = 0;
    float hour = 0;
};

/// A minute there is a second here. Sky and light change at 6, 8, 18 and 22 o'clock, in ten seconds.
class TimeManager : public Component {
    DESCRIBE(TimeManager, Component,
             FIELDS(skyboxNight, skyboxSunrise, skyboxDay, skyboxSunset, graddientNightToSunrise, graddientSunriseToDay,
                    graddientDayToSunset, graddientSunsetToNight, globalLight, minutes, hours, days))

 public:
    int Minutes() const { return minutes; }
    int Hours() const { return hours; }
    int Days() const { return days; }

 private:
    void Created() override;
    void Update() override;
    void PassMinute();
    void ChangeSky();
    void Change(const std::shared_ptr<const Texture>& from, const std::shared_ptr<const Texture>& to,
                const Gradient& light);

    std::shared_ptr<const Texture> skyboxNight, skyboxSunrise, skyboxDay, skyboxSunset;
    Gradient graddientNightToSunrise, graddientSunriseToDay, graddientDayToSunset, graddientSunsetToNight;
    Ref<SunLight> globalLight;
    int minutes = 0, hours = 5, days = 0;
    float tempSecond = 0;
    std::shared_ptr<Material> sky;
    Tween change;
};

}  // namespace client
