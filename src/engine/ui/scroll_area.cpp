#include "engine/ui/scroll_area.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/slider.h"

namespace engine {
namespace {

/// Pulled over an end, the content follows the finger less and less.
float Rubber(float beyond, float viewLength) {
    const float much = std::abs(beyond) * 0.55f / viewLength + 1;
    return (1 - 1 / much) * viewLength * (beyond < 0 ? -1.0f : 1.0f);
}

}  // namespace

REGISTER(ScrollArea)

void ScrollArea::Created() {
    if (horizontalBar) horizontalBar->changed.Add([this](float value) { SetPosition({value, Position().y}); });
    if (verticalBar) verticalBar->changed.Add([this](float value) { SetPosition({Position().x, value}); });
}

RectTransform& ScrollArea::Viewport() const {
    return viewport ? *viewport : Rect();
}

void ScrollArea::SetContent(RectTransform* rect) {
    content = rect;
}

glm::vec2 ScrollArea::Position() const {
    if (!content) return {0, 1};
    const auto view = Viewport().Bounds();
    const auto area = content->BoundsIn(Viewport());
    const auto fraction = [](float viewStart, float viewLength, float start, float length, float whenFitting) {
        return length <= viewLength ? whenFitting : (viewStart - start) / (length - viewLength);
    };
    // Where all fits, the leading edge shows.
    return {fraction(view.x, view.width, area.x, area.width, 0), fraction(view.y, view.height, area.y, area.height, 1)};
}

void ScrollArea::SetPosition(glm::vec2 fraction) {
    if (!content) return;
    const auto view = Viewport().Bounds();
    const auto area = content->BoundsIn(Viewport());
    glm::vec2 step{0, 0};
    for (int axis = 0; axis < 2; ++axis) {
        const float spare = area.Size()[axis] - view.Size()[axis];
        if (spare > 0) step[axis] = view.LowerLeft()[axis] - fraction[axis] * spare - area.LowerLeft()[axis];
    }
    if (glm::length(step) > 0.001f) SetContentPosition(content->AnchoredPosition() + step);
    velocity = {0, 0};
    TellIfMoved();
}

void ScrollArea::KeepInside() {
    if (!content || isDragging) return;
    const glm::vec2 beyond = Beyond({0, 0});
    if (beyond != glm::vec2(0)) SetContentPosition(content->AnchoredPosition() - beyond);
}

void ScrollArea::SetContentPosition(glm::vec2 anchored) {
    const auto now = content->AnchoredPosition();
    if (!isHorizontal) anchored.x = now.x;
    if (!isVertical) anchored.y = now.y;
    if (anchored != now) content->SetAnchoredPosition(anchored);
}

glm::vec2 ScrollArea::Beyond(glm::vec2 step) const {
    if (movement == ScrollMovement::Unrestricted) return {0, 0};
    const auto view = Viewport().Bounds();
    const auto area = content->BoundsIn(Viewport());
    glm::vec2 beyond{0, 0};
    for (int axis = 0; axis < 2; ++axis) {
        const float viewLow = view.LowerLeft()[axis], viewHigh = view.UpperRight()[axis];
        const float low = area.LowerLeft()[axis] + step[axis], high = area.UpperRight()[axis] + step[axis];
        const bool isSmall = high - low < viewHigh - viewLow;
        // What is smaller than the viewport keeps to its leading edge: left, and top.
        if (isSmall)
            beyond[axis] = axis == 0 ? low - viewLow : high - viewHigh;
        else if (low > viewLow)
            beyond[axis] = low - viewLow;
        else if (high < viewHigh)
            beyond[axis] = high - viewHigh;
    }
    return beyond;
}

void ScrollArea::OnBeforeDrag(PointerEvent&) {
    velocity = {0, 0};
}

void ScrollArea::OnBeginDrag(PointerEvent& event) {
    if (!content) return;
    pointerThen = ScreenToLocal(Viewport(), event.position).value_or(glm::vec2(0));
    contentThen = content->AnchoredPosition();
    isDragging = true;
}

void ScrollArea::OnDrag(PointerEvent& event) {
    const auto pointer = ScreenToLocal(Viewport(), event.position);
    if (!isDragging || !content || !pointer) return;
    glm::vec2 to = contentThen + *pointer - pointerThen;
    const glm::vec2 beyond = Beyond(to - content->AnchoredPosition());
    to -= beyond;
    if (movement == ScrollMovement::Elastic) {
        const glm::vec2 view = Viewport().Size();
        for (int axis = 0; axis < 2; ++axis)
            if (view[axis] > 0) to[axis] += Rubber(beyond[axis], view[axis]);
    }
    SetContentPosition(to);
}

void ScrollArea::OnEndDrag(PointerEvent&) {
    isDragging = false;
}

void ScrollArea::OnWheel(PointerEvent& event) {
    if (!content) return;
    glm::vec2 step = glm::vec2(-event.wheel.x, -event.wheel.y) * wheelSpeed;
    if (isHorizontal && !isVertical && step.x == 0) step.x = -step.y;  // one wheel serves the only axis there is
    SetContentPosition(content->AnchoredPosition() + step -
                       (movement == ScrollMovement::Unrestricted ? glm::vec2(0) : Beyond(step)));
    TellIfMoved();
}

void ScrollArea::LateUpdate() {
    const float time = Clock::UnscaledDelta();
    if (!content || time <= 0) return;
    glm::vec2 to = content->AnchoredPosition();
    if (isDragging) {
        const glm::vec2 now = (to - lastContent) / time;
        velocity = hasInertia ? glm::mix(velocity, now, std::min(time * 10, 1.0f)) : glm::vec2(0);
    } else {
        const glm::vec2 beyond = Beyond({0, 0});
        for (int axis = 0; axis < 2; ++axis) {
            if (beyond[axis] != 0 && movement == ScrollMovement::Elastic) {
                // A damped spring; the last bit is taken in one step.
                const float left = beyond[axis] * std::exp(-time / std::max(elasticity, 0.001f) * 1.5f);
                to[axis] -= beyond[axis] - (std::abs(left) < 0.01f ? 0 : left);
                velocity[axis] = 0;
            } else if (hasInertia && velocity[axis] != 0) {
                velocity[axis] *= std::pow(slowdown, time);
                if (std::abs(velocity[axis]) < 1) velocity[axis] = 0;
                to[axis] += velocity[axis] * time;
            }
        }
        if (movement == ScrollMovement::Clamped) to -= Beyond(to - content->AnchoredPosition());
        if (to != content->AnchoredPosition()) SetContentPosition(to);
    }
    lastContent = content->AnchoredPosition();
    TellIfMoved();
}

void ScrollArea::TellIfMoved() {
    const glm::vec2 position = Position();
    ShowBars();
    if (glm::distance(position, toldPosition) < 1e-6f) return;
    const bool isFirst = toldPosition.x == -1 && toldPosition.y == -1;
    toldPosition = position;
    if (!isFirst || position != glm::vec2(0, 1)) changed(position);
}

void ScrollArea::ShowBars() {
    if (!content || (!horizontalBar && !verticalBar)) return;
    const glm::vec2 part = Viewport().Size() / glm::max(content->BoundsIn(Viewport()).Size(), glm::vec2(1));
    if (horizontalBar) {
        horizontalBar->SetSize(part.x);
        horizontalBar->SetValueSilently(Position().x);
    }
    if (verticalBar) {
        verticalBar->SetSize(part.y);
        verticalBar->SetValueSilently(Position().y);
    }
}

}  // namespace engine
