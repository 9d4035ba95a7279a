#pragma once

#include "core/subscriptions.h"
#include "engine/asset/texture.h"
#include "engine/base/curve.h"
#include "engine/scene/component.h"

namespace DataPacket {
struct CDayTime;
}

namespace engine {
class Material;
}

namespace client {

using namespace engine;

/// A clock with days of its own, whose sky blends from night to day, to sunset and back.
class DayNightSkyboxBlendController : public Component {
    DESCRIBE(DayNightSkyboxBlendController, Component,
             FIELDS(timeOfDay, updateFrame, fullDayLengthInRealSeconds, dayCubemap, sunsetCubemap, nightCubemap,
                    blendSkyboxMaterial))

 public:
    void ApplyTimeOfDayImmediately(float hour);
    float TimeOfDay() const { return timeOfDay; }

 protected:
    void Created() override;
    void Update() override;
    virtual void Apply();

    float timeOfDay = 6;            // in hours
    std::shared_ptr<Material> sky;  // a copy of its own

 private:
    float fullDayLengthInRealSeconds = 3600;
    int updateFrame = 60, counter = 0;  // it changes once in so many frames
    std::shared_ptr<const Texture> dayCubemap, sunsetCubemap, nightCubemap;
    std::shared_ptr<const Material> blendSkyboxMaterial;
};

/// The same with a sun that goes around, and light and fog by the hour. Gradients and curves go over the day, from 0 to
/// 1.
class DayNightCycle : public DayNightSkyboxBlendController {
    DESCRIBE(DayNightCycle, DayNightSkyboxBlendController,
             FIELDS(sunColor, sunIntensity, ambientColor, ambientIntensity, fogColor, horizonOffset))

 private:
    void Apply() override;

    Gradient sunColor, ambientColor, fogColor;
    FloatCurve sunIntensity, ambientIntensity;
    float horizonOffset = 0;
};

/// Sets such clocks to the time of day that the server tells.
class DayNightController : public Component {
    DESCRIBE(DayNightController, Component, FIELDS(OPTIONAL(cycle), OPTIONAL(skybox)))

 public:
    void ApplySkyColor(int skyColor);

 private:
    void Started() override;
    void SetUp(const DataPacket::CDayTime& packet);

    Ref<DayNightCycle> cycle;
    Ref<DayNightSkyboxBlendController> skybox;
    Subscriptions subscriptions{this};
};

/// A clock that changes between three skies.
class DayNightSkyboxController : public Component {
    DESCRIBE(DayNightSkyboxController, Component,
             FIELDS(timeOfDay, fullDayLengthInRealSeconds, daySkybox, sunsetSkybox, nightSkybox))

 private:
    void Update() override;

    float timeOfDay = 6, fullDayLengthInRealSeconds = 3600;
    std::shared_ptr<const Material> daySkybox, sunsetSkybox, nightSkybox;
};

}  // namespace client
