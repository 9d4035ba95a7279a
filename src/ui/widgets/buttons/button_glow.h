#pragma once

#include "engine/tween/tween.h"

namespace engine {
class Image;
class Material;
}  // namespace engine

namespace client {

using namespace engine;

/// Lets a button glow to draw the player's eye. It stands on a child of the button and takes the shape of the button's
/// picture. At any time scale.
class ButtonGlow : public Component {
    DESCRIBE(ButtonGlow, Component, FIELDS(duration, ease, loops, loopType, delay, interval, playOnEnable))

 public:
    void Play();
    /// Flares up once and fades.
    void PulseOnce(float pulseDuration);
    /// With `reset` nothing of it stays visible.
    void Stop(bool reset);

 protected:
    /// The picture of the glow, made at its first use.
    Image& Glow();
    virtual void PrepareGlow(Image&) {}
    /// From 0, faint, to 1, strong.
    virtual void ShowPulse(float strength) = 0;
    /// From 1, as strong as the pulse, to 0, gone.
    virtual void ShowFading(float rest) = 0;
    virtual void ShowAtRest() { ShowFading(0); }

 private:
    void Enabled() override;
    void Disabled() override { Stop(true); }

    float duration = 1.1f;  // from faint to strong
    Ease ease = Ease::InOutSine;
    int loops = -1;
    LoopKind loopType = LoopKind::Yoyo;
    float delay = 0;
    float interval = 0;  // a pause after each pulse
    bool playOnEnable = true;

    Ref<Image> glow;
    Tween pulse;
};

/// A copy of the button's picture that grows and shrinks.
class ButtonGlowOverlay : public ButtonGlow {
    DESCRIBE(ButtonGlowOverlay, ButtonGlow, FIELDS(glowColor, minAlpha, maxAlpha, minScale, maxScale))

    void ShowPulse(float strength) override;
    void ShowFading(float rest) override;
    void ShowAtRest() override;
    void Show(float alpha, float scale);

    Color glowColor{1, 0.9f, 0.45f, 0.55f};
    float minAlpha = 0.2f, maxAlpha = 0.7f, minScale = 1.02f, maxScale = 1.12f;
};

/// A soft light around the button's picture.
class ButtonSoftGlowOutline : public ButtonGlow {
    DESCRIBE(ButtonSoftGlowOutline, ButtonGlow, FIELDS(glowColor, outlineWidth, softness, minIntensity, maxIntensity))

    void PrepareGlow(Image& glow) override;
    void ShowPulse(float strength) override;
    void ShowFading(float rest) override;

    Color glowColor{1, 0.85f, 0.35f};
    float outlineWidth = 4, softness = 3, minIntensity = 0.35f, maxIntensity = 1.2f;
    std::shared_ptr<Material> material;
};

}  // namespace client
