/*
 * Adds a glowing image to a button and pulses it with a tween. ButtonGlow owns the image and the
 * timing, while the two looks turn strengths between 0 and 1 into colour and size, or into shader
 * values. Glow() makes the image on first use, and pulse holds the current tween, which is killed
 * before another starts.
 */
#include "ui/widgets/buttons/button_glow.h"

#include "engine/render/material.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"

namespace client {

REGISTER(ButtonGlow)
REGISTER(ButtonGlowOverlay)
REGISTER(ButtonSoftGlowOutline)

Image& ButtonGlow::Glow() {
    if (glow) return *glow;
    auto& object = SceneObject::Make(Object().Name() + "_Glow", &Object());
    object.SetLayer(Object().Layer());
    object.Rect().Fill();
    object.SetIndex(0);
    glow = &object.Add<Image>();
    // The button is the parent. Its look is copied first, because the lines below then replace
    // material, colour and touch handling.
    if (const auto* button = Object().Parent()->Get<Image>()) glow->CopyLook(*button);
    glow->SetMaterial(nullptr);
    glow->SetColor(Color::white);
    glow->SetTarget(false);
    // Comes last, or the material that a look sets here would be wiped again.
    PrepareGlow(*glow);
    return *glow;
}

void ButtonGlow::Enabled() {
    ShowAtRest();
    if (playOnEnable) Play();
}

void ButtonGlow::Play() {
    pulse.Kill();
    ShowPulse(0);
    const auto show = [this](float strength) { ShowPulse(strength); };
    const auto rise = TweenValue<float>(this, 0, 1, duration, show).SetEase(ease);
    // Without an interval only the rise is looped, in the way loopType says, and the fall is not
    // added.
    if (interval <= 0) {
        pulse = rise;
        pulse.SetDelay(delay).SetLoops(loops, loopType).SetUnscaled();
        return;
    }
    // The delay is part of each round here: delay 0.5, duration 1 and interval 2 make rounds of
    // 4.5 seconds.
    pulse = Tween::Sequence(this);
    pulse.AppendInterval(delay).Append(rise).Append(TweenValue<float>(this, 1, 0, duration, show).SetEase(ease));
    pulse.AppendInterval(interval).SetEase(Ease::Linear).SetLoops(loops).SetUnscaled();
}

void ButtonGlow::PulseOnce(float pulseDuration) {
    pulse.Kill();
    ShowFading(1);
    pulse = TweenValue<float>(this, 1, 0, pulseDuration, [this](float rest) { ShowFading(rest); })
                .SetEase(Ease::OutCubic)
                .SetUnscaled();
}

void ButtonGlow::Stop(bool reset) {
    pulse.Kill();
    // A glow not yet made needs no reset, and ShowFading would create it.
    if (reset && glow) ShowFading(0);
}

// ---- the two looks

void ButtonGlowOverlay::Show(float alpha, float scale) {
    auto& glow = Glow();
    glow.SetColor(glowColor.WithAlpha(alpha));
    glow.Rect().SetLocalScale(glm::vec3(scale));
}

void ButtonGlowOverlay::ShowPulse(float strength) {
    Show(glm::mix(minAlpha, maxAlpha, strength), glm::mix(minScale, maxScale, strength));
}

void ButtonGlowOverlay::ShowFading(float rest) {
    // Fades to nothing, not to minAlpha: with maxAlpha 0.8, a rest of 0.5 gives 0.4 and a rest of
    // 0 gives 0.
    Show(maxAlpha * rest, glm::mix(minScale, maxScale, rest));
}

void ButtonGlowOverlay::ShowAtRest() {
    Show(glowColor.a, 1);
}

void ButtonSoftGlowOutline::PrepareGlow(Image& glow) {
    material = Material::Make("Custom/UI/SoftGlow");
    material->SetColor("_GlowColor", glowColor);
    material->SetFloat("_OutlineWidth", outlineWidth);
    material->SetFloat("_Softness", softness);
    material->SetFloat("_SourceAlpha", 0);
    glow.SetMaterial(material);
    glow.Rect().Fill(glm::vec2(-outlineWidth), glm::vec2(-outlineWidth));  // the outline lies around the button
}

void ButtonSoftGlowOutline::ShowPulse(float strength) {
    // Called for its effect: the first call runs PrepareGlow, which makes the material used next.
    Glow();
    material->SetFloat("_GlowIntensity", glm::mix(minIntensity, maxIntensity, strength));
}

void ButtonSoftGlowOutline::ShowFading(float rest) {
    Glow();
    material->SetFloat("_GlowIntensity", maxIntensity * rest);
}

}  // namespace client
