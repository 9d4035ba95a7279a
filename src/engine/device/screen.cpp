/*
 * Holds what is known of the display and the pace of frames in one shared state. While a window is
 * open, a new size goes to Window, whose ReadScreen brings the real values back through Set;
 * without one, the size is stored as asked.
 */
#include "engine/device/screen.h"

#include "engine/base/process_state.h"
#include "engine/device/window.h"

namespace engine {
namespace {

struct State {
    Screen::Facts facts;
    Screen::Pace pace;
    int mostPixels = 0;
};
ProcessState<State> state;

}  // namespace

const Screen::Facts& Screen::Now() {
    return state->facts;
}

float Screen::PixelsPerUnit() {
    return std::min(float(Width()) / 1280, float(Height()) / 720);
}

void Screen::SetResolution(int width, int height, bool fullScreen) {
    if (Window::IsOpen()) return Window::SetSize(width, height, fullScreen);
    Facts facts = state->facts;
    facts.size = {width, height};
    facts.safeArea = {0, 0, float(width), float(height)};
    facts.isFullScreen = fullScreen;
    Set(std::move(facts));
}

void Screen::SetMostPixels(int onShorterSide) {
    state->mostPixels = onShorterSide;
    if (Window::IsOpen()) Window::ReadScreen();
}

glm::ivec2 Screen::Limit(glm::ivec2 pixels) {
    const int shorter = std::min(pixels.x, pixels.y), most = state->mostPixels;
    // Multiplies before it divides, so that whole numbers keep the shape: with a limit of 720,
    // 2560 × 1440 becomes 1280 × 720.
    return most > 0 && shorter > most ? pixels * most / shorter : pixels;
}

const Screen::Pace& Screen::FramePace() {
    return state->pace;
}

void Screen::SetFramePace(const Pace& pace) {
    state->pace = pace;
}

void Screen::Set(Facts facts) {
    facts.size = glm::max(facts.size, glm::ivec2(1));
    state->facts = std::move(facts);
}

}  // namespace engine
