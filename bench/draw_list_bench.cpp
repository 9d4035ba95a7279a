/*
 * Times the recording of a fixed screen into a draw list, and the showing of that list in an
 * unseen window. One routine fills the list for all three benchmarks. The first only records, the
 * second records and shows in each iteration, and the third records once and then shows the same
 * list again and again.
 */
#include <benchmark/benchmark.h>

#include "engine/asset/sprite.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/render/draw_list.h"
#include "engine/render/renderer.h"
#include "engine/render/view.h"

namespace engine {
namespace {

/// 500 controls: a framed card each, with a picture and eight glyphs.
void FillScreen(DrawList& list) {
    // Made on the first call and then kept, so later fills don't pay for it. The 1600 colours are
    // 40 by 40 pixels; borders of 16 leave a middle of 8, and they fit into the card's height of
    // 34 with 2 to spare.
    static const auto card = [] {
        const auto texture = std::make_shared<Texture>("card", 40, 40, std::vector<Color32>(1600, {255, 255, 255}));
        Sprite sprite = *Sprite::Of(texture);
        sprite.border = {16, 16, 16, 16};
        return sprite;
    }();
    list.Begin();
    for (int i = 0; i < 500; ++i) {
        // Whole-number division gives the row: control 499 is in column 24 and row 19, at 1200,
        // 684.
        const float x = float(i % 25) * 50, y = float(i / 25) * 36;
        list.NineSlice(card, {x, y, 48, 34}, Color::white);
        list.Picture(card, {x + 4, y + 4, 20, 20}, Color::Hex(0x3F7D63));
        for (int k = 0; k < 8; ++k) list.Glyph({x + float(k) * 6, y, 6, 10}, {0, 0, 0.1f, 0.1f}, Color::black);
    }
}

void FillingADrawList(benchmark::State& state) {
    DrawList list;
    for ([[maybe_unused]] auto _ : state) FillScreen(list);
}
BENCHMARK(FillingADrawList)->Unit(benchmark::kMillisecond);

void ShowingAPicture(benchmark::State& state) {
    Window::Open({.title = "bench", .isUnseen = true});
    DrawList list;
    for ([[maybe_unused]] auto _ : state) {
        FillScreen(list);
        Renderer::Show({.canvases = {&list}});
    }
}
BENCHMARK(ShowingAPicture)->Unit(benchmark::kMillisecond);

void ShowingTheSamePicture(benchmark::State& state) {
    Window::Open({.title = "bench", .isUnseen = true});
    DrawList list;
    FillScreen(list);
    for ([[maybe_unused]] auto _ : state) Renderer::Show({.canvases = {&list}});
}
BENCHMARK(ShowingTheSamePicture)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
