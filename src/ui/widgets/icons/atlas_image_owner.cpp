/*
 * Loads a sprite into an image, hiding the image meanwhile and then revealing or fading it in.
 * Calls can overlap, so after waiting each one checks that it still counts before touching the
 * shared state.
 */
#include "ui/widgets/icons/atlas_image_owner.h"

#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"

namespace client {

REGISTER(AtlasImageOwner)

AtlasImageOwner& AtlasImageOwner::Of(const Image& image) {
    return image.Object().GetOrAdd<AtlasImageOwner>();
}

Task<> AtlasImageOwner::LoadAsync(Ref<Image> image, std::string key, CancelToken token, bool revealObject, float fade) {
    if (!image) co_return;
    const bool isReused = image == target && key == currentKey && image->GetSprite();
    // While a load for the same image is pending, the state remembered first is kept, as the
    // image's present one may not be what its user set.
    if (!pending || image != target) intendedEnabled = image->IsSwitchedOn();
    pending = true;
    target = image;
    currentKey = key;
    const auto load = loads.Begin();
    fadeTween.Kill();
    if (!isReused) {
        if (revealObject)
            image->Object().SetActive(false);
        else
            image->SetColor(Color::white.WithAlpha(0));
    }

    co_await images.LoadAsync(image, key, token);
    // An outdated load leaves everything alone; a cancelled one that still counts cleans up
    // through Release.
    if (!load || !image) co_return;
    if (token.IsCancelled()) co_return Release();
    pending = false;
    image->SwitchOn(intendedEnabled);
    if (revealObject) {
        image->Object().SetActive(true);
    } else if (image->GetSprite()) {
        if (isReused || fade <= 0) co_return image->SetColor(Color::white);
        fadeTween = TweenColor(*image, Color::white, fade);
        co_await fadeTween;
    }
}

void AtlasImageOwner::Release() {
    loads.End();
    fadeTween.Kill();
    currentKey.clear();
    // The exchange makes sure the switch is put back once, and only if a load was under way.
    if (std::exchange(pending, false) && target) target->SwitchOn(intendedEnabled);
    images.ReleaseAll();
}

}  // namespace client
