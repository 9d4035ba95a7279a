#pragma once

#include "engine/base/curve.h"
#include "engine/scene/component.h"

namespace engine {
class Material;
}

namespace client {

using namespace engine;

/// Takes sun, light, fog and sky slowly to the time of day that the server tells. Its gradients go over a day, from
/// midnight at 0 over noon at 0.5 to midnight at 1.
class DayAndNight : public Component {
    DESCRIBE(DayAndNight, Component,
             FIELDS(fogGradient, ambientGradient, directionLightGradient, skyboxTintGradient, OPTIONAL(skyboxMaterial),
                    OPTIONAL(lights), rotationSpeed, color, transitionDuration))

 public:
    /// A colour that it has already changes nothing, unless it must also be there at once.
    void SetColor(int skyColor, bool atOnce);
    /// 1 is midnight, 2 noon, anything else dusk.
    static float TimeOf(int skyColor) { return skyColor == 1 ? 0 : skyColor == 2 ? 0.5f : 0.75f; }
    float CurrentTime() const { return currentTime; }

 private:
    void Created() override;
    void Update() override;
    void Approach(float seconds);
    void Apply();

    Gradient fogGradient, ambientGradient, directionLightGradient, skyboxTintGradient;
    std::shared_ptr<const Material> skyboxMaterial;
    Ref<SceneObject> lights;  ///< on from dusk till dawn
    float rotationSpeed = 1;  ///< of the sky, in degrees a second
    int color = 2;
    float transitionDuration = 5;

    std::shared_ptr<Material> sky;  // a copy of its own
    float currentTime = 0, targetTime = 0;
};

}  // namespace client
