#pragma once

#include <optional>

#include "engine/scene/binding.h"
#include "engine/ui/pointer.h"

namespace engine {

class RectTransform;
class ScrollBar;

/// How far the content may be pulled over its ends.
enum class ScrollMovement { Unrestricted, Elastic, Clamped };
ENUM_NAMES(ScrollMovement, Unrestricted, Elastic, Clamped)

/// Moves a content behind a viewport. Positions are fractions: 0 is left or bottom, 1 right or top.
class ScrollArea : public Component, public DragHandler, public WheelHandler {
    DESCRIBE(ScrollArea, Component,
             FIELDS(content, OPTIONAL(viewport), isHorizontal, isVertical, movement, elasticity, hasInertia, slowdown,
                    wheelSpeed, OPTIONAL(horizontalBar), OPTIONAL(verticalBar), changed))

 public:
    /// The new position, whoever moved it.
    BoundEvent<glm::vec2> changed{this};

    RectTransform* Content() const { return content.Get(); }
    void SetContent(RectTransform* rect);
    /// Its own rectangle when none was given.
    RectTransform& Viewport() const;

    glm::vec2 Position() const;
    /// An axis on which everything fits does not move.
    void SetPosition(glm::vec2 fraction);
    glm::vec2 Velocity() const { return velocity; }
    /// Moves the content under a finger or a fling that goes on, as when something was added before what shows.
    void Shift(glm::vec2 step);
    void SetVelocity(glm::vec2 unitsPerSecond) { velocity = unitsPerSecond; }
    void StopMovement() { velocity = {0, 0}; }
    /// Takes back at once what lies beyond an end, as when the content became shorter.
    void KeepInside();

    bool isHorizontal = true, isVertical = true;
    ScrollMovement movement = ScrollMovement::Elastic;
    float elasticity = 0.1f;  ///< seconds to spring back, about
    bool hasInertia = true;
    float slowdown = 0.135f;  ///< part of the speed that is left after a second
    float wheelSpeed = 1;     ///< 1 moves 40 units for a notch

    void OnBeforeDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnWheel(PointerEvent& event) override;

 protected:
    void Created() override;
    void Enabled() override;
    void LateUpdate() override;
    void Disabled() override;
    /// Moves the content; every way of scrolling ends here.
    virtual void SetContentPosition(glm::vec2 anchored);

 private:
    struct State {
        glm::vec2 place, size, view;
        friend bool operator==(const State&, const State&) = default;
    };

    State Now() const;
    /// From now on every change is told.
    void Watch();
    /// Moves it as the player does: only along the axes that scroll.
    void Scroll(glm::vec2 to);
    /// How far the content, moved by so much, would lie beyond the viewport: 0 where it covers it.
    glm::vec2 Beyond(glm::vec2 step) const;
    void ShowBars();
    void TellIfMoved();

    Ref<RectTransform> content, viewport;
    Ref<ScrollBar> horizontalBar, verticalBar;
    glm::vec2 velocity{0, 0}, contentThen{0, 0}, lastContent{0, 0}, pointerThen{0, 0};
    std::optional<int> dragger;  // the pointer that drags it
    std::optional<State> told;
};

}  // namespace engine
