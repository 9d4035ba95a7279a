#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/describe.h"
#include "engine/text/font.h"
#include "engine/text/markup.h"

namespace engine {

enum class TextAlign { Left, Center, Right };
ENUM_NAMES(TextAlign, Left, Center, Right)
enum class TextAnchor { Top, Middle, Bottom };
ENUM_NAMES(TextAnchor, Top, Middle, Bottom)
/// What becomes of a text that its box cannot hold.
enum class TextOverflow { Visible, Ellipsis, Cut };
ENUM_NAMES(TextOverflow, Visible, Ellipsis, Cut)

struct TextStyle {
    float size = 28;
    float leastSize = 0;  ///< above 0: the largest size down to this one that fits
    bool isBold = false;
    TextAlign align = TextAlign::Left;
    TextAnchor anchor = TextAnchor::Top;
    bool wraps = true;
    TextOverflow overflow = TextOverflow::Visible;
    float lineSpacing = 1;  ///< of the font's own distance
    float characterSpacing = 0;
    RECORD(TextStyle, size, leastSize, isBold, align, anchor, wraps, overflow, lineSpacing, characterSpacing)
    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

/// A text as it stands in its box. Shaping happens once per text, laying out whenever the box or style changes.
///
/// Lines break after blanks and beside Chinese characters; closing marks never begin a line, opening ones never end it.
class TextLayout {
 public:
    struct Placed {
        uint32_t glyph = 0;
        int character = 0;  ///< visible character it belongs to; the dots of a cut text belong to the first one missing
        glm::vec2 pen;      ///< from the box's upper left corner, y up, so mostly negative
        float size = 0, advance = 0;
        bool isBold = false, isItalic = false;
        bool isSprite = false;  ///< a square picture stands here, its name is in the character's run
    };
    struct Line {
        int first = 0, last = 0;  ///< visible characters, the last one excluded
        float top = 0, height = 0, left = 0, width = 0;
        float foot = 0;        ///< where its glyphs stand
        bool hasDots = false;  ///< ends with "…" in place of what is cut off
    };

    void SetText(std::string_view source, bool hasTags = true);
    void Arrange(const TextStyle& style, glm::vec2 box);

    const MarkedText& Text() const { return text; }
    const std::vector<Placed>& Glyphs() const { return placed; }
    const std::vector<Line>& Lines() const { return lines; }
    /// The size that Arrange settled on.
    float Size() const { return size; }
    /// Of the arranged text.
    glm::vec2 Extent() const;
    /// What the text would take with that style; a width of 0 or less means no limit.
    glm::vec2 PreferredSize(const TextStyle& style, float width) const;

    /// The character at a place measured like the pens, or -1. Blanks cannot be hit.
    int CharacterAt(glm::vec2 place) const;
    /// Where an input's cursor stands before that character.
    glm::vec2 CursorAt(int character) const;
    /// The link that covers a character, or null.
    const TextLink* LinkAt(int character) const;

 private:
    /// The text's glyphs in one weight of the font, and what lines need to know of its characters.
    struct Shaping {
        struct Character {
            int firstGlyph = 0;
            float advance = 0;  // a fraction of the size
            bool mayBeginLine = false;
        };
        std::vector<ShapedGlyph> glyphs;
        std::vector<Character> characters;  // and one more, behind the last
    };
    struct Measured {
        std::vector<Line> lines;
        float width = 0, height = 0;
        bool splitsWord = false;
        bool Fits(glm::vec2 box) const;
    };

    const Shaping& Shaped(bool isBold) const;
    const TextRun& RunOf(int character) const;
    /// Of a character in a text whose size is `base`.
    float SizeOf(int character, float base) const;
    float AdvanceOf(int character, const TextStyle& style, float base) const;
    Measured Measure(const TextStyle& style, float base, float width) const;
    void CutToBox(const TextStyle& style, glm::vec2 box);
    void Shorten(Line& line, const TextStyle& style, float width) const;
    void Place(const TextStyle& style, glm::vec2 box);

    MarkedText text;
    mutable std::array<std::optional<Shaping>, 2> shapings;  // regular and bold, made when a style first asks
    std::vector<Placed> placed;
    std::vector<Line> lines;
    float size = 0;
};

}  // namespace engine
