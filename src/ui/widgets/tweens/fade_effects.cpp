/*
 * Plays looping tweens on a label or an image, and fades items in one after another.
 * ItemAnimationMgr gathers the items whose alpha it sets, and FadeInOneByOne starts one of them
 * per frame. Once post production is set, further items are left as they are until Reset.
 */
#include "ui/widgets/tweens/fade_effects.h"

#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "engine/task/waits.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(TextAlphaTween)
REGISTER(ImageSacleTween)
REGISTER(ItemAnimation)

void TextAlphaTween::Started() {
    if (auto* text = Get<Label>()) TweenAlpha(*text, fAlpha, fTime).SetLoops(count, loopType);
}

void ImageSacleTween::OnPlay() {
    auto* image = Get<Image>();
    if (!image) return;
    // Earlier tweens would go on writing the same scale and color.
    size.Kill();
    fade.Kill();
    auto& place = GetTransform();
    place.SetLocalScale(place.LocalScale() * fStartSacle);
    size = TweenScale(place, glm::vec3(fEndSacle), fTime).SetLoops(count, loopType);
    image->SetColor(Color::white.WithAlpha(fStartAlpha));
    fade = TweenAlpha(*image, fEndtAlpha, fTime).SetLoops(count, loopType);
}

void ImageSacleTween::Disabled() {
    auto* image = Get<Image>();
    if (!image) return;
    size.Kill();
    fade.Kill();
    GetTransform().SetLocalScale(glm::vec3(1));
    image->SetColor(Color::white);
}

CanvasGroup& ItemAnimation::Group() {
    return Object().GetOrAdd<CanvasGroup>();
}

void ItemAnimation::SetAlpha(float value) {
    // A running fade would overwrite the value.
    fade.Kill();
    Group().SetAlpha(value);
}

void ItemAnimation::SetFadeIn() {
    fade.Kill();
    fade = TweenAlpha(Group(), 1, 0.2f);
}

void ItemAnimationMgr::SetAlpha(ItemAnimation& item, float value) {
    if (isPostProduction) return;
    items->push_back(&item);
    item.SetAlpha(value);
}

// Shares the list, so it outlives the waits. The list may be cleared during a frame, hence the
// second look at its size.
Task<> ItemAnimationMgr::FadeInOneByOne(std::shared_ptr<Items> items) {
    for (size_t i = 0; i < items->size(); ++i) {
        co_await NextFrame();
        if (i < items->size() && (*items)[i]) (*items)[i]->SetFadeIn();
    }
}

void ItemAnimationMgr::SetIsPostProduction(bool isDone) {
    isPostProduction = isDone;
    if (!isDone) items->clear();
}

void ItemAnimationMgr::Reset() {
    // Has to come before the clearing below, which forgets the items.
    for (const auto& item : *items)
        if (item) item->SetAlpha(1);
    SetIsPostProduction(false);
}

}  // namespace client
