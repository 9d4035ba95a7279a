/*
 * Shows weather and falling things by switching on one object of each list, chosen by the server's
 * number, and adds a screen tint for rain or snow. Show and Refresh take their values from the
 * scenery data; Refresh also hands on the sky colour and then notifies others. LateUpdate keeps
 * the root at the main camera. While a UI screen covers the scene, the hidden record remembers
 * what was on, and restoring puts that back before the latest weather is applied.
 */
#include "world/sky/weather_ctrl.h"

#include "core/notify_proxy.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "world/maps/scene_root_ctrl.h"
#include "world/maps/world_state.h"
#include "world/sky/day_and_night.h"
#include "world/sky/weather_screen_fx.h"

namespace client {

REGISTER(WeatherCtrl)

namespace {

bool IsWeatherEnabledForCurrentScene() {
    const auto* scene = SceneRootCtrl::Instance();
    // Without a scene root there is no weather.
    return scene && scene->UseWeather();
}

void SetEffectRootActive(const Ref<SceneObject>& effects, bool active, std::string_view name) {
    if (effects)
        effects->SetActive(active);
    else
        Log::Error("[WeatherCtrl] {} 未綁定或已銷毀，無法切換天氣特效顯示", name);
}

// A number outside the list would switch everything off, so the callers check the range first.
// Empty entries are passed over.
void ShowOnly(size_t number, const std::vector<Ref<SceneObject>>& effects) {
    for (size_t i = 0; i < effects.size(); ++i)
        if (effects[i]) effects[i]->SetActive(i == number);
}

}  // namespace

void WeatherCtrl::Enabled() {
    Show(true);
}

void WeatherCtrl::Show(bool on) {
    const bool isEnabled = IsWeatherEnabledForCurrentScene();
    Log::Info("[天氣系統 Show] {}, {}", on, isEnabled);
    if (auto* tint = WeatherScreenFX::Instance()) tint->HideVFX();
    followMainCamera = on && isEnabled;
    // Called by hand so that the root already stands at the camera when the effects are switched
    // on below.
    LateUpdate();
    SetEffectRootActive(weatherFXRoot, on, "weatherFXRoot");
    SetEffectRootActive(fallingFXRoot, on, "fallingFXRoot");
    Refresh(*Player().sceneryData);
}

void WeatherCtrl::LateUpdate() {
    const auto* camera = followMainCamera && root ? Camera::Main() : nullptr;
    if (!camera) return;
    root->GetTransform().SetPosition(camera->GetTransform().Position());
    root->GetTransform().SetRotation(camera->GetTransform().Rotation());
}

void WeatherCtrl::Refresh(const SceneryData& scenery) {
    SetWeather(scenery.weather);
    SetFalling(scenery.falling);
    // A sky colour of 0 leaves the sky alone.
    if (dayAndNight && scenery.skyColor != 0) dayAndNight->SetColor(scenery.skyColor, false);
    Notify(NotifyKey::OnUpDateWeather, scenery.weather);
}

void WeatherCtrl::SetWeather(int weather) {
    // Numbers are direct indexes, but entry 0 is never chosen: with four entries, 1 to 3 are
    // known. An unknown number keeps the effect objects and still takes the tint away. Behind a
    // covering screen the objects change as usual, while the tint waits.
    const bool isKnown = weather >= 1 && weather < int(weatherPrefabs.size());
    if (isKnown) ShowOnly(size_t(weather), weatherPrefabs);
    ShowScreenFX(weather, isKnown && !hidden && IsWeatherEnabledForCurrentScene());
}

void WeatherCtrl::SetFalling(int falling) {
    // Unlike for weather, 0 is a valid choice here.
    if (falling < 0 || falling >= int(fallingPrefabs.size())) return;
    ShowOnly(size_t(falling), fallingPrefabs);
    Log::Info("[換飄落物] {} ", falling);
}

/// The sun leaves the tint that there is.
void WeatherCtrl::ShowScreenFX(int weather, bool isOn) {
    enum { Rain = 1, Snow = 3 };
    auto* tint = WeatherScreenFX::Instance();
    if (!tint) return;
    if (!isOn)
        tint->HideVFX();
    else if (weather == Snow)
        tint->ShowWhiteVFX(true);
    else if (weather == Rain)
        tint->ShowDarkVFX(true);
}

void WeatherCtrl::SetWeatherEffectsActiveForUITransition(bool isActive) {
    // Repeated calls must do nothing: a second hiding would record the effects as off, and
    // restoring would then bring none of them back.
    if (isActive && hidden) RestoreEffects();
    if (!isActive && !hidden) HideEffects();
}

void WeatherCtrl::HideEffects() {
    // Has to be read before the switches below change it.
    hidden = Shown{.weather = weatherFXRoot && weatherFXRoot->IsSwitchedOn(),
                   .falling = fallingFXRoot && fallingFXRoot->IsSwitchedOn(),
                   .sky = dayAndNight && dayAndNight->IsSwitchedOn()};
    if (dayAndNight) dayAndNight->SwitchOn(false);
    SetEffectRootActive(weatherFXRoot, false, "weatherFXRoot");
    SetEffectRootActive(fallingFXRoot, false, "fallingFXRoot");
    if (auto* tint = WeatherScreenFX::Instance()) tint->HideVFX();
}

/// What came meanwhile shows now.
void WeatherCtrl::RestoreEffects() {
    // Emptied first, because SetWeather holds the tint back as long as a record exists.
    const auto before = *std::exchange(hidden, {});
    SetEffectRootActive(weatherFXRoot, before.weather, "weatherFXRoot");
    SetEffectRootActive(fallingFXRoot, before.falling, "fallingFXRoot");
    if (dayAndNight) dayAndNight->SwitchOn(before.sky);
    if (IsWeatherEnabledForCurrentScene()) {
        SetWeather(Player().sceneryData->weather);
        SetFalling(Player().sceneryData->falling);
    } else if (auto* tint = WeatherScreenFX::Instance()) {
        tint->HideVFX();
    }
}

}  // namespace client
