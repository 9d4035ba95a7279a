#pragma once

#include "core/subscriptions.h"
#include "engine/base/curve.h"
#include "engine/scene/binding.h"
#include "engine/scene/component.h"

namespace engine {
class Material;
class SunLight;
}  // namespace engine

namespace DataPacket {
struct CDayTime;
}

namespace client {

using namespace engine;

/// Lets day and night take turns in a scene. Shaders read how far the night is, and how things look by night.
class NightCycle : public Component {
    DESCRIBE(NightCycle, Component,
             FIELDS(controlledNightMaterials, initialPhase, autoCycle, dayDurationMinutes, nightDurationMinutes,
                    transitionSeconds, transitionCurve, useUnscaledTime, nightBrightness, nightSaturation,
                    nightShadowColor, nightLightColorInShader, onDayTransitionStarted, onDayReached,
                    onNightTransitionStarted, onNightReached),
             OPERATIONS(StartDay, StartNight, SetAutoCycle))

 public:
    enum class Phase { Day, Night };

    void StartDay() { RequestTransition(Phase::Day); }
    void StartNight() { RequestTransition(Phase::Night); }
    void SetAutoCycle(bool enabled);
    /// At once, and nobody is told.
    void ApplyPhaseImmediately(Phase newPhase);

    Phase CurrentPhase() const { return phase; }
    bool IsTransitioning() const { return transition.has_value(); }
    /// From 0 by day to 1 by night.
    float CurrentNightAmount() const { return nightAmount; }
    /// How much of this phase is over, from 0 to 1; 0 when they don't take turns by themselves.
    float TimeProgress01() const;

 protected:
    void Created() override;
    void Update() override;
    void Disabled() override { transition.reset(); }
    void Destroyed() override;
    /// From the light that there is, in the full time.
    virtual void RequestTransition(Phase target);
    void Arrive(Phase reached);
    virtual void SetNightAmount(float amount);

    bool autoCycle = true;
    float transitionSeconds = 300;
    std::optional<Phase> requested;

 private:
    struct Transition {
        Phase target;
        float start, elapsed = 0;
    };
    static float AmountOf(Phase phase) { return phase == Phase::Night ? 1 : 0; }
    void Begin();
    void Go(float seconds);
    float SecondsOf(Phase which) const {
        return (which == Phase::Day ? dayDurationMinutes : nightDurationMinutes) * 60;
    }

    std::vector<std::shared_ptr<const Material>> controlledNightMaterials;  ///< these go with the night
    Phase initialPhase = Phase::Day;
    float dayDurationMinutes = 10, nightDurationMinutes = 5;
    FloatCurve transitionCurve{{{.at = 0, .value = 0, .isSmooth = true}, {.at = 1, .value = 1}}};
    bool useUnscaledTime = false;
    float nightBrightness = 0.72f, nightSaturation = 0.65f;
    Color nightShadowColor{0.12f, 0.18f, 0.42f}, nightLightColorInShader{0.58f, 0.72f, 1};
    BoundEvent<> onDayTransitionStarted{this}, onDayReached{this}, onNightTransitionStarted{this}, onNightReached{this};

    Phase phase = Phase::Day;
    std::optional<Transition> transition;
    float held = 0;  // seconds in this phase
    float nightAmount = 0;
};
ENUM_NAMES(NightCycle::Phase, Day, Night)

/// For flat scenes, whose nights fall fast. The light that lies over all of the scene goes with them.
class DayNightController2D : public NightCycle {
    DESCRIBE(DayNightController2D, NightCycle,
             FIELDS(OPTIONAL(globalLight), dayLightColor, dayLightIntensity, nightLightColor, nightLightIntensity),
             OPERATIONS(SetDayImmediate, SetNightImmediate))

 public:
    DayNightController2D() { transitionSeconds = 3; }
    void SetDayImmediate() { Arrive(Phase::Day); }
    void SetNightImmediate() { Arrive(Phase::Night); }

 private:
    /// Also to what it is already.
    void RequestTransition(Phase target) override;
    void SetNightAmount(float amount) override;

    Ref<SunLight> globalLight;
    Color dayLightColor = Color::white, nightLightColor{0.55f, 0.65f, 0.9f};
    float dayLightIntensity = 1, nightLightIntensity = 0.5f;
};

/// Can also go with the sky that the server tells.
class DayNightController3D : public NightCycle {
    DESCRIBE(DayNightController3D, NightCycle, FIELDS(syncWithServerSkyColor))

 public:
    /// Only noon is day.
    void ApplyServerSkyColor(int skyColor, bool immediate);

 private:
    void Enabled() override;
    void Disabled() override;
    void OnServerDayTime(const DataPacket::CDayTime& packet);

    bool syncWithServerSkyColor = false;
    Subscriptions subscriptions{this};
};

/// Lights up what is on its object as night falls.
class NightLights : public Component {
    DESCRIBE(NightLights, Component)

 private:
    void Update() override;
};

}  // namespace client
