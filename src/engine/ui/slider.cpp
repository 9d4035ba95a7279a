/*
 * Turns a number into anchor fractions for a handle or fill, and pointer positions back into a
 * number. Setters clamp, store and lay out first, then raise the event only if the stored value
 * differs. A slider jumps to the pointer; a scroll bar moves by the distance dragged since the
 * press.
 */
#include "engine/ui/slider.h"

#include <algorithm>

#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"

namespace engine {
namespace {

/// The part of its parent from one fraction to another, along one axis.
void Span(RectTransform& rect, bool isUpright, float from, float to) {
    glm::vec2 min = rect.AnchorMin(), max = rect.AnchorMax();
    // As an index, isUpright picks x when false and y when true; the other axis keeps its anchors.
    min[isUpright] = from;
    max[isUpright] = to;
    rect.SetAnchors(min, max);
}

/// How far along a rectangle a pointer stands, from 0 to 1.
std::optional<float> FractionAt(const RectTransform& track, glm::vec2 screenPoint, bool isUpright) {
    const auto local = ScreenToLocal(track, screenPoint);
    const auto bounds = track.Bounds();
    const float length = bounds.Size()[isUpright];
    if (!local || length <= 0) return {};
    // Not limited here: a pointer past an end gives less than 0 or more than 1.
    return ((*local)[isUpright] - bounds.LowerLeft()[isUpright]) / length;
}

}  // namespace

REGISTER(Slider)
REGISTER(ScrollBar)

float Slider::Fraction() const {
    return most == least ? 0 : (value - least) / (most - least);
}

void Slider::SetValueSilently(float newValue) {
    // The ends may come in falling order, which std::clamp does not allow.
    newValue = std::clamp(newValue, std::min(least, most), std::max(least, most));
    value = isWhole ? std::round(newValue) : newValue;
    Show();
}

void Slider::SetValue(float newValue) {
    const float before = value;
    SetValueSilently(newValue);
    if (value != before) changed(value);
}

void Slider::SetRange(float newLeast, float newMost) {
    least = newLeast;
    most = newMost;
    SetValue(value);
    Show();
}

void Slider::Enabled() {
    Control::Enabled();
    Show();
}

void Slider::Show() {
    // For LeftDown the fraction is mirrored: at 0.25 the handle stands at 0.75 and the fill covers
    // 0.75 to 1.
    const float at = direction == SlideDirection::RightUp ? Fraction() : 1 - Fraction();
    if (fill)
        Span(*fill, isUpright, direction == SlideDirection::RightUp ? 0 : at,
             direction == SlideDirection::RightUp ? at : 1);
    if (handle) Span(*handle, isUpright, at, at);
}

void Slider::OnPointerDown(PointerEvent& event) {
    Control::OnPointerDown(event);
    Follow(event);
}

void Slider::Follow(const PointerEvent& event) {
    if (!CanBeUsed()) return;
    // Anchors are fractions of the parent, so the pointer is measured against that same rectangle.
    const auto* track = handle ? handle->Object().Parent() : &Object();
    if (auto at = FractionAt(track->Rect(), event.position, isUpright))
        SetValue(least + (most - least) * std::clamp(direction == SlideDirection::RightUp ? *at : 1 - *at, 0.0f, 1.0f));
}

void ScrollBar::Enabled() {
    Control::Enabled();
    Show();
}

void ScrollBar::SetValueSilently(float newValue) {
    value = std::clamp(newValue, 0.0f, 1.0f);
    Show();
}

void ScrollBar::SetValue(float newValue) {
    const float before = value;
    SetValueSilently(newValue);
    if (value != before) changed(value);
}

void ScrollBar::SetSize(float newSize) {
    size = std::clamp(newSize, 0.0f, 1.0f);
    Show();
}

void ScrollBar::Show() {
    if (!handle) return;
    // The handle can travel only what its size leaves free: value 0.5 and size 0.2 span 0.4 to
    // 0.6.
    const float at = (direction == SlideDirection::RightUp ? value : 1 - value) * (1 - size);
    Span(*handle, isUpright, at, at + size);
}

void ScrollBar::OnBeginDrag(PointerEvent& event) {
    const auto* track = handle ? handle->Object().Parent() : &Object();
    grabbedAt = FractionAt(track->Rect(), event.pressedAt, isUpright).value_or(0);
    valueThen = value;
}

void ScrollBar::OnDrag(PointerEvent& event) {
    const auto* track = handle ? handle->Object().Parent() : &Object();
    const auto at = FractionAt(track->Rect(), event.position, isUpright);
    if (!CanBeUsed() || !at || size >= 1) return;
    // The reverse of Show(): with size 0.2, a drag over 0.4 of the track changes the value by 0.5.
    const float step = (*at - grabbedAt) / (1 - size);
    SetValue(valueThen + (direction == SlideDirection::RightUp ? step : -step));
}

}  // namespace engine
