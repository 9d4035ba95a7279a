/*
 * Blurs the game's picture into one global texture and swaps the material of images that are to
 * show it. A single feature in process-wide state does the blurring for all of them;
 * UIBGBlurSettings writes its configuration there, and each UIBGBlurObject adds itself to a count
 * while active. The count puts the feature into the renderer with the first image and takes it out
 * with the last, so activation and deactivation must stay paired.
 */
#include "ui/widgets/effects/ui_bg_blur.h"

#include <cmath>

#include "engine/asset/texture.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/device/screen.h"
#include "engine/render/material.h"
#include "engine/render/renderer.h"
#include "engine/render/view.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"

namespace client {

REGISTER(UIBGBlurSettings)
REGISTER(UIBGBlurObject)

// ---- blurring

float UIBGBlurFeature::ScaleForScreen() const {
    if (scaleBlurWith == ScaleBlurWith::Disabled || scaleReferenceSize <= 0) return scale;
    const int side = scaleBlurWith == ScaleBlurWith::ScreenHeight ? Screen::Height() : Screen::Width();
    // Keeps the blur alike on all screens: a scale of 1 meant for 1080 becomes 2 on a side of
    // 2160.
    return scale * float(side) / scaleReferenceSize;
}

void UIBGBlurFeature::AddPasses(const View& view, const std::shared_ptr<const Texture>& picture,
                                std::vector<RenderPass>& passes) {
    // There is one global texture, so overlays and views with a target of their own must not write
    // their picture into it.
    if (view.isOverlay || view.target) return;
    if (!material) material = Material::Make("UIBGBlur/Internal/Blur");
    const float divisor = downsample > 0 ? downsample : 1;
    // Rounds to whole pixels and never goes below 1, since a strong downsample of a small picture
    // could otherwise give a texture without a size.
    const auto part = [&](int side) { return std::max(1, int(std::nearbyint(float(side) / divisor))); };
    const int width = part(picture->Width()), height = part(picture->Height());
    // The textures are kept from frame to frame and made anew, both together, only when the size
    // or the mipmap setting changes.
    if (!source || source->Width() != width || source->Height() != height ||
        source->Look().hasMipMaps != enableMipMaps) {
        const Texture::TargetLook look{enableMipMaps, true};
        source = std::make_shared<Texture>("UIBG Blur - Blur Source", width, height, look);
        destination = std::make_shared<Texture>("UIBG Blur - Blur Destination", width, height, look);
    }

    constexpr int afterPostProcessing = 600;
    RenderPass pass("UIBG Blur", afterPostProcessing);
    // Without iterations one round still runs, at strength 0, so that the destination is filled
    // and images have something to show.
    const float growth = ScaleForScreen(), strength = iterations > 0 ? intensity : 0;
    const int rounds = std::max(iterations, 1);
    std::shared_ptr<const Texture> from = picture;
    for (int i = 0; i < rounds; ++i) {
        // They take turns, so that the last round ends in the destination.
        const auto& to = (rounds - i) % 2 == 1 ? destination : source;
        // With offset 1, growth 1 and divisor 2 the fourth round reaches (1 + 1 * 3) / 2 = 2
        // pixels of the smaller texture, and so reads mip level log2(2) = 1.
        const float reach = (offset + growth * float(i)) / divisor;
        Properties values;
        values.SetFloat("_Iteration", float(std::max(i - 1, 0)));
        values.SetVector("_BlurParams", {strength, growth, divisor, offset});
        values.SetTexture("_BlitTexture", from);
        values.SetFloat("_BlitMipLevel", enableMipMaps && reach > 0 ? std::log2(reach) : 0);
        pass.SetTarget(to);
        pass.Draw(material, std::move(values));
        from = to;
    }
    pass.SetGlobal("_GlobalUIBGBlurTexture", destination);
    passes.push_back(std::move(pass));
}

// ---- images

namespace {

// Shared by all blur components. The feature exists before any image uses it, so settings can be
// written to it at any time.
struct BlurUse {
    std::function<bool(const SceneObject&)> isSuppressed;
    std::shared_ptr<UIBGBlurFeature> feature = std::make_shared<UIBGBlurFeature>();
    int images = 0;
};
ProcessState<BlurUse> blurUse;

/// The game is blurred only while an image shows it.
void CountImages(int more) {
    // `more` is 1 or -1. Only the steps from 0 to 1 and from 1 to 0 touch the renderer; a second
    // image merely raises the count.
    const int before = std::exchange(blurUse->images, blurUse->images + more);
    if (before == 0) Renderer::AddFeature(blurUse->feature);
    if (blurUse->images == 0) Renderer::RemoveFeature(blurUse->feature);
    Renderer::ShowAnew();
}

}  // namespace

void UIBGBlurSettings::Created() {
    // The cast limits the assignment to the BlurConfig part, so the feature's intensity, material
    // and textures stay. Nothing puts the former values back when this component goes.
    static_cast<BlurConfig&>(*blurUse->feature) = blur;
}

void UIBGBlurObject::SetSuppressBlurForGameObject(std::function<bool(const SceneObject&)> predicate) {
    blurUse->isSuppressed = std::move(predicate);
}

void UIBGBlurObject::Created() {
    image = Get<Image>();
    if (!image) {
        Log::Error("{}: there is no image to blur", Place());
        return SwitchOn(false);
    }
    // Kept from before the first blur, for DeactivateBlur to put back. A look given to the image
    // after this is lost once a blur ends.
    originalMaterial = image->GetMaterial();
    originalColor = image->GetColor();
}

void UIBGBlurObject::TryActivateBlur() {
    if (isBlurActive || !image || blurMaterial.empty()) return;
    // Asked only on activation: a new predicate does not end a blur that is already shown.
    if (blurUse->isSuppressed && blurUse->isSuppressed(Object())) return;
    isBlurActive = true;
    image->SetMaterial(Material::Make(blurMaterial));
    image->SetColor(blurColor);
    CountImages(1);
}

void UIBGBlurObject::DeactivateBlur() {
    if (!isBlurActive) return;
    isBlurActive = false;
    // The image may be gone by now, but the count below must fall all the same, or the feature
    // would stay in the renderer.
    if (image) {
        image->SetMaterial(originalMaterial);
        image->SetColor(originalColor);
    }
    CountImages(-1);
}

}  // namespace client
