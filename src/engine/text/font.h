#pragma once

#include <cstdint>
#include <filesystem>
#include <string_view>
#include <vector>

namespace engine {

/// A shaped character: which glyph, and how far the pen moves. Lengths are fractions of the text size.
struct ShapedGlyph {
    uint32_t glyph = 0;
    uint32_t character = 0;  ///< its place in the shaped text
    float advance = 0, x = 0, y = 0;
};

/// The program's one font, "Noto Sans CJK TC", regular and bold. What it lacks shows as an empty box,
/// or as an Emoji.
class Font {
 public:
    /// Where the font's files are, for a system that keeps them elsewhere. Set it before the first text.
    static void SetFolder(std::filesystem::path folder);

    /// In the order of the characters. Those that join the one before, as accents do, may have no glyph of their own.
    /// Control characters are blanks.
    static std::vector<ShapedGlyph> Shape(std::u32string_view text, bool isBold);

    /// For tests: every character so wide, a fraction of the text size; 0 measures the real font again.
    static void SetFixedWidth(float width);

    // The square that a Chinese character fills, from the line's foot up, and the distance of lines.
    static constexpr float ascent = 0.88f, descent = 0.12f, lineHeight = 1.3f;
};

}  // namespace engine
