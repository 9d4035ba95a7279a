#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/base/ref.h"
#include "engine/device/input.h"
#include "engine/scene/scene_object.h"

namespace engine {

class Graphic;

/// What a pointer does, as handlers hear of it.
struct PointerEvent {
    int pointer = leftMouse;   ///< fingers from 0 up, mouse buttons below 0
    glm::vec2 position{0, 0};  ///< on the screen, in pixels
    glm::vec2 step{0, 0};      ///< since the last event
    glm::vec2 pressedAt{0, 0};
    glm::vec2 wheel{0, 0};
    Ref<SceneObject> under;    ///< the object in front under the pointer
    Ref<SceneObject> pressed;  ///< what was pressed, as long as a click may come of it
    Ref<SceneObject> dragged;
    bool isDragging = false;
    double downAt = 0;  ///< unscaled time of the press
};

// What a component can hear. An event goes to the nearest object, from the one under the pointer upwards, that has a
// live handler of its kind, and to all such handlers there.
struct PointerEnterHandler {
    virtual void OnPointerEnter(PointerEvent& event) = 0;
    virtual void OnPointerExit(PointerEvent& event) = 0;
};
struct PointerDownHandler {
    virtual void OnPointerDown(PointerEvent& event) = 0;
    virtual void OnPointerUp(PointerEvent& event) = 0;
};
struct ClickHandler {
    virtual void OnPointerClick(PointerEvent& event) = 0;
};
struct DragHandler {
    /// Pressed, and not yet dragged.
    virtual void OnBeforeDrag(PointerEvent&) {}
    virtual void OnBeginDrag(PointerEvent& event) = 0;
    virtual void OnDrag(PointerEvent& event) = 0;
    virtual void OnEndDrag(PointerEvent& event) = 0;
};
struct DropHandler {
    virtual void OnDrop(PointerEvent& event) = 0;
};
struct WheelHandler {
    virtual void OnWheel(PointerEvent& event) = 0;
};
struct SelectHandler {
    virtual void OnSelect() = 0;
    virtual void OnDeselect() = 0;
};

/// The live handler on that object, or null.
template <class Handler>
Handler* HandlerOn(const SceneObject& object) {
    for (auto* component : object.Components())
        if (auto* handler = component->IsLive() ? component->As<Handler>() : nullptr) return handler;
    return nullptr;
}
/// The nearest object from there upwards that handles the kind; null when none does.
template <class Handler>
SceneObject* HandlingObject(SceneObject* object) {
    while (object && !HandlerOn<Handler>(*object)) object = object->Parent();
    return object;
}

/// Turns what fingers and mouse do into events for the controls under them.
class Pointers {
 public:
    /// How far a pressed pointer may move before it drags, in pixels.
    static float DragThreshold();
    /// From now on that object is dragged, as if the drag had begun there.
    static void HandOver(PointerEvent& event, SceneObject& to);
    /// For the frame loop.
    static void Process();

    /// What hears of keys and text; null when nothing does.
    static SceneObject* Selected();
    static void Select(SceneObject* object);

    /// Whether a pointer is over a control or anything else of a canvas, so that the world behind does not get it.
    static bool IsOverCanvas(int pointer = leftMouse);
};

}  // namespace engine
