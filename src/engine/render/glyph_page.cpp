/*
 * Keeps the pixels of all glyphs in memory, together with the range of rows not yet handed out.
 * Put() writes a glyph and widens that range; TakeChanges() returns it and empties it. Places are
 * fractions of the page's size, so Clear(), which may change the size, also raises the revision.
 */
#include "engine/render/glyph_page.h"

#include <vector>

#include "engine/base/process_state.h"

namespace engine {
namespace {

/// Enough for most; the larger one holds a display of 4K full of text, and every graphics card takes it.
constexpr int firstSize = 2048, largestSize = 4096;

struct State {
    int size = firstSize;
    std::vector<uint8_t> pixels = std::vector<uint8_t>(size_t{firstSize} * firstSize);
    // All rows count as new at first, so the first TakeChanges() hands out the whole page.
    int firstNew = 0, endOfNew = firstSize;
    int revision = 0, changes = 0;
};
ProcessState<State> state;

}  // namespace

int GlyphPage::Size() {
    return state->size;
}

Rectangle GlyphPage::Put(int x, int y, int width, int height, std::span<const uint8_t> coverage) {
    for (int row = 0; row < height; ++row) {
        const auto line = coverage.subspan(size_t(height - 1 - row) * size_t(width), size_t(width));
        std::copy(line.begin(), line.end(), &state->pixels[size_t(y + row) * size_t(state->size) + size_t(x)]);
    }
    state->firstNew = std::min(state->firstNew, y);
    state->endOfNew = std::max(state->endOfNew, y + height);
    ++state->changes;
    const auto whole = static_cast<float>(state->size);
    return {float(x) / whole, float(y) / whole, float(width) / whole, float(height) / whole};
}

void GlyphPage::Clear() {
    state->size = largestSize;
    state->pixels.assign(size_t{largestSize} * largestSize, 0);
    state->firstNew = 0;
    state->endOfNew = largestSize;
    ++state->revision;
    ++state->changes;
}

int GlyphPage::Revision() {
    return state->revision;
}
int GlyphPage::Changes() {
    return state->changes;
}

GlyphPage::Rows GlyphPage::TakeChanges() {
    // Leaves an empty range that any Put() replaces: y 100 and height 20 then give rows 100 to
    // 120. The pointer leads into the page's own memory, which Clear() may move.
    const int first = std::exchange(state->firstNew, state->size), end = std::exchange(state->endOfNew, 0);
    if (first >= end) return {};
    return {first, end - first, &state->pixels[size_t(first) * size_t(state->size)]};
}

}  // namespace engine
