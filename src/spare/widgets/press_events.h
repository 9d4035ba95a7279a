#pragma once

#include <functional>

#include "engine/scene/binding.h"
#include "engine/ui/pointer.h"

namespace client {

using namespace engine;

/// Hears of every press inside its rectangle, whatever lies in front.
class ClickRect : public Component {
    DESCRIBE(ClickRect, Component, FIELDS(eventList))

 public:
    BoundEvent<> eventList{this};

 private:
    void Update() override;
};

/// Beside a toggle: tells when the player switches it on, and which of its siblings it is.
class ClickToggle : public Component, public PointerDownHandler {
    DESCRIBE(ClickToggle, Component)

 public:
    std::function<void(int index)> OnToggleClickedIsOn;

    void OnPointerDown(PointerEvent&) override {}
    void OnPointerUp(PointerEvent& event) override;
};

/// Tells while it is held: once a frame, after the first moment.
class UIPointerHoldEvent : public Component, public PointerDownHandler {
    DESCRIBE(UIPointerHoldEvent, Component, FIELDS(holdThreshHold, OnDown, OnHold, OnUp))

 public:
    float holdThreshHold = 0.3f;  ///< seconds of play
    BoundEvent<> OnDown{this}, OnHold{this}, OnUp{this};

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

 private:
    void Update() override;
    void Disabled() override { isDown = false; }

    bool isDown = false;
    float holdTimer = 0;
};

}  // namespace client
