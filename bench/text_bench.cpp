/*
 * Times text layout in four situations: characters not drawn before, a text set again, a paragraph
 * arranged again, and one that has to shrink. The first builds a new layout in each round and also
 * draws the glyphs, while the others keep one layout and measure only its calls.
 */
#include <benchmark/benchmark.h>

#include "engine/base/utf16.h"
#include "engine/render/glyph_page.h"
#include "engine/text/glyph_sheet.h"
#include "engine/text/text_layout.h"

namespace engine {
namespace {

// Gives consecutive characters from U+4E00 on, so none occurs twice: 3000 of them end at U+59B7.
std::string Chinese(int count) {
    std::string text;
    for (int i = 0; i < count; ++i) AppendCharacter(text, char32_t(0x4E00 + i));
    return text;
}

/// Shaped, laid out and drawn onto an empty page, as when a screen full of new characters opens.
void FirstSightOf3000Characters(benchmark::State& state) {
    const std::string source = Chinese(3000);
    for ([[maybe_unused]] auto _ : state) {
        state.PauseTiming();
        // Emptied in each round, outside the timing; otherwise later rounds would find the
        // pictures of the first.
        GlyphPage::Clear();
        state.ResumeTiming();
        TextLayout layout;
        layout.SetText(source);
        layout.Arrange({}, {1000, 700});
        for (const auto& glyph : layout.Glyphs())
            benchmark::DoNotOptimize(GlyphSheet::Picture({.glyph = glyph.glyph, .pixelSize = 28}));
    }
}
BENCHMARK(FirstSightOf3000Characters)->Unit(benchmark::kMillisecond);

void NewTextOf200Characters(benchmark::State& state) {
    const std::string source = Chinese(200);
    TextLayout layout;
    for ([[maybe_unused]] auto _ : state) {
        layout.SetText(source);
        layout.Arrange({}, {500, 700});
    }
}
BENCHMARK(NewTextOf200Characters)->Unit(benchmark::kMicrosecond);

// The text is set before the loop, so only Arrange is timed.
void ArrangingAParagraphAgain(benchmark::State& state) {
    TextLayout layout;
    layout.SetText(Chinese(200));
    float width = 500;
    for ([[maybe_unused]] auto _ : state) layout.Arrange({}, {width = 1000 - width, 700});
}
BENCHMARK(ArrangingAParagraphAgain)->Unit(benchmark::kMicrosecond);

void ShrinkingAParagraphToItsBox(benchmark::State& state) {
    TextLayout layout;
    layout.SetText(Chinese(200));
    // At size 36 a line of 500 holds about 13 square characters, so 200 need some 16 lines, far
    // more than fit into a height of 160. At 12 about five lines are enough, so the fitting size
    // lies between the two limits.
    for ([[maybe_unused]] auto _ : state) layout.Arrange({.size = 36, .leastSize = 12}, {500, 160});
}
BENCHMARK(ShrinkingAParagraphToItsBox)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
