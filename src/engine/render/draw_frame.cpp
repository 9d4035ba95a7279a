#include "engine/base/clock.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/render/view.h"
#include "engine/scene/frame.h"

namespace engine {
namespace {

using Add = void (*)(ScreenPicture& picture);

std::vector<Add>& Sources() {
    static auto* sources = new std::vector<Add>;
    return *sources;
}

void DrawFrame() {
    ScreenPicture picture;
    Camera::AddViews(picture);  // also without a window: some code waits until it is seen
    if (!Window::IsOpen() || Clock::Frame() % std::max(Screen::FramePace().interval, 1) != 0) return;
    for (const Add add : Sources()) add(picture);
    Renderer::Show(picture);
}

const Frame::Step drawing{Frame::Place::Draw, &DrawFrame};

}  // namespace

PictureSource::PictureSource(Add add) {
    Sources().push_back(add);
}

}  // namespace engine
