/*
 * Runs the program's one window with its OpenGL ES context by SDL. Events are turned into input,
 * with positions in drawn pixels counted from the bottom left, and changes of the window are read
 * anew and handed to Screen. Open comes first: SetSize, ReadScreen, DisplaySize and Present use
 * the window without asking whether there is one, while the other calls can do without. All of it
 * shares one pointer, which is null as long as no window is open.
 */
#include "engine/device/window.h"

#include <SDL2/SDL.h>
#include <epoxy/gl.h>
#include <unistd.h>

#include <cstdio>

#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/device/input.h"
#include "engine/device/screen.h"
#include "engine/device/services.h"
#include "engine/device/window_keys.h"

namespace engine {
namespace {

struct Opened {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    bool isSeen = false, isFocused = true, wantsToClose = false;
    // Differs from the default pace of 1, so the first WaitForFrame tells SDL the interval.
    int verticalSyncs = -1;
    // The earliest start of the next frame, in ticks of SDL's performance counter.
    uint64_t nextFrame = 0;
    GLsync lastFrame = nullptr;
    std::vector<SDL_FingerID> fingers;  // a finger's place here is its number
    // What SDL was last told; empty while text input is off.
    std::optional<Rectangle> textPlace;
};
Opened* opened = nullptr;

/// Closes the window for tests that begin anew. It is kept for the next one that opens it: a second context costs more
/// than all their drawing.
struct Closing {
    ~Closing() { kept = std::exchange(opened, nullptr); }
    static inline Opened* kept = nullptr;
};
ProcessState<Closing> closing;

[[noreturn]] void Fail(const char* what) {
    throw std::runtime_error(fmt::format("{}: {}", what, SDL_GetError()));
}

/// Drawn pixels per unit of the window; more than one on dense displays.
float Density() {
    int width = 0;
    SDL_GetWindowSize(opened->window, &width, nullptr);
    // A limit on the pixels can bring it below one: 1280 drawn pixels on a window 2560 units wide
    // give 0.5.
    return width > 0 ? float(Screen::Width()) / float(width) : 1;
}

glm::vec2 ToPixels(float x, float y) {
    // SDL counts units from the top, input counts pixels from the bottom. With a density of 2 and
    // a height of 720, the point (100, 50) becomes (200, 620).
    return {x * Density(), float(Screen::Height()) - y * Density()};
}

// Gives each finger a small number that it keeps until it is lifted. If fingers 0 and 1 are down
// and 0 is lifted, the next one to come down gets 0 again, and 1 stays 1.
void TakeFinger(InputEvent::Kind kind, const SDL_TouchFingerEvent& event) {
    auto& fingers = opened->fingers;
    constexpr SDL_FingerID nobody = -1;
    auto place = std::find(fingers.begin(), fingers.end(), event.fingerId);
    if (place == fingers.end()) {
        // A finger whose start was not seen has no number, so its moves and its end are dropped.
        if (kind != InputEvent::PointerDown) return;
        place = std::find(fingers.begin(), fingers.end(), nobody);
        // Inserting may move the array, so the place is taken from the result.
        if (place == fingers.end()) place = fingers.insert(place, nobody);
        *place = event.fingerId;
    }
    // SDL gives fingers as fractions of the window, from 0 to 1, so the density plays no part.
    const glm::vec2 position{event.x * float(Screen::Width()), (1 - event.y) * float(Screen::Height())};
    Input::Post({.kind = kind, .pointer = int(place - fingers.begin()), .position = position});
    // Only after the event was posted with the number, which is now free for another finger.
    if (kind == InputEvent::PointerUp) *place = nobody;
}

void TakeButton(const SDL_MouseButtonEvent& event) {
    // Any button that is neither left nor right counts as the middle one.
    const int pointer = event.button == SDL_BUTTON_LEFT    ? leftMouse
                        : event.button == SDL_BUTTON_RIGHT ? rightMouse
                                                           : middleMouse;
    Input::Post({.kind = event.state == SDL_PRESSED ? InputEvent::PointerDown : InputEvent::PointerUp,
                 .pointer = pointer,
                 .position = ToPixels(float(event.x), float(event.y))});
}

void TakeWindowEvent(uint8_t event) {
    switch (event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
        case SDL_WINDOWEVENT_DISPLAY_CHANGED:
            return Window::ReadScreen();
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            opened->isFocused = true;
            return;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            opened->isFocused = false;
            // Keys that are let go while another window has the focus are not reported here, and
            // would stay pressed.
            Input::ReleaseAll();
            return;
        default:
            return;
    }
}

void Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            opened->wantsToClose = true;
            return;
        case SDL_WINDOWEVENT:
            return TakeWindowEvent(event.window.event);
        case SDL_MOUSEMOTION:
            return Input::Post(
                {.kind = InputEvent::PointerMove, .position = ToPixels(float(event.motion.x), float(event.motion.y))});
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            return TakeButton(event.button);
        case SDL_MOUSEWHEEL:
            return Input::Post({.kind = InputEvent::Wheel,
                                .position = Input::PointerPosition(),
                                .wheel = {event.wheel.preciseX, event.wheel.preciseY}});
        case SDL_FINGERDOWN:
            return TakeFinger(InputEvent::PointerDown, event.tfinger);
        case SDL_FINGERMOTION:
            return TakeFinger(InputEvent::PointerMove, event.tfinger);
        case SDL_FINGERUP:
            return TakeFinger(InputEvent::PointerUp, event.tfinger);
        case SDL_KEYDOWN:
            return Input::Post(
                {.kind = InputEvent::KeyDown, .key = KeyOf(event.key.keysym.sym), .isRepeat = event.key.repeat != 0});
        case SDL_KEYUP:
            return Input::Post({.kind = InputEvent::KeyUp, .key = KeyOf(event.key.keysym.sym)});
        case SDL_TEXTINPUT:
            return Input::Post({.kind = InputEvent::Text, .text = event.text.text});
        case SDL_TEXTEDITING:
            return Input::Post({.kind = InputEvent::Composition, .text = event.edit.text, .cursor = event.edit.start});
        default:
            return;
    }
}

void FollowTextPlace() {
    const auto& place = Input::TextPlace();
    // Asked each time events are taken, but SDL hears of it only when the place has changed.
    if (place == opened->textPlace) return;
    opened->textPlace = place;
    if (!place) return SDL_StopTextInput();
    const float density = Density();
    // The way back from ToPixels: SDL wants window units and the distance from the top. A top edge
    // at pixel 620 of 720 with a density of 2 lies at 50.
    const SDL_Rect area{int(place->x / density), int((float(Screen::Height()) - place->Top()) / density),
                        int(place->width / density), int(place->height / density)};
    SDL_SetTextInputRect(&area);
    SDL_StartTextInput();
}

}  // namespace

void Window::Open(const Look& look) {
    if (opened) return;
    *closing;
    // Of the look, a kept window takes only the size. If none was kept, opened is null again and a
    // new one is made.
    if ((opened = Closing::kept)) return SetSize(look.width, look.height, false);
    // Otherwise SDL would report each touch a second time as a mouse event. Hints and the choice
    // of driver must come before SDL_Init.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    // Otherwise SDL would catch interrupt and termination signals and turn them into a request to
    // quit.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    // SDL would find out by itself that there is no display, but some drivers complain on the way.
    const bool hasDisplay = std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
    if (look.isUnseen || !hasDisplay) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_Init(SDL_INIT_VIDEO)) Fail("no display");
    // These count only for windows made after them.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    const uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    SDL_Window* window = SDL_CreateWindow(look.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                          std::max(look.width, 1), std::max(look.height, 1), flags);
    if (!window) Fail("no window");
    SDL_GLContext context = SDL_GL_CreateContext(window);
    if (!context) Fail("no OpenGL ES 3");
    // Set only when both exist, so that after a failure above no window counts as open. ReadScreen
    // below needs it.
    opened = new Opened{.window = window, .context = context};
    const std::string driver = SDL_GetCurrentVideoDriver();
    // These two drivers show nothing to anybody, whether they were asked for or not.
    opened->isSeen = driver != "offscreen" && driver != "dummy";
    SDL_StopTextInput();  // SDL starts with it on
    ReadScreen();
}

bool Window::IsOpen() {
    return opened;
}
bool Window::IsSeen() {
    return opened && opened->isSeen;
}
bool Window::IsFocused() {
    // Without a window there is no focus to lose.
    return !opened || opened->isFocused;
}
void Window::AskToClose() {
    if (opened) opened->wantsToClose = true;
}
bool Window::WantsToClose() {
    return opened && opened->wantsToClose;
}

void Window::TakeEvents() {
    if (!opened) return;
    FollowTextPlace();
    SDL_Event event;
    while (SDL_PollEvent(&event)) Take(event);
}

void Window::SetSize(int width, int height, bool fullScreen) {
    SDL_SetWindowFullscreen(opened->window, fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    // Only after full screen was left. A full screen has the display's size, and the numbers asked
    // for are ignored.
    if (!fullScreen) SDL_SetWindowSize(opened->window, std::max(width, 1), std::max(height, 1));
    // At once, so that callers find the new size in Screen without waiting for the event.
    ReadScreen();
}

void Window::ReadScreen() {
    Screen::Facts facts;
    facts.size = Screen::Limit(DisplaySize());
    if (facts.size.x < 1 || facts.size.y < 1) return;  // minimised: the last size stands
    facts.safeArea = Platform<DisplayEdges>::Get().SafeArea(facts.size);
    const std::string_view system = SDL_GetPlatform();
    facts.hasWindow = system != "Android" && system != "iOS";
    // The constant contains the bit of the ordinary full screen too, so either kind counts.
    facts.isFullScreen = SDL_GetWindowFlags(opened->window) & SDL_WINDOW_FULLSCREEN_DESKTOP;
    // A negative index means that SDL does not know the display; the first one stands in.
    const int display = std::max(SDL_GetWindowDisplayIndex(opened->window), 0);
    SDL_GetDisplayDPI(display, &facts.dotsPerInch, nullptr, nullptr);
    // Falls back to the default of 96 when the display does not tell its density.
    if (facts.dotsPerInch < 1) facts.dotsPerInch = Screen::Facts().dotsPerInch;
    SDL_DisplayMode mode;
    if (!SDL_GetCurrentDisplayMode(display, &mode) && mode.refresh_rate > 0)
        facts.refreshRate = float(mode.refresh_rate);
    // The defaults hold an entry of their own, which must not mix with the display's.
    facts.resolutions.clear();
    // SDL lists modes from large to small; going backwards puts the smallest first.
    for (int i = SDL_GetNumDisplayModes(display) - 1; i >= 0; --i) {
        if (SDL_GetDisplayMode(display, i, &mode) || mode.w < 1) continue;
        const glm::ivec2 size{mode.w, mode.h};
        // Modes of one size that differ in their refresh rate are neighbours, so comparing with
        // the last is enough: 1920 × 1080 at 144 and at 60 becomes one entry.
        if (facts.resolutions.empty() || facts.resolutions.back() != size) facts.resolutions.push_back(size);
    }
    if (facts.resolutions.empty()) facts.resolutions.push_back(facts.size);
    Screen::Set(std::move(facts));
}

glm::ivec2 Window::DisplaySize() {
    glm::ivec2 size{0, 0};
    SDL_GL_GetDrawableSize(opened->window, &size.x, &size.y);
    return size;
}

void Window::Present() {
    if (opened->isSeen) {
        SDL_GL_SwapWindow(opened->window);
        return;
    }
    // Nothing slows an unseen window down: without this wait the driver would queue frames until memory runs out.
    if (opened->lastFrame) {
        // Waits for the frame before this one, for a second at most. The flush makes sure that the
        // fence has reached the driver, or the wait might be for nothing.
        glClientWaitSync(opened->lastFrame, GL_SYNC_FLUSH_COMMANDS_BIT, 1'000'000'000);
        glDeleteSync(opened->lastFrame);
    }
    opened->lastFrame = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
}

void Window::WaitForFrame() {
    const Screen::Pace& pace = Screen::FramePace();
    if (opened && opened->verticalSyncs != pace.verticalSyncs) {
        opened->verticalSyncs = pace.verticalSyncs;
        // A negative interval would ask SDL for adaptive sync, so it is raised to 0.
        SDL_GL_SetSwapInterval(std::max(pace.verticalSyncs, 0));
    }
    // At 60 Hz, two vertical syncs a frame make a rate of 30.
    const float rate =
        pace.verticalSyncs > 0 ? Screen::Now().refreshRate / float(pace.verticalSyncs) : float(pace.rate);
    if (!opened || rate < 1) return;
    // Frames in which nothing changed are not presented, so the display does not always set the pace.
    const uint64_t ticks = SDL_GetPerformanceFrequency(), now = SDL_GetPerformanceCounter();
    // With a billion ticks a second and a rate of 60, a frame lasts 16,666,666 ticks.
    const auto length = uint64_t(double(ticks) / rate);
    // Whole milliseconds, rounded down: 5,700,000 of those ticks become a delay of 5.
    if (now < opened->nextFrame) SDL_Delay(uint32_t((opened->nextFrame - now) * 1000 / ticks));
    // A frame on time counts from when it was due, so that small errors do not add up. A late one
    // counts from now, so that no burst of frames follows to catch up.
    opened->nextFrame = std::max(opened->nextFrame, now) + length;
}

void Window::EndProgram(int code) {
    // _exit runs no destructors and no exit handlers, and does not write out buffered output, so
    // that is done first.
    std::fflush(nullptr);
    _exit(code);
}

}  // namespace engine
