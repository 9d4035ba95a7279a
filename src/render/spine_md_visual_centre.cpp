/*
 * Keeps an anchor at the visual centre of a Spine model's idle animation, together with the bounds
 * of that animation. A refresh withdraws the old anchor, waits in MeasureIdle until the pixels can
 * be read, and then takes the layout from the sampler, which by then usually has it ready. The
 * stored bounds are also the sign that the anchor may be handed out.
 */
#include "engine/anim/skeleton.h"
#include "engine/base/log.h"
#include "engine/scene/transform.h"
#include "engine/task/waits.h"
#include "render/spine_md.h"
#include "render/visual_centre.h"

namespace client {

/// Works out what shows of it, for whoever asks later. Drawing has given up the pixels, and to read them back takes
/// longer than a frame.
Task<> SpineMD::MeasureIdle(std::string animation, CancelToken token) {
    using namespace SpineVisualCenterSampler;
    const auto* shown = SkeletonComponent();
    if (!shown || !NeedsPixels(*shown, animation)) co_return;
    const auto data = shown->Data();
    // The condition holds its own shared pointer, so the data stays alive even if the skeleton is
    // replaced during the wait.
    if (!data->HasPixels()) co_await Until([data] { return data->HasPixels(); }, token ? token : CancelToken(this));
    try {
        // Fetched again, since the component may have gone meanwhile. The result is dropped: the
        // call is made to fill the sampler's store.
        if (const auto* now = SkeletonComponent()) TryCalculateIdleVisualLayout(*now, animation);
    } catch (const std::runtime_error&) {  // whoever needs it will tell
    }
}

Task<bool> SpineMD::TryRefreshVisualCenterAnchorAsync(std::string idleAnimationName, CancelToken token) {
    ClearVisualCenterAnchor();
    co_await MeasureIdle(idleAnimationName, token);
    try {
        const auto* shown = SkeletonComponent();
        if (!shown) throw std::runtime_error("Spine 骨架尚未初始化");
        const auto layout = SpineVisualCenterSampler::TryCalculateIdleVisualLayout(*shown, idleAnimationName);
        if (!visualCenterAnchor)
            visualCenterAnchor = &SceneObject::Make("VisualCenterAnchor", &Object()).GetTransform();
        visualCenterAnchor->SetPosition(skeleton->GetTransform().PointToWorld({layout.centre, 0}));
        visualCenterAnchor->Object().SetActive(true);
        // Set last, so that VisualCenterAnchor() gives null until the anchor has its place.
        idleVisualBounds = layout.bounds;
        co_return true;
    } catch (const std::runtime_error& error) {
        Log::Error("[SpineMD] 建立視覺中心失敗。model:{}, animation:{}, error:{}", Object().Name(), idleAnimationName,
                   error.what());
        co_return false;
    }
}

void SpineMD::ClearVisualCenterAnchor() {
    idleVisualBounds.reset();
    if (visualCenterAnchor) visualCenterAnchor->Object().SetActive(false);
}

Transform* SpineMD::VisualCenterAnchor() const {
    return idleVisualBounds ? visualCenterAnchor.Get() : nullptr;
}

bool SpineMD::TryHitCurrentVisiblePixel(glm::vec2 point, glm::vec2 right, glm::vec2 up) const {
    const auto* shown = SkeletonComponent();
    return shown && SpineVisualCenterSampler::TryHitCurrentPosePixel(*shown, point, right, up);
}

}  // namespace client
