/*
 * Moves a content rectangle against a viewport by drag, wheel, bars or code, and gives its place
 * as a fraction per axis. Hidden measures how far the content reaches past each edge, Beyond turns
 * that into the correction that brings it back, and SetContentPosition makes the move. During a
 * drag OnDrag places the content and LateUpdate only measures its velocity; afterwards LateUpdate
 * runs inertia and the spring. TellIfMoved then refreshes the bars and raises the event if
 * position or sizes differ from those last told.
 */
#include "engine/ui/scroll_area.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/slider.h"

namespace engine {
namespace {

/// How much of a content lies beyond the viewport: left of it and below, right of it and above. Measured at each edge
/// by itself: in a long list the far one is not known as exactly as the near one.
struct Hidden {
    // Negative where a gap shows. With a viewport from 0 to 100 and a content from -30 to 200, low
    // is 30 and high is 100; moving the content by +30 makes them 0 and 130.
    glm::vec2 low, high;

    Hidden(const RectTransform& content, const RectTransform& viewport) {
        const auto corners = content.WorldCorners();
        const glm::vec2 a = viewport.PointToLocal(corners[0]), b = viewport.PointToLocal(corners[2]);
        const auto view = viewport.Bounds();
        low = view.LowerLeft() - glm::min(a, b);
        high = glm::max(a, b) - view.UpperRight();
    }
};

/// Pulled over an end, the content follows the finger less and less.
float Rubber(float beyond, float viewLength) {
    // The result stays below viewLength, which must be above 0. For a view of 100, a pull of 100
    // beyond the end shows as about 35.
    const float much = std::abs(beyond) * 0.55f / viewLength + 1;
    return (1 - 1 / much) * viewLength * (beyond < 0 ? -1.0f : 1.0f);
}

/// What is left of the way back to an end after so many seconds. It never skips the last bit: who loads more beyond an
/// end waits until the content is almost there again.
float Spring(float beyond, float seconds, float elasticity) {
    constexpr float last = 0.05f;
    if (std::abs(beyond) <= last) return 0;
    const float left = std::abs(beyond) * std::exp(-1.5f * seconds / std::max(elasticity, 0.001f));
    // The floor of 0.04 lies below the limit above, so even a very long frame stops just short of
    // the end and the next call returns 0. With an elasticity of 0.1, 10 units shrink to about 7.4
    // in 0.02 seconds.
    return std::copysign(std::max(left, 0.8f * last), beyond);
}

}  // namespace

REGISTER(ScrollArea)

void ScrollArea::Created() {
    // Each bar changes its own axis and passes the other on as it is. ShowBars sets the bars
    // silently, so that this does not call itself in a circle.
    if (horizontalBar) horizontalBar->changed.Add([this](float value) { SetPosition({value, Position().y}); });
    if (verticalBar) verticalBar->changed.Add([this](float value) { SetPosition({Position().x, value}); });
}

RectTransform& ScrollArea::Viewport() const {
    return viewport ? *viewport : Rect();
}

void ScrollArea::SetContent(RectTransform* rect) {
    content = rect;
    // Forgets the old content's state, so that the new one's starting place is not told as a move.
    // If the area is not live, Enabled records it later.
    told.reset();
    if (IsLive()) Watch();
}

void ScrollArea::Enabled() {
    Watch();
}

void ScrollArea::Watch() {
    // Records a starting state only where there is none, so it must run before a move for that
    // move to be noticed.
    if (content && !told) told = Now();
}

glm::vec2 ScrollArea::Position() const {
    glm::vec2 fraction{0, 1};  // where all fits, the leading edge shows
    if (!content) return fraction;
    const Hidden hidden(*content, Viewport());
    for (int axis = 0; axis < 2; ++axis) {
        const float low = hidden.low[axis], high = hidden.high[axis];
        // Reckoned from the nearer edge: low 30 and high 100 give 30 / 130, about 0.23. A sum of 0
        // or less means that the content fits, and the default stays.
        if (low + high > 0) fraction[axis] = low < high ? low / (low + high) : 1 - high / (low + high);
    }
    return fraction;
}

void ScrollArea::SetPosition(glm::vec2 fraction) {
    if (!content) return;
    Watch();
    const Hidden hidden(*content, Viewport());
    glm::vec2 step{0, 0};
    for (int axis = 0; axis < 2; ++axis) {
        const float low = hidden.low[axis], high = hidden.high[axis], part = fraction[axis];
        // Both forms are equal in algebra, but each leans on the edge nearer to the goal. With low
        // 30 and high 100, part 0 gives a step of 30 and part 1 a step of -100, which leaves
        // nothing hidden at that end.
        if (low + high > 0) step[axis] = part < 0.5f ? low - part * (low + high) : (1 - part) * (low + high) - high;
    }
    if (glm::length(step) > 0.001f) SetContentPosition(content->AnchoredPosition() + step);
    velocity = {0, 0};
    TellIfMoved();
}

// Moves the drag's origin and the last measured position along, so a running drag goes on without
// a jump and the step does not count as velocity. Needs a content.
void ScrollArea::Shift(glm::vec2 step) {
    contentThen += step;
    lastContent += step;
    SetContentPosition(content->AnchoredPosition() + step);
}

void ScrollArea::KeepInside() {
    if (content && !dragger) Scroll(content->AnchoredPosition() - Beyond({0, 0}));
}

void ScrollArea::SetContentPosition(glm::vec2 anchored) {
    content->SetAnchoredPosition(anchored);
}

void ScrollArea::Scroll(glm::vec2 to) {
    const auto now = content->AnchoredPosition();
    // An axis that may not scroll keeps its present value, whatever the caller worked out.
    if (!isHorizontal) to.x = now.x;
    if (!isVertical) to.y = now.y;
    if (to != now) SetContentPosition(to);
}

// Gives what must be subtracted from the position, after a move by step, to be inside again. A gap
// of 20 at the low edge of a long content gives 20, one at the high edge gives -20.
glm::vec2 ScrollArea::Beyond(glm::vec2 step) const {
    glm::vec2 beyond{0, 0};
    if (movement == ScrollMovement::Unrestricted) return beyond;
    const Hidden hidden(*content, Viewport());
    for (int axis = 0; axis < 2; ++axis) {
        const float low = hidden.low[axis] - step[axis], high = hidden.high[axis] + step[axis];
        if (low + high < 0)  // what is smaller than the viewport keeps to the side, or the middle, where its pivot is
            beyond[axis] = (low + high) * content->Pivot()[axis] - low;
        else if (low < 0)
            beyond[axis] = -low;
        else if (high < 0)
            beyond[axis] = high;
        if (std::abs(beyond[axis]) < 0.001f) beyond[axis] = 0;  // no more than rounding
    }
    return beyond;
}

void ScrollArea::OnBeforeDrag(PointerEvent&) {
    velocity = {0, 0};
}

void ScrollArea::OnBeginDrag(PointerEvent& event) {
    // The first pointer keeps the drag; a second finger is ignored until it ends.
    if (!content || dragger) return;
    pointerThen = ScreenToLocal(Viewport(), event.position).value_or(glm::vec2(0));
    contentThen = content->AnchoredPosition();
    dragger = event.pointer;
}

void ScrollArea::OnDrag(PointerEvent& event) {
    const auto pointer = ScreenToLocal(Viewport(), event.position);
    if (dragger != event.pointer || !content || !pointer) return;
    // Reckoned from the start of the drag rather than step by step, so the finger keeps its spot
    // on the content after a pull over the end and back.
    glm::vec2 to = contentThen + *pointer - pointerThen;
    const glm::vec2 beyond = Beyond(to - content->AnchoredPosition());
    to -= beyond;
    if (movement == ScrollMovement::Elastic) {
        const glm::vec2 view = Viewport().Size();
        for (int axis = 0; axis < 2; ++axis)
            if (view[axis] > 0) to[axis] += Rubber(beyond[axis], view[axis]);
    }
    Scroll(to);
}

void ScrollArea::OnEndDrag(PointerEvent& event) {
    if (dragger == event.pointer) dragger.reset();
}

void ScrollArea::Disabled() {
    dragger.reset();
    velocity = {0, 0};
}

void ScrollArea::OnWheel(PointerEvent& event) {
    if (!content) return;
    glm::vec2 step = -event.wheel * wheelSpeed * 40.0f;
    if (isHorizontal && !isVertical && step.x == 0) step.x = -step.y;  // one wheel serves the only axis there is
    Watch();
    // The wheel stops at the ends at once, in elastic areas too.
    Scroll(content->AnchoredPosition() + step - Beyond(step));
    TellIfMoved();
}

void ScrollArea::LateUpdate() {
    const float time = Clock::UnscaledDelta();
    // Without elapsed time there is no velocity to measure, and the division below would fail.
    if (!content || time <= 0) return;
    Watch();
    glm::vec2 to = content->AnchoredPosition();
    if (dragger) {
        const glm::vec2 now = (to - lastContent) / time;
        // Blends the new speed in, by a fifth at 0.02 seconds per frame, so that one uneven frame
        // does not decide how the content glides on.
        velocity = hasInertia ? glm::mix(velocity, now, std::min(time * 10, 1.0f)) : glm::vec2(0);
    } else {
        const glm::vec2 beyond = Beyond({0, 0});
        for (int axis = 0; axis < 2; ++axis) {
            if (beyond[axis] != 0 && movement == ScrollMovement::Elastic) {
                const float left = Spring(beyond[axis], time, elasticity);
                to[axis] += left - beyond[axis];
                // Rounds off what the many small steps have left, so the content comes to rest on
                // a clean thousandth.
                if (left == 0) to[axis] = std::round(to[axis] * 1000) / 1000;
                velocity[axis] = 0;
            } else if (hasInertia && velocity[axis] != 0) {
                // slowdown is the share of speed left after one second, whatever the frame rate:
                // 0.25 leaves half after half a second.
                velocity[axis] *= std::pow(slowdown, time);
                if (std::abs(velocity[axis]) < 1) velocity[axis] = 0;
                to[axis] += velocity[axis] * time;
            }
        }
        if (movement == ScrollMovement::Clamped) to -= Beyond(to - content->AnchoredPosition());
        Scroll(to);
    }
    lastContent = content->AnchoredPosition();
    TellIfMoved();
}

ScrollArea::State ScrollArea::Now() const {
    return {content->AnchoredPosition(), content->Size(), Viewport().Size()};
}

void ScrollArea::TellIfMoved() {
    ShowBars();
    const State now = Now();
    // The sizes are part of the state, so a content that grows is told too, even if it has not
    // moved.
    if (std::exchange(told, now) != now) changed(Position());
}

void ScrollArea::ShowBars() {
    if (!content || (!horizontalBar && !verticalBar)) return;
    // The visible share: a view of 200 on a content of 800 gives 0.25. The lower limit of 1 avoids
    // dividing by zero for an empty content.
    const glm::vec2 part = Viewport().Size() / glm::max(content->Size(), glm::vec2(1));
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
