#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/describe.h"
#include "engine/base/rectangle.h"

namespace engine {

/// Keys by what stands on them. A phone's back key is Escape, both Enter keys are one, so are both Shift keys.
// clang-format off
enum class Key {
    None, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, Digit0, Digit1, Digit2, Digit3,
    Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, Left, Right, Up, Down,
    Home, End, PageUp, PageDown, Insert, Delete, Backspace, Enter, Escape, Space, Tab, Shift, Control, Alt, Other
};
ENUM_NAMES(Key, None, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, Digit0, Digit1, Digit2, Digit3,
           Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, Left, Right, Up, Down,
           Home, End, PageUp, PageDown, Insert, Delete, Backspace, Enter, Escape, Space, Tab, Shift, Control, Alt, Other)
// clang-format on

/// Pointers have numbers: fingers from 0 up, the mouse one for each button.
constexpr int leftMouse = -1, rightMouse = -2, middleMouse = -3;

/// One thing the player did. Positions are in pixels from the screen's lower left corner.
struct InputEvent {
    enum Kind {
        PointerDown,
        PointerMove,  ///< of a finger, or of the mouse as leftMouse whether it is pressed or not
        PointerUp,
        PointerLost,  ///< the system took it away: no click
        Wheel,
        KeyDown,  ///< again and again while it is held
        KeyUp,
        Text,        ///< typed, or chosen in an input method
        Composition  ///< what an input method has not settled yet; empty once it has
    };
    Kind kind;
    int pointer = leftMouse;
    glm::vec2 position{0, 0};
    glm::vec2 wheel{0, 0};  ///< in notches, up and right being positive
    Key key = Key::None;
    bool isRepeat = false;
    std::string text = {};
    int cursor = 0;  ///< in the composition, counted in characters
};

struct Touch {
    enum Phase { Began, Moved, Resting, Ended, Lost };
    int finger = 0;
    Phase phase = Began;
    glm::vec2 position{0, 0};
    glm::vec2 step{0, 0};  ///< how far it moved since the last frame
};

/// What fingers, mouse and keys did in this frame. Where there is no mouse, the first finger on the screen is it.
class Input {
 public:
    /// In order of arrival.
    static const std::vector<InputEvent>& Events();

    static bool IsDown(Key key);
    static bool WasPressed(Key key);
    static bool WasReleased(Key key);

    static bool IsDown(int mouseButton);
    static bool WasPressed(int mouseButton);
    static bool WasReleased(int mouseButton);
    static glm::vec2 PointerPosition();
    static glm::vec2 Wheel();

    /// Fingers in the order in which they touched; those that left in this frame are still among them.
    static const std::vector<Touch>& Touches();

    /// Any key, button or finger.
    static bool IsAnythingDown();
    static bool WasAnythingPressed();

    /// Typing is on only between these two: an input method would otherwise swallow the keys that steer. The place, in
    /// pixels, is where its window of suggestions must not lie.
    static void StartText(const Rectangle& place);
    static void StopText();
    static const std::optional<Rectangle>& TextPlace();

    /// For the window, and for tests: the next frame shows what was posted before it.
    static void Post(InputEvent event);
    /// Lets go of all that is held, as when another window comes to the front.
    static void ReleaseAll();
    /// For the frame loop.
    static void BeginFrame();
};

}  // namespace engine
