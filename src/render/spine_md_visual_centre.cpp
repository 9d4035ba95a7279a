#include "engine/anim/skeleton.h"
#include "engine/base/log.h"
#include "engine/scene/transform.h"
#include "render/spine_md.h"
#include "render/visual_centre.h"

namespace client {

bool SpineMD::TryRefreshVisualCenterAnchor(const std::string& idleAnimationName) {
    ClearVisualCenterAnchor();
    try {
        const auto* shown = SkeletonComponent();
        if (!shown) throw std::runtime_error("Spine 骨架尚未初始化");
        const auto layout = SpineVisualCenterSampler::TryCalculateIdleVisualLayout(*shown, idleAnimationName);
        if (!visualCenterAnchor)
            visualCenterAnchor = &SceneObject::Make("VisualCenterAnchor", &Object()).GetTransform();
        visualCenterAnchor->SetPosition(skeleton->GetTransform().PointToWorld({layout.centre, 0}));
        visualCenterAnchor->Object().SetActive(true);
        idleVisualBounds = layout.bounds;
        return true;
    } catch (const std::runtime_error& error) {
        Log::Error("[SpineMD] 建立視覺中心失敗。model:{}, animation:{}, error:{}", Object().Name(), idleAnimationName,
                   error.what());
        return false;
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
