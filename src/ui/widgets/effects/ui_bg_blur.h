#pragma once

#include <functional>

#include "engine/base/color.h"
#include "engine/render/render_pass.h"
#include "engine/scene/component.h"

namespace engine {
class Image;
}

namespace client {

using namespace engine;

enum class ScaleBlurWith { Disabled, ScreenHeight, ScreenWidth };
ENUM_NAMES(ScaleBlurWith, Disabled, ScreenHeight, ScreenWidth)

struct BlurConfig {
    int iterations = 4;    ///< none: a copy that is not blurred
    float downsample = 2;  ///< divides the picture's size
    bool enableMipMaps = true;
    float scale = 1, offset = 1;  ///< how far apart samples lie: at first, and more with each iteration
    ScaleBlurWith scaleBlurWith = ScaleBlurWith::ScreenHeight;
    float scaleReferenceSize = 1080;  ///< the screen for which `scale` is meant
    RECORD(BlurConfig, iterations, downsample, enableMipMaps, scale, offset, scaleBlurWith, scaleReferenceSize)
};

/// Blurs what the game's camera shows, and lets images show the result as "_GlobalUIBGBlurTexture".
class UIBGBlurFeature : public RenderFeature, public BlurConfig {
 public:
    void SetIntensity(float part) { intensity = std::clamp(part, 0.0f, 1.0f); }
    void AddPasses(const View& view, const std::shared_ptr<const Texture>& picture,
                   std::vector<RenderPass>& passes) override;

 private:
    float ScaleForScreen() const;

    float intensity = 1;
    std::shared_ptr<const Material> material;
    std::shared_ptr<Texture> source, destination;
};

/// Says how the game is blurred from now on.
class UIBGBlurSettings : public Component {
    DESCRIBE(UIBGBlurSettings, Component, FIELDS(blur))

    void Created() override;

    BlurConfig blur;
};

/// Lets the image on its object show the blurred game while it is enabled.
class UIBGBlurObject : public Component {
    DESCRIBE(UIBGBlurObject, Component, FIELDS(blurMaterial, blurColor))

 public:
    /// Objects that it holds for keep their own look; asked when they are enabled.
    static void SetSuppressBlurForGameObject(std::function<bool(const SceneObject&)> predicate);

    void TryActivateBlur();
    void DeactivateBlur();

 private:
    void Created() override;
    void Enabled() override { TryActivateBlur(); }
    void Disabled() override { DeactivateBlur(); }

    std::string blurMaterial;  // the shader; without one the image stays as it is
    Color blurColor = Color::white;
    Ref<Image> image;
    std::shared_ptr<const Material> originalMaterial;
    Color originalColor;
    bool isBlurActive = false;
};

}  // namespace client
