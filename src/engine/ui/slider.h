#pragma once

#include "engine/ui/control.h"

namespace engine {

enum class SlideDirection { RightUp, LeftDown };  // towards larger values
ENUM_NAMES(SlideDirection, RightUp, LeftDown)

/// A handle on a track, for a number between two others.
class Slider : public Control, public DragHandler {
    DESCRIBE(Slider, Control,
             FIELDS(least, most, value, isWhole, isUpright, direction, OPTIONAL(fill), OPTIONAL(handle), changed))

 public:
    BoundEvent<float> changed{this};

    float Value() const { return value; }
    /// From 0 to 1.
    float Fraction() const;
    /// Raises the event if that is new.
    void SetValue(float newValue);
    void SetValueSilently(float newValue);
    void SetRange(float newLeast, float newMost);

    void OnPointerDown(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent&) override {}
    void OnDrag(PointerEvent& event) override { Follow(event); }
    void OnEndDrag(PointerEvent&) override {}

 private:
    void Enabled() override;
    void Follow(const PointerEvent& event);
    void Show();

    float least = 0, most = 1, value = 0;
    bool isWhole = false, isUpright = false;
    SlideDirection direction = SlideDirection::RightUp;
    Ref<RectTransform> fill;    ///< covers the track up to the value
    Ref<RectTransform> handle;  ///< stands at the value
};

/// Shows and moves a part of a whole; also used as a gauge, whose `size` is what it is filled with. The handle moves in
/// its parent, the sliding area.
class ScrollBar : public Control, public DragHandler {
    DESCRIBE(ScrollBar, Control, FIELDS(value, size, isUpright, direction, OPTIONAL(handle), changed))

 public:
    BoundEvent<float> changed{this};

    float Value() const { return value; }
    void SetValue(float newValue);
    void SetValueSilently(float newValue);
    float Size() const { return size; }
    void SetSize(float newSize);
    RectTransform* Handle() const { return handle.Get(); }

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent&) override {}

 private:
    void Enabled() override;
    void Show();

    float value = 0, size = 0.2f;  // fractions of the track
    bool isUpright = false;
    SlideDirection direction = SlideDirection::RightUp;
    Ref<RectTransform> handle;
    float grabbedAt = 0, valueThen = 0;
};

}  // namespace engine
