#pragma once

#include "core/singleton_base.h"
#include "world/maps/neighbours.h"

namespace client {

class DayAndNight;

/// The sky of a scene and what falls from it, as the server last told. What falls goes with the main camera.
class WeatherCtrl : public SingletonBase<WeatherCtrl>, public IWeatherCtrl {
    DESCRIBE(WeatherCtrl, SingletonBase<WeatherCtrl>,
             FIELDS(root, OPTIONAL(dayAndNight), weatherFXRoot, fallingFXRoot, weatherPrefabs, fallingPrefabs))

 public:
    static constexpr int lateOrder = 200;  ///< after the cameras

    WeatherCtrl() { dontDestroy = false; }

    void Show(bool on) override;
    void Refresh(const SceneryData& scenery) override;
    void SetWeatherEffectsActiveForUITransition(bool isActive) override;

    /// 0, or one that has no effect of its own, leaves the last one.
    void SetWeather(int weather);
    void SetFalling(int falling);

 private:
    struct Shown {  // before a screen covered the scene
        bool weather = false, falling = false, sky = false;
    };

    void Enabled() override;
    void LateUpdate() override;
    void HideEffects();
    void RestoreEffects();
    void ShowScreenFX(int weather, bool isOn);

    Ref<SceneObject> root;  ///< stands where the camera is
    Ref<DayAndNight> dayAndNight;
    Ref<SceneObject> weatherFXRoot, fallingFXRoot;
    std::vector<Ref<SceneObject>> weatherPrefabs, fallingPrefabs;  // by the server's numbers
    bool followMainCamera = false;
    std::optional<Shown> hidden;
};

}  // namespace client
