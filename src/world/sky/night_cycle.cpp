/*
 * Moves a scene between day and night through one amount from 0 to 1, stored in a global shader
 * value that NightLights reads back as its alpha. A request normally waits for Update, which
 * begins it, runs the blend and lets Arrive settle the phase before the reached event goes out.
 * With autoCycle on, the time held in a phase ends in a request for the other one. The flat
 * variant also mixes a light from the amount, and the server variant can trade the timer for sky
 * numbers.
 */
#include "world/sky/night_cycle.h"

#include <algorithm>
#include <cmath>

#include "core/common_services.h"
#include "data/state/data_center.h"
#include "engine/base/clock.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "net/mud_client_mgr.h"
#include "world/maps/world_state.h"

namespace client {

REGISTER(NightCycle)
REGISTER(DayNightController2D)
REGISTER(DayNightController3D)
REGISTER(NightLights)

void NightCycle::Created() {
    for (const auto& material : controlledNightMaterials)  // everyone who wears one shares it
        if (material && material->Has("_UseGlobalNight"))
            std::const_pointer_cast<Material>(material)->SetFloat("_UseGlobalNight", 1);
    auto& shared = Shader::Globals();
    shared.SetFloat("_GlobalNightBrightness", nightBrightness);
    shared.SetFloat("_GlobalNightSaturation", nightSaturation);
    shared.SetColor("_GlobalNightShadowColor", nightShadowColor);
    shared.SetColor("_GlobalNightLightColor", nightLightColorInShader);
    phase = initialPhase;
    SetNightAmount(AmountOf(phase));
}

/// Other scenes begin by day.
void NightCycle::Destroyed() {
    SetNightAmount(0);
}

void NightCycle::SetNightAmount(float amount) {
    nightAmount = std::clamp(amount, 0.f, 1.f);
    Shader::Globals().SetFloat("_GlobalNightAmount", nightAmount);
}

void NightCycle::SetAutoCycle(bool enabled) {
    autoCycle = enabled;
    held = 0;
}

void NightCycle::ApplyPhaseImmediately(Phase newPhase) {
    phase = newPhase;
    requested.reset();
    transition.reset();
    held = 0;
    SetNightAmount(AmountOf(phase));
}

void NightCycle::RequestTransition(Phase target) {
    // A request for a phase that is fully there just restarts its time. The amount is compared
    // too, because Disabled can drop a blend halfway and leave the old phase with, say, 0.4.
    if (!transition && target == phase && nightAmount == AmountOf(target))
        held = 0;
    else
        requested = target;
}

void NightCycle::Update() {
    if (Shader::Globals().GetFloat("_GlobalNightAmount") != nightAmount)
        SetNightAmount(nightAmount);  // the scene before this one ended late
    const auto seconds = float(useUnscaledTime ? Clock::UnscaledDelta() : Clock::Delta());
    if (requested) Begin();
    // Held time stands still during a blend, so a phase gets its full length after arrival. With
    // the defaults that is 600 s of day, 300 s of blend, 300 s of night and 300 s back.
    if (transition) return Go(seconds);
    if (!autoCycle) return;
    held += seconds;
    if (held >= SecondsOf(phase)) RequestTransition(phase == Phase::Day ? Phase::Night : Phase::Day);
}

float NightCycle::TimeProgress01() const {
    if (!autoCycle) return 0;
    const float whole = SecondsOf(phase);
    // A phase without length counts as over, which also avoids dividing by zero.
    return whole > 0 ? std::clamp(held / whole, 0.f, 1.f) : 1;
}

void NightCycle::Begin() {
    // Emptying the request here makes it begin once.
    transition = {.target = *std::exchange(requested, {}), .start = nightAmount};
    (transition->target == Phase::Night ? onNightTransitionStarted : onDayTransitionStarted)();
}

void NightCycle::Go(float seconds) {
    transition->elapsed += seconds;
    const float end = AmountOf(transition->target);
    const float part = transitionSeconds > 0 ? std::min(transition->elapsed / transitionSeconds, 1.f) : 1;
    // Turning back to day at 0.4 gives 0.4 + (0 - 0.4) * 0.5 = 0.2 when the curve is at a half.
    // The clamp keeps a curve that overshoots between both ends.
    SetNightAmount(transition->start + (end - transition->start) * std::clamp(transitionCurve.At(part), 0.f, 1.f));
    if (part >= 1) Arrive(transition->target);
}

void NightCycle::Arrive(Phase reached) {
    // Clears the old request before the event, so one that a listener makes survives.
    ApplyPhaseImmediately(reached);
    (reached == Phase::Night ? onNightReached : onDayReached)();
}

void DayNightController2D::RequestTransition(Phase target) {
    // An object that isn't live jumps to the end: the reached event comes, the started one
    // doesn't.
    if (IsLive())
        requested = target;
    else
        Arrive(target);
}

void DayNightController2D::SetNightAmount(float amount) {
    // Goes first, since the light is mixed from the clamped amount that the base stores.
    NightCycle::SetNightAmount(amount);
    if (!globalLight) return;
    globalLight->color = dayLightColor + (nightLightColor - dayLightColor) * CurrentNightAmount();
    globalLight->intensity = std::lerp(dayLightIntensity, nightLightIntensity, CurrentNightAmount());
}

// ---- with the server

void DayNightController3D::Enabled() {
    if (!syncWithServerSkyColor) return;
    // The own timer would otherwise turn the sky against the server's word.
    autoCycle = false;
    subscriptions.Listen<&DayNightController3D::OnServerDayTime>(CommonServices::ClientManager().CDayTime);
    ApplyServerSkyColor(Player().sceneryData->skyColor, true);
}

void DayNightController3D::Disabled() {
    NightCycle::Disabled();
    subscriptions.Clear();
}

void DayNightController3D::OnServerDayTime(const DataPacket::CDayTime& packet) {
    ApplyServerSkyColor(packet.skycolor, false);
}

void DayNightController3D::ApplyServerSkyColor(int skyColor, bool immediate) {
    // Other numbers leave the phase as it is.
    if (skyColor < 1 || skyColor > 3) return;
    const auto next = skyColor == SceneryData::Daytime ? Phase::Day : Phase::Night;
    if (immediate)
        ApplyPhaseImmediately(next);
    else
        RequestTransition(next);
}

void NightLights::Update() {
    Get<CanvasGroup>()->SetAlpha(Shader::Globals().GetFloat("_GlobalNightAmount"));
}

}  // namespace client
