/*
 * Finds which fraction of a camera's picture, or of the display, the screens' frame covers. The
 * frame's corners are converted to pixels and divided by the part that the camera fills; without a
 * usable frame a centred 16 : 9 rectangle is computed. The point and aspect functions both build
 * on that rectangle.
 */
#include "core/fixed_ratio_viewport.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/base/process_state.h"
#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"

namespace client {
namespace {

constexpr float defaultFixedAspect = 16 / 9.0f;
ProcessState<Ref<RectTransform>> fixedRatio;

/// The part of the display that a camera fills, in pixels.
Rectangle PartOf(const Camera* camera) {
    // At least one pixel each way, so that later divisions by this size never meet a zero.
    if (!camera) return {0, 0, float(std::max(Screen::Width(), 1)), float(std::max(Screen::Height(), 1))};
    const auto view = camera->View();
    const auto& part = view.lens.viewport;
    return {part.x * view.picture.x, part.y * view.picture.y, part.width * view.picture.x,
            part.height * view.picture.y};
}

}  // namespace

void FixedRatioViewportUtility::SetFixedRatio(const Ref<RectTransform>& frame) {
    *fixedRatio = frame;
}

Rectangle FixedRatioViewportUtility::GetFixedRatioViewportRect(const Camera* camera) {
    if (const auto* frame = fixedRatio->Get()) {
        const Rectangle bounds = frame->Bounds(), part = PartOf(camera);
        const auto fraction = [&](glm::vec2 corner) {
            // Corners outside the camera's part are pulled to its edge, so only the overlap
            // remains.
            return glm::clamp((CanvasToScreen(*frame, corner) - part.LowerLeft()) / part.Size(), 0.0f, 1.0f);
        };
        const glm::vec2 one = fraction(bounds.LowerLeft()), other = fraction(bounds.UpperRight());
        const auto found = Rectangle::Between(glm::min(one, other), glm::max(one, other));
        // A frame without size, or wholly outside the camera's part, leaves nothing here and falls
        // through to the centred one.
        if (found.width > 0 && found.height > 0) return found;
    }
    return GetFallbackFixedRatioViewportRect(camera);
}

Rectangle FixedRatioViewportUtility::GetFallbackFixedRatioViewportRect(const Camera* camera) {
    const glm::vec2 size = PartOf(camera).Size();
    const float aspect = size.x > 0 && size.y > 0 ? size.x / size.y : defaultFixedAspect;
    // Only the side that is too long shrinks. For 2400 x 1080 the aspect is 2.22, so width is 1.78
    // / 2.22 = 0.8 and height stays 1; the result is {0.1, 0, 0.8, 1}.
    const float width = std::min(defaultFixedAspect / aspect, 1.0f),
                height = std::min(aspect / defaultFixedAspect, 1.0f);
    return {(1 - width) / 2, (1 - height) / 2, width, height};
}

glm::vec2 FixedRatioViewportUtility::FixedRatioPointToCameraViewport(const Camera* camera, glm::vec2 fixedRatioPoint) {
    const auto frame = GetFixedRatioViewportRect(camera);
    return frame.LowerLeft() + fixedRatioPoint * frame.Size();
}

float FixedRatioViewportUtility::GetEffectiveAspect(const Camera* camera, float fallbackAspect) {
    const float fallback = fallbackAspect > 0 ? fallbackAspect : defaultFixedAspect;
    const float aspect = camera ? camera->View().Aspect() : 0;
    const auto frame = GetFixedRatioViewportRect(camera);
    // Fractions have no shape of their own, so the camera's aspect is multiplied back in: 0.8 *
    // 2.22 / 1 gives 1.78, which is 16 : 9.
    return frame.width * (aspect > 0 ? aspect : fallback) / frame.height;
}

}  // namespace client
