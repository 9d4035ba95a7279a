/*
 * Turns a test's gestures into input events and runs a frame after them, so one step is processed
 * before the next begins. Down, Move and Up take a frame each, while Wheel and Press post two
 * events for a single frame. Tapping by name ends as a tap on the centre of the object found.
 */
#pragma once

#include <gmock/gmock.h>

#include "engine/device/input.h"
#include "engine/scene/frame.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "engine/ui/control.h"

namespace engine {

/// A finger that presses what the player would press, through real pointer events.
class Finger {
 public:
    static glm::vec2 PlaceOf(const SceneObject& object) {
        return CanvasToScreen(object.Rect(), object.Rect().Bounds().Center());
    }

    void Down(glm::vec2 position) { Send(InputEvent::PointerDown, position); }
    void Move(glm::vec2 position) { Send(InputEvent::PointerMove, position); }
    void Up(glm::vec2 position) { Send(InputEvent::PointerUp, position); }

    void Tap(glm::vec2 position) {
        Down(position);
        Up(position);
    }
    void Tap(const SceneObject& object) { Tap(PlaceOf(object)); }
    /// By the object's name, anywhere in the scenes, or by the operation that its asset bound to it.
    void Tap(std::string_view name) {
        // An object of that name comes first; buttons are searched by their bindings only when
        // there is none. If several buttons match, the last one found is pressed.
        auto* object = Scenes::Find(name);
        const auto runs = [name](const Binding& binding) { return binding.operation == name; };
        for (const auto* button : object ? std::vector<Button*>() : Scenes::FindAll<Button>())
            if (std::ranges::any_of(button->clicked.bindings, runs)) object = &button->Object();
        // A failed assertion leaves just this method, so the calling test goes on.
        ASSERT_NE(object, nullptr) << "nothing to press is called " << name;
        Tap(*object);
    }
    void Drag(glm::vec2 from, glm::vec2 to, int steps = 5) {
        Down(from);
        // From x 0 to 100 in 5 steps the moves reach 20, 40, 60, 80 and 100, so the finger goes up
        // where the last move ended.
        for (int i = 1; i <= steps; ++i) Move(from + (to - from) * (float(i) / float(steps)));
        Up(to);
    }
    static void Wheel(glm::vec2 position, glm::vec2 notches) {
        Input::Post({.kind = InputEvent::PointerMove, .position = position});
        Input::Post({.kind = InputEvent::Wheel, .position = position, .wheel = notches});
        Frame::Run(1 / 60.0);
    }
    static void Type(const std::string& text) {
        Input::Post({.kind = InputEvent::Text, .text = text});
        Frame::Run(1 / 60.0);
    }
    static void Press(Key key) {
        Input::Post({.kind = InputEvent::KeyDown, .key = key});
        Input::Post({.kind = InputEvent::KeyUp, .key = key});
        Frame::Run(1 / 60.0);
    }

    // Goes out with Down, Move and Up; fingers that are down together need different numbers.
    int number = 0;

 private:
    void Send(InputEvent::Kind kind, glm::vec2 position) const {
        Input::Post({.kind = kind, .pointer = number, .position = position});
        Frame::Run(1 / 60.0);
    }
};

}  // namespace engine
