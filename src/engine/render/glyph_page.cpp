#include "engine/render/glyph_page.h"

#include <vector>

#include "engine/base/process_state.h"

namespace engine {
namespace {

struct State {
    std::vector<uint8_t> pixels = std::vector<uint8_t>(size_t{GlyphPage::size} * GlyphPage::size);
    int firstNew = 0, endOfNew = GlyphPage::size;
    int revision = 0, changes = 0;
};
ProcessState<State> state;

}  // namespace

Rectangle GlyphPage::Put(int x, int y, int width, int height, std::span<const uint8_t> coverage) {
    for (int row = 0; row < height; ++row) {
        const auto line = coverage.subspan(size_t(height - 1 - row) * size_t(width), size_t(width));
        std::copy(line.begin(), line.end(), &state->pixels[size_t(y + row) * size + size_t(x)]);
    }
    state->firstNew = std::min(state->firstNew, y);
    state->endOfNew = std::max(state->endOfNew, y + height);
    ++state->changes;
    constexpr float whole = size;
    return {float(x) / whole, float(y) / whole, float(width) / whole, float(height) / whole};
}

void GlyphPage::Clear() {
    std::fill(state->pixels.begin(), state->pixels.end(), 0);
    state->firstNew = 0;
    state->endOfNew = size;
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
    const int first = std::exchange(state->firstNew, size), end = std::exchange(state->endOfNew, 0);
    if (first >= end) return {};
    return {first, end - first, &state->pixels[size_t(first) * size]};
}

}  // namespace engine
