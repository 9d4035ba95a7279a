/*
 * Scales a rectangle about the pressed point and brings it back. SetTarget notes the place and
 * size at rest, and the other steps reckon from these, not from what a running tween shows.
 * `isShrunk` tells where the last order leads: with it set the target is small or shrinking,
 * without it at rest or on its way back. SetTarget must come first; AreaAtRest relies on a target.
 */
#include "ui/widgets/buttons/press_scale.h"

#include <glm/common.hpp>

#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"

namespace client {

namespace {

constexpr float duration = 0.1f, overshoot = 5;

}  // namespace

float ScreenQuad::GetPointSide(glm::vec2 point, glm::vec2 a, glm::vec2 b) {
    return (point.x - b.x) * (a.y - b.y) - (a.x - b.x) * (point.y - b.y);
}

bool ScreenQuad::IsPointInTriangle(glm::vec2 point, glm::vec2 a, glm::vec2 b, glm::vec2 c) {
    // Signs that differ put the point outside. Either turning direction of the corners will do, so
    // mirrored rectangles work too.
    const float ab = GetPointSide(point, a, b), bc = GetPointSide(point, b, c), ca = GetPointSide(point, c, a);
    const bool isBelow = ab < 0 || bc < 0 || ca<0, isAbove = ab> 0 || bc > 0 || ca > 0;
    return !(isBelow && isAbove);
}

bool ScreenQuad::Contains(glm::vec2 point) const {
    // Two triangles that share the diagonal from the lower left to the upper right corner.
    return IsPointInTriangle(point, corners[0], corners[1], corners[2]) ||
           IsPointInTriangle(point, corners[2], corners[3], corners[0]);
}

void PressScale::SetTarget(RectTransform& rect) {
    // Values read in mid-press would be wrong: a scale of 0.9 taken for rest would shrink to 0.81
    // at the next press.
    if (Moves(rect) && (isShrunk || tween.IsRunning())) return;
    target = &rect;
    restPosition = rect.LocalPosition();
    restScale = rect.LocalScale();
}

ScreenQuad PressScale::AreaAtRest() const {
    const auto position = target->LocalPosition(), scale = target->LocalScale();
    // Put at rest just for the measuring and set back below, so a running tween goes on from where
    // it was.
    target->SetLocalPosition(restPosition);
    target->SetLocalScale(restScale);
    const auto bounds = target->Bounds();
    const ScreenQuad area{
        {CanvasToScreen(*target, {bounds.x, bounds.y}), CanvasToScreen(*target, {bounds.x, bounds.Top()}),
         CanvasToScreen(*target, {bounds.Right(), bounds.Top()}), CanvasToScreen(*target, {bounds.Right(), bounds.y})}};
    target->SetLocalPosition(position);
    target->SetLocalScale(scale);
    return area;
}

void PressScale::Shrink(glm::vec2 pressedAt, float size) {
    if (isShrunk || !target) return;
    isShrunk = true;
    glm::vec3 position = restPosition;
    const auto* around = target->Object().Parent() ? target->Object().Parent()->RectOrNull() : nullptr;
    // Moves toward the finger by the share that the scale takes away. With rest at 0, the finger
    // at 100 and a size of 0.9 the place becomes 10, and the point under the finger is at 10 + 90
    // = 100 as before. Without a parent rectangle or a point on it, the place stays at rest.
    if (const auto finger = around ? ScreenToLocal(*around, pressedAt) : std::nullopt)
        position = glm::mix(glm::vec3(*finger, restPosition.z), restPosition, size);
    tween.Kill();
    tween = Tween::Sequence(target.Get())
                .Append(TweenScale(*target, restScale * size, duration).SetEase(Ease::OutBack, overshoot))
                .Join(TweenLocalPosition(*target, position, duration).SetEase(Ease::OutBack, overshoot))
                .SetUnscaled();
}

void PressScale::Return(bool isImmediate, bool keepsPlace) {
    if (!target || (!isShrunk && !tween.IsRunning())) return;
    // Not shrunk but still running means that it is already returning, or punching. That tween is
    // left to finish unless the return is immediate.
    const bool isOnItsWay = !std::exchange(isShrunk, false);
    if (isImmediate) {
        tween.Kill();
        target->SetLocalScale(restScale);
        if (!keepsPlace) target->SetLocalPosition(restPosition);
    } else if (!isOnItsWay) {
        tween.Kill();
        tween = Tween::Sequence(target.Get())
                    .Append(TweenScale(*target, restScale, duration).SetEase(Ease::OutBack, overshoot))
                    .SetUnscaled();
        if (!keepsPlace)
            tween.Join(TweenLocalPosition(*target, restPosition, duration).SetEase(Ease::OutBack, overshoot));
    }
}

void PressScale::Punch(float size) {
    if (!target) return;
    // Marked as not shrunk from the start, so that a later Return lets the punch run out.
    isShrunk = false;
    tween.Kill();
    tween = Tween::Sequence(target.Get())
                .Append(TweenScale(*target, restScale * size, duration).SetEase(Ease::OutBack, overshoot))
                .Append(TweenScale(*target, restScale, duration).SetEase(Ease::OutBack, overshoot))
                .Join(TweenLocalPosition(*target, restPosition, duration).SetEase(Ease::OutBack, overshoot))
                .SetUnscaled();
}

}  // namespace client
