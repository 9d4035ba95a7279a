#pragma once

#include <cstdint>
#include <span>

#include "engine/base/rectangle.h"

namespace engine {

/// The one picture that all glyphs on the screen come from. It holds how much of each pixel a glyph covers, its colour
/// comes with every DrawList::Glyph. GlyphSheet fills it; the renderer copies what is new to the card.
class GlyphPage {
 public:
    /// Its width and height in pixels.
    static int Size();

    /// Copies a picture of coverage, top row first as font libraries make them, so that its lower left corner lies at
    /// x, y. Returns its place as DrawList::Glyph wants it.
    static Rectangle Put(int x, int y, int width, int height, std::span<const uint8_t> coverage);
    /// Empties it for new glyphs, and makes it larger the first time. Every draw list that shows some is stale then.
    static void Clear();

    /// Grows with every Clear.
    static int Revision();
    /// Grows with every Put.
    static int Changes();

    /// For the renderer: rows that are new since the last call, from the lowest on.
    struct Rows {
        int first = 0, count = 0;
        const uint8_t* pixels = nullptr;
    };
    static Rows TakeChanges();
};

}  // namespace engine
