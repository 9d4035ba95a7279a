#pragma once

#include <cstdint>
#include <filesystem>
#include <string_view>
#include <vector>

#include "engine/base/rectangle.h"

namespace engine {

/// A shaped character: which glyph, and how far the pen moves. Lengths are fractions of the text size.
struct ShapedGlyph {
    uint32_t glyph = 0;
    uint32_t character = 0;  ///< its place in the shaped text
    float advance = 0, x = 0, y = 0;
};

/// A glyph's picture on the GlyphPage. Lengths are pixels from the pen, y up.
struct GlyphPicture {
    Rectangle area, source;
};

/// The program's one font, "Noto Sans CJK TC", regular and bold. What it lacks shows as an empty box.
class Font {
 public:
    /// Where the font's files are, for a system that keeps them elsewhere.
    static void SetFolder(std::filesystem::path folder);

    static std::vector<ShapedGlyph> Shape(std::u32string_view text, bool isBold);
    /// Made at its first use; `outline` is the width of a line around the glyph, in pixels. The place holds until
    /// GlyphPage::Revision changes.
    static const GlyphPicture& Picture(uint32_t glyph, bool isBold, int pixelSize, float outline = 0);

    /// For tests: every character so wide, a fraction of the text size; 0 measures the real font again.
    static void SetFixedWidth(float width);

    // The square that a Chinese character fills, from the line's foot up, and the distance of lines.
    static constexpr float ascent = 0.88f, descent = 0.12f, lineHeight = 1.3f;
};

}  // namespace engine
