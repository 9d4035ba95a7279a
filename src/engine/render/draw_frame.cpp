#include "engine/base/clock.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/render/camera.h"
#include "engine/render/glyph_page.h"
#include "engine/render/renderer.h"
#include "engine/render/texture_pages.h"
#include "engine/render/view.h"
#include "engine/scene/frame.h"

namespace engine {
namespace {

using Add = void (*)(ScreenPicture& picture);

std::vector<Add>& Sources() {
    static auto* sources = new std::vector<Add>;
    return *sources;
}

ScreenPicture Collect(bool isDrawn) {
    ScreenPicture picture;
    Camera::AddViews(picture);  // also without a window: some code waits until it is seen
    if (!isDrawn) return picture;
    for (const Add add : Sources()) add(picture);
    return picture;
}

void DrawFrame() {
    const bool isDrawn =
        Window::IsOpen() && !Renderer::IsResting() && Clock::Frame() % std::max(Screen::FramePace().interval, 1) == 0;
    const int glyphs = GlyphPage::Revision();
    auto picture = Collect(isDrawn);
    if (!isDrawn) return TexturePages::Tidy();  // cameras place pictures all the same
    // When a text found the page of glyphs full and began it anew, the canvases before it fill again with new ones.
    if (GlyphPage::Revision() != glyphs) picture = Collect(isDrawn);
    Renderer::Show(picture);
}

const Frame::Step drawing{Frame::Place::Draw, &DrawFrame};

}  // namespace

PictureSource::PictureSource(Add add) {
    Sources().push_back(add);
}

}  // namespace engine
