/*
 * Collects input events as they are posted and turns them, once a frame, into a picture of what is
 * held, pressed, released and touched. Post only queues; BeginFrame takes the queue, clears last
 * frame's changes and applies the events in order, and the queries read the result. It must
 * therefore run once before the frame's code asks anything, and answers stay the same until the
 * next call.
 */
#include "engine/device/input.h"

#include <set>

#include "engine/base/process_state.h"

namespace engine {
namespace {

/// What is held, and what changed in this frame.
template <class T>
struct Held {
    // A key that goes down and up within one frame is in `pressed` and `released` but not in
    // `down`, so a short tap is not missed.
    std::set<T> down, pressed, released;

    void Press(T which) {
        // Only a real change counts: the repeated KeyDown of a held key inserts nothing and is no
        // new press.
        if (down.insert(which).second) pressed.insert(which);
    }
    void Release(T which) {
        if (down.erase(which)) released.insert(which);
    }
};

struct State {
    std::vector<InputEvent> posted, events;
    Held<Key> keys;
    Held<int> buttons;
    std::vector<Touch> touches;
    glm::vec2 pointer{0, 0}, wheel{0, 0};
    std::optional<Rectangle> textPlace;

    Touch* Finger(int finger) {
        // Touches that ended in this frame are passed over, relying on Ended and Lost being last
        // in the enum. A finger number that comes back within the frame thus gets a touch of its
        // own.
        for (Touch& touch : touches)
            if (touch.finger == finger && touch.phase < Touch::Ended) return &touch;
        return nullptr;
    }

    void TakeFinger(const InputEvent& event) {
        Touch* touch = Finger(event.pointer);
        if (event.kind == InputEvent::PointerDown) {
            if (touch) return;
            touches.push_back({event.pointer, Touch::Began, event.position});
            // push_back may move the whole vector, so the pointer is taken afresh.
            touch = &touches.back();
        }
        if (!touch) return;
        // Adds up all moves within the frame: from 10 to 13 and on to 18 gives a step of 8. For a
        // new touch the difference is zero, as it was created at this position.
        touch->step += event.position - touch->position;
        touch->position = event.position;
        // A touch that begins and moves in one frame still shows as Began, so its start is not
        // lost. Ending overrides both.
        if (event.kind == InputEvent::PointerMove && touch->phase != Touch::Began) touch->phase = Touch::Moved;
        if (event.kind == InputEvent::PointerUp) touch->phase = Touch::Ended;
        if (event.kind == InputEvent::PointerLost) touch->phase = Touch::Lost;
    }

    void Take(const InputEvent& event) {
        const bool isFinger = event.pointer >= 0;
        switch (event.kind) {
            case InputEvent::KeyDown:
                return keys.Press(event.key);
            case InputEvent::KeyUp:
                return keys.Release(event.key);
            case InputEvent::Wheel:
                wheel += event.wheel;
                return;
            case InputEvent::Text:
            case InputEvent::Composition:
                return;
            default:
                break;
        }
        if (isFinger) TakeFinger(event);
        // TakeFinger has to run first: a new finger must already be in the list to be recognised
        // as the front one. A finger that has just ended is still there too, so its release
        // reaches the left button.
        const bool isMouse = !isFinger || (!touches.empty() && touches.front().finger == event.pointer);
        if (!isMouse) return;
        pointer = event.position;
        const int button = isFinger ? leftMouse : event.pointer;
        if (event.kind == InputEvent::PointerDown) buttons.Press(button);
        // Releasing a button that is not down does nothing, so a second finger that has moved up
        // to the front can lift without effect.
        if (event.kind == InputEvent::PointerUp || event.kind == InputEvent::PointerLost) buttons.Release(button);
    }
};
ProcessState<State> state;

}  // namespace

const std::vector<InputEvent>& Input::Events() {
    return state->events;
}

bool Input::IsDown(Key key) {
    return state->keys.down.contains(key);
}
bool Input::WasPressed(Key key) {
    return state->keys.pressed.contains(key);
}
bool Input::WasReleased(Key key) {
    return state->keys.released.contains(key);
}

bool Input::IsDown(int mouseButton) {
    return state->buttons.down.contains(mouseButton);
}
bool Input::WasPressed(int mouseButton) {
    return state->buttons.pressed.contains(mouseButton);
}
bool Input::WasReleased(int mouseButton) {
    return state->buttons.released.contains(mouseButton);
}
glm::vec2 Input::PointerPosition() {
    return state->pointer;
}
glm::vec2 Input::Wheel() {
    return state->wheel;
}

const std::vector<Touch>& Input::Touches() {
    return state->touches;
}

bool Input::IsAnythingDown() {
    return !state->keys.down.empty() || !state->buttons.down.empty();
}
bool Input::WasAnythingPressed() {
    return !state->keys.pressed.empty() || !state->buttons.pressed.empty();
}

void Input::StartText(const Rectangle& place) {
    state->textPlace = place;
}
void Input::StopText() {
    state->textPlace.reset();
}
const std::optional<Rectangle>& Input::TextPlace() {
    return state->textPlace;
}

void Input::Post(InputEvent event) {
    state->posted.push_back(std::move(event));
}

// Posts events rather than changing the state, so everything is let go at the next BeginFrame and
// shows up there as released. Pointers are reported as lost, not as up, so that no click comes of
// it.
void Input::ReleaseAll() {
    for (const Key key : state->keys.down) Post({.kind = InputEvent::KeyUp, .key = key});
    for (const Touch& touch : state->touches)
        Post({.kind = InputEvent::PointerLost, .pointer = touch.finger, .position = touch.position});
    for (const int button : state->buttons.down) {
        // A left button held by a finger is released through that finger's own event above; a
        // second one for the mouse would be surplus.
        const bool isFinger = button == leftMouse && !state->touches.empty();
        if (!isFinger) Post({.kind = InputEvent::PointerLost, .pointer = button, .position = state->pointer});
    }
}

void Input::BeginFrame() {
    State& now = *state;
    // The queue is emptied before the events are handled, so whatever is posted during this frame
    // waits for the next.
    now.events = std::exchange(now.posted, {});
    for (auto* changes : {&now.keys.pressed, &now.keys.released}) changes->clear();
    for (auto* changes : {&now.buttons.pressed, &now.buttons.released}) changes->clear();
    now.wheel = {0, 0};
    // Touches that ended in the last frame were visible for that whole frame and go now. This
    // comes before the new events, so that an old touch cannot be taken for the front finger.
    std::erase_if(now.touches, [](const Touch& touch) { return touch.phase >= Touch::Ended; });
    for (Touch& touch : now.touches) {
        // Stays Resting unless an event of this frame moves or ends it.
        touch.phase = Touch::Resting;
        touch.step = {0, 0};
    }
    for (const InputEvent& event : now.events) now.Take(event);
}

}  // namespace engine
