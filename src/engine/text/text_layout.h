#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/base/describe.h"
#include "engine/base/rectangle.h"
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
        int character = 0;  ///< visible character it belongs to
        glm::vec2 pen;      ///< from the box's upper left corner, y up, so mostly negative
        float size = 0, advance = 0;
        bool isBold = false;
    };
    struct Line {
        int first = 0, last = 0;  ///< visible characters, the last one excluded
        float top = 0, height = 0, left = 0, width = 0;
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

    /// The visible character at a place measured like the pens, or -1.
    int CharacterAt(glm::vec2 place) const;
    /// Where an input's cursor stands before that character.
    glm::vec2 CursorAt(int character) const;
    /// The link that covers a character, or null.
    const TextLink* LinkAt(int character) const;

 private:
    struct Shaped {
        uint32_t glyph;
        int character;
        float advance, x, y;  // fractions of the size
        int run;
    };
    struct Measured {
        std::vector<Line> lines;
        float width = 0, height = 0;
    };

    float SizeOf(const TextRun& run, float base) const;
    Measured Measure(const TextStyle& style, float base, float width) const;
    void Cut(const TextStyle& style, float height);
    void Place(const TextStyle& style, glm::vec2 box);

    MarkedText text;
    std::vector<Shaped> shaped;    // in the order of the characters
    std::vector<int> firstShaped;  // for each character, and one behind the last
    std::vector<Placed> placed;
    std::vector<Line> lines;
    float size = 0;
    bool isCut = false;
};

}  // namespace engine
