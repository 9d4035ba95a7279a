/*
 * Turns an SDL key code into the engine's own Key, with no state of its own. Letters, digits and
 * function keys go by their distance from the first of their run, other keys by single cases, and
 * codes found in neither become Key::Other. Left and right Shift, for one, give the same Key, so a
 * Key does not tell which code it came from.
 */
#include "engine/device/window_keys.h"

#include <SDL2/SDL_keycode.h>

namespace engine {

Key KeyOf(int32_t code) {
    // Key must list its letters, digits and function keys in SDL's order without gaps: SDLK_c is 2
    // past SDLK_a, so it becomes the Key 2 past Key::A.
    const auto from = [code](Key first, int32_t firstCode) { return Key(int(first) + code - firstCode); };
    if (code >= SDLK_a && code <= SDLK_z) return from(Key::A, SDLK_a);
    if (code >= SDLK_0 && code <= SDLK_9) return from(Key::Digit0, SDLK_0);
    if (code >= SDLK_F1 && code <= SDLK_F12) return from(Key::F1, SDLK_F1);
    switch (code) {
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_UP:
            return Key::Up;
        case SDLK_DOWN:
            return Key::Down;
        case SDLK_HOME:
            return Key::Home;
        case SDLK_END:
            return Key::End;
        case SDLK_PAGEUP:
            return Key::PageUp;
        case SDLK_PAGEDOWN:
            return Key::PageDown;
        case SDLK_INSERT:
            return Key::Insert;
        case SDLK_DELETE:
            return Key::Delete;
        case SDLK_BACKSPACE:
            return Key::Backspace;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::Enter;
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return Key::Escape;
        case SDLK_SPACE:
            return Key::Space;
        case SDLK_TAB:
            return Key::Tab;
        case SDLK_LSHIFT:
        case SDLK_RSHIFT:
            return Key::Shift;
        case SDLK_LCTRL:
        case SDLK_RCTRL:
        case SDLK_LGUI:
        case SDLK_RGUI:
            return Key::Control;
        case SDLK_LALT:
        case SDLK_RALT:
            return Key::Alt;
        default:
            return Key::Other;
    }
}

}  // namespace engine
