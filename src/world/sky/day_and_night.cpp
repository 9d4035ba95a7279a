/*
 * Keeps a time of day between 0 and 1 and draws sun, fog, ambient light and sky from it. SetColor
 * only moves the target; each frame Update first brings the current time nearer and then applies
 * it to the shared sun and surroundings.
 */
#include "world/sky/day_and_night.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/surroundings.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"

namespace client {

REGISTER(DayAndNight)

void DayAndNight::Created() {
    // Tint, time and rotation are written to this copy, so the shared material stays as it was.
    if (skyboxMaterial) sky = std::make_shared<Material>(*skyboxMaterial);
    currentTime = targetTime = TimeOf(color);
}

void DayAndNight::SetColor(int skyColor, bool atOnce) {
    if (skyColor == color && !atOnce) return;
    color = skyColor;
    targetTime = TimeOf(color);
    if (atOnce) currentTime = targetTime;
}

void DayAndNight::Update() {
    Approach(Clock::Delta());
    Apply();
    if (!sky) return;
    const float turned = std::fmod(sky->GetFloat("_Rotation") + rotationSpeed * Clock::Delta(), 360.f);
    // fmod keeps the sign, so a sky that turns backwards is lifted into 0 to 360 again.
    if (rotationSpeed != 0) sky->SetFloat("_Rotation", turned < 0 ? turned + 360 : turned);
}

/// The short way, also over midnight, and slower near the end of it.
void DayAndNight::Approach(float seconds) {
    float way = targetTime - currentTime;
    if (way == 0) return;
    // From dusk at 0.75 to midnight at 0 the way is -0.75, which becomes 0.25 forward.
    if (way > 0.5f) way -= 1;
    if (way < -0.5f) way += 1;
    // A share of what is left, not of the whole: after transitionDuration about 37 percent still
    // remains.
    currentTime += way * std::min(seconds / transitionDuration, 1.f);
    currentTime -= std::floor(currentTime);
    if (std::abs(way) < 0.0001f) currentTime = targetTime;  // so that it comes to rest
}

void DayAndNight::Apply() {
    const auto highest = [](float time) { return 1 - (time - std::floor(time)); };
    if (auto* sun = SunLight::Now()) {
        sun->GetTransform().SetAngles({highest(currentTime + 0.25f) * 120, -45, 0});
        sun->color = directionLightGradient.At(currentTime);
    }
    auto& air = Surroundings::Now();
    air.fogColor = fogGradient.At(currentTime);
    air.ambientLight = ambientGradient.At(currentTime);
    if (sky) {
        sky->SetColor("_Tint", skyboxTintGradient.At(currentTime));
        sky->SetFloat("_TimeOfDay", currentTime);
        air.sky = sky;
    }
    // On before 0.3 and after 0.7, which is until 07:12 and from 16:48.
    if (lights) lights->SetActive(std::abs(currentTime - 0.5f) > 0.2f);
}

}  // namespace client
