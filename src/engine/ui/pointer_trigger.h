#pragma once

#include "engine/scene/binding.h"
#include "engine/ui/pointer.h"

namespace engine {

/// Lets code and assets hear of pointers on an object that is no control. Drags still go to the list around it.
class PointerTrigger : public Component, public PointerEnterHandler, public PointerDownHandler, public ClickHandler {
    DESCRIBE(PointerTrigger, Component, FIELDS(entered, left, pressed, released, clicked))

 public:
    BoundEvent<> entered{this}, left{this}, pressed{this}, released{this}, clicked{this};

 private:
    void OnPointerEnter(PointerEvent&) override { entered(); }
    void OnPointerExit(PointerEvent&) override { left(); }
    void OnPointerDown(PointerEvent&) override { pressed(); }
    void OnPointerUp(PointerEvent&) override { released(); }
    void OnPointerClick(PointerEvent&) override { clicked(); }
};

}  // namespace engine
