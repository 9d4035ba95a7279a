/*
 * Turns a text into glyphs with places in a box. SetText reads the markup and drops the shapings;
 * Arrange then measures lines, tries smaller sizes if the style allows it, cuts what sticks out
 * and places the glyphs. Advances are kept as fractions of the size, so one shaping per weight
 * serves every size tried. CharacterAt and CursorAt read what Arrange left behind, so Arrange has
 * to follow SetText before they are asked.
 */
#include "engine/text/text_layout.h"

#include <algorithm>

namespace engine {
namespace {

constexpr std::u32string_view opening = U"(（[［{｛「『【〔《〈“‘";
constexpr std::u32string_view closing = U")）]］}｝」』】〕》〉”’、，。．,.!！?？:：;；%％…·～";
constexpr float tolerance = 0.01f;  // what sums of widths may miss a box by

bool IsIn(char32_t code, std::u32string_view marks) {
    return marks.find(code) != std::u32string_view::npos;
}

bool IsBlank(char32_t code) {
    return code <= ' ' || code == U'\u3000' || code == U'\u200B';
}

/// Chinese characters and their like: lines break beside them without a blank.
bool IsWide(char32_t code) {
    return (code >= 0x2E80 && code < 0xD7A4) || (code >= 0xF900 && code < 0xFB00) ||
           (code >= 0xFE30 && code < 0xFE50) || (code >= 0xFF00 && code < 0xFFEF) || code >= 0x1F000 || code == 0xFFFC;
}

bool MayBreakBetween(char32_t before, char32_t after) {
    // A blank never begins a line: with two blanks between a and b the only break is before the b,
    // and the blanks stay on the line above.
    if (IsIn(after, closing) || IsIn(before, opening) || IsBlank(after)) return false;
    const bool isHyphen = before == '-' && !(after >= '0' && after <= '9');  // no minus
    return IsBlank(before) || isHyphen || IsWide(before) || IsWide(after);
}

/// In place of the end of a text: low behind letters, at half height behind Chinese characters.
ShapedGlyph DotsOf(const MarkedText& text, bool isBold) {
    // The letter in front gives the dots their low form, and back() picks the dots alone. The text
    // must not be empty; CutToBox asks for dots only when a line was dropped or is too wide, which
    // takes a character.
    return Font::Shape(IsWide(text.characters.back().code) ? U"…" : U"a…", isBold).back();
}

}  // namespace

void TextLayout::SetText(std::string_view source, bool hasTags) {
    text = MarkedText::Read(source, hasTags);
    // The shapings hold character numbers of the old text.
    shapings = {};
}

const TextRun& TextLayout::RunOf(int character) const {
    return text.runs[size_t(text.characters[size_t(character)].run)];
}

// A size in pixels ignores the base, so it stays when Arrange shrinks the text. A share follows
// it: -1.2 at a base of 20 gives 24.
float TextLayout::SizeOf(int character, float base) const {
    const float own = RunOf(character).size;
    return own == 0 ? base : own > 0 ? own : -own * base;
}

const TextLayout::Shaping& TextLayout::Shaped(bool isBold) const {
    auto& kept = shapings[isBold];
    if (kept) return *kept;
    Shaping& shaping = kept.emplace();
    const auto& characters = text.characters;
    // The extra entry lets Place read where the glyphs of the last character end.
    shaping.characters.resize(characters.size() + 1);

    // Shaped together: the same run, up to a new line.
    std::u32string piece;
    // In "ab\ncd" the pieces begin at 0, 2 and 3: the one at the new line is empty, and the step
    // of at least 1 gets past it.
    for (size_t first = 0; first < characters.size(); first += std::max<size_t>(piece.size(), 1)) {
        piece.clear();
        for (size_t i = first; i < characters.size() && characters[i].run == characters[first].run; ++i) {
            if (characters[i].code == '\n') break;
            piece += characters[i].code;
        }
        const auto& look = RunOf(int(first));
        if (!look.sprite.empty()) {
            shaping.glyphs.push_back({0, uint32_t(first), 1, 0, 0});
            continue;
        }
        for (ShapedGlyph glyph : Font::Shape(piece, isBold || look.isBold)) {
            glyph.character += uint32_t(first);
            shaping.glyphs.push_back(glyph);
        }
    }

    size_t glyph = 0;
    for (size_t i = 0; i <= characters.size(); ++i) {
        auto& character = shaping.characters[i];
        character.firstGlyph = int(glyph);
        // Relies on the glyphs standing in the order of their characters. When "fi" is one glyph,
        // the f gets its whole advance, while the i gets 0 and cannot begin a line.
        for (; glyph < shaping.glyphs.size() && shaping.glyphs[glyph].character <= i; ++glyph)
            character.advance += shaping.glyphs[glyph].advance;
        // What has no glyph of its own belongs to the character before.
        const bool standsAlone = int(glyph) > character.firstGlyph;
        character.mayBeginLine = i > 0 && i < characters.size() && standsAlone &&
                                 MayBreakBetween(characters[i - 1].code, characters[i].code);
    }
    return shaping;
}

float TextLayout::AdvanceOf(int character, const TextStyle& style, float base) const {
    const float own = Shaped(style.isBold).characters[size_t(character)].advance;
    // A character without an advance gets no spacing either, so a joined glyph is spaced once and
    // a new line not at all.
    return own > 0 ? own * SizeOf(character, base) + style.characterSpacing : 0;
}

// Fills each line as far as it goes, then breaks at the last place allowed, or inside a word if
// there is none. Even an empty text gives one line.
TextLayout::Measured TextLayout::Measure(const TextStyle& style, float base, float width) const {
    Measured measured;
    const auto& shaped = Shaped(style.isBold).characters;
    const int count = static_cast<int>(text.characters.size());
    const auto finish = [&](int first, int last, float lineWidth) {
        // An empty line has no character to take a size from, so the base size sets its height.
        float largest = first < last ? 0 : base;
        for (int i = first; i < last; ++i) largest = std::max(largest, SizeOf(i, base));
        const bool isFirst = measured.lines.empty();
        // The first line gets only the height from ascent to descent, so line spacing acts between
        // lines and not above the text.
        const float height = largest * (isFirst ? Font::ascent + Font::descent : Font::lineHeight * style.lineSpacing);
        const float bottom = -measured.height - height;
        measured.lines.push_back({.first = first,
                                  .last = last,
                                  .top = -measured.height,
                                  .height = height,
                                  .width = lineWidth,
                                  .foot = bottom + Font::descent * largest});
        measured.height += height;
        measured.width = std::max(measured.width, lineWidth);
    };

    int first = 0, breakAt = 0;
    float pen = 0, filled = 0, filledAtBreak = 0;  // filled: without the blanks at the end, which take no room
    for (int i = 0; i < count; ++i) {
        const char32_t code = text.characters[size_t(i)].code;
        if (code == '\n') {
            finish(first, i, filled);
            first = i + 1, pen = filled = 0;
            continue;
        }
        if (shaped[size_t(i)].mayBeginLine) breakAt = i, filledAtBreak = filled;
        const float advance = AdvanceOf(i, style, base);
        // Blanks may hang over the edge. i > first keeps at least one character in a line; without
        // it a box narrower than a letter would loop forever.
        if (style.wraps && width > 0 && pen + advance > width + tolerance && !IsBlank(code) && i > first) {
            const bool isBetweenWords = breakAt > first;
            measured.splitsWord |= !isBetweenWords;
            const int next = isBetweenWords ? breakAt : i;
            finish(first, next, isBetweenWords ? filledAtBreak : filled);
            first = next, pen = filled = 0;
            // Goes back to measure the moved characters again. With a width of 100, letters of 20
            // and a blank of 10, "abc def" overflows at the e: the line ends before the d with a
            // width of 60, and i becomes 3 so that the loop goes on with the d.
            i = next - 1;
            continue;
        }
        pen += advance;
        if (!IsBlank(code)) filled = pen;
    }
    finish(first, count, filled);
    return measured;
}

// A word split in two counts as not fitting even where width and height are right, so Arrange goes
// on shrinking.
bool TextLayout::Measured::Fits(glm::vec2 box) const {
    return !splitsWord && width <= box.x + 0.5f && height <= box.y + 0.5f;
}

void TextLayout::Arrange(const TextStyle& style, glm::vec2 box) {
    size = style.size;
    auto measured = Measure(style, size, box.x);
    while (style.leastSize > 0 && size > style.leastSize && !measured.Fits(box)) {
        // Steps of one pixel, or of a hundredth for sizes above 100: from 28 with a least size of
        // 26.5 it tries 27 and 26.5. The last try stands even if it does not fit, and the overflow
        // decides the rest.
        size = std::max(style.leastSize, size - std::max(1.f, size / 100));
        measured = Measure(style, size, box.x);
    }
    lines = std::move(measured.lines);
    if (style.overflow != TextOverflow::Visible) CutToBox(style, box);
    Place(style, box);
}

void TextLayout::CutToBox(const TextStyle& style, glm::vec2 box) {
    const size_t all = lines.size();
    while (lines.size() > 1 && lines.back().height - lines.back().top > box.y + 0.5f) lines.pop_back();
    // Lines are dropped first, so the dots land on the last one that remains, even if it is not
    // too wide itself.
    if (lines.size() < all && style.overflow == TextOverflow::Ellipsis) Shorten(lines.back(), style, box.x);
    for (Line& line : lines)
        if (!line.hasDots && box.x > 0 && line.width > box.x + 0.5f) Shorten(line, style, box.x);
}

/// Takes characters off the end until the line fits, with its dots if the style wants them.
void TextLayout::Shorten(Line& line, const TextStyle& style, float width) const {
    line.hasDots = style.overflow == TextOverflow::Ellipsis;
    const float dots = line.hasDots ? DotsOf(text, style.isBold).advance * size : 0;
    // Without a limit in width only blanks at the end go, and the dots follow. With a width of
    // 100, dots of 20 and letters of 20, four letters stay.
    const float room = width > 0 ? width - dots + tolerance : std::numeric_limits<float>::max();
    int end = line.first;
    float pen = 0;
    line.width = 0;
    for (int i = line.first; i < line.last; ++i) {
        pen += AdvanceOf(i, style, size);
        if (pen > room) break;
        if (IsBlank(text.characters[size_t(i)].code)) continue;
        line.width = pen;
        end = i + 1;
    }
    line.last = end;
    line.width += dots;
}

void TextLayout::Place(const TextStyle& style, glm::vec2 box) {
    placed.clear();
    const auto& shaped = Shaped(style.isBold);
    // Negative when the text is higher than the box: in the middle it then sticks out above and
    // below alike, at the bottom only above.
    const float spare = box.y - Extent().y;
    const float down = style.anchor == TextAnchor::Top ? 0 : style.anchor == TextAnchor::Middle ? spare / 2 : spare;
    for (Line& line : lines) {
        line.top -= down;
        line.foot -= down;
        const float beside = box.x - line.width;
        line.left = style.align == TextAlign::Left ? 0 : style.align == TextAlign::Center ? beside / 2 : beside;
        float x = line.left;
        for (int i = line.first; i < line.last; ++i) {
            const TextRun& run = RunOf(i);
            const float own = SizeOf(i, size), start = x;
            const int end = shaped.characters[size_t(i) + 1].firstGlyph;
            for (int g = shaped.characters[size_t(i)].firstGlyph; g < end; ++g) {
                const ShapedGlyph& glyph = shaped.glyphs[size_t(g)];
                placed.push_back({.glyph = glyph.glyph,
                                  .character = i,
                                  .pen = {x + glyph.x * own, line.foot + glyph.y * own},
                                  .size = own,
                                  .advance = glyph.advance * own,
                                  .isBold = run.isBold || style.isBold,
                                  .isItalic = run.isItalic,
                                  .isSprite = !run.sprite.empty()});
                x += glyph.advance * own;
            }
            // Counted from the start again, so that character spacing comes in and the places
            // agree with the widths that Measure summed.
            x = start + AdvanceOf(i, style, size);
        }
        if (!line.hasDots) continue;
        const ShapedGlyph dots = DotsOf(text, style.isBold);
        placed.push_back({.glyph = dots.glyph,
                          .character = line.last,
                          .pen = {x, line.foot},
                          .size = size,
                          .advance = dots.advance * size,
                          .isBold = style.isBold});
    }
}

glm::vec2 TextLayout::Extent() const {
    glm::vec2 extent{0, 0};
    for (const auto& line : lines) extent = {std::max(extent.x, line.width), extent.y + line.height};
    return extent;
}

glm::vec2 TextLayout::PreferredSize(const TextStyle& style, float width) const {
    const auto measured = Measure(style, style.size, width);
    return {measured.width, measured.height};
}

int TextLayout::CharacterAt(glm::vec2 place) const {
    for (const auto& glyph : placed) {
        if (IsBlank(text.characters[size_t(glyph.character)].code)) continue;
        const float foot = glyph.pen.y - Font::descent * glyph.size;
        if (place.x >= glyph.pen.x && place.x < glyph.pen.x + glyph.advance && place.y >= foot &&
            place.y < foot + glyph.size)
            return glyph.character;
    }
    return -1;
}

glm::vec2 TextLayout::CursorAt(int character) const {
    if (lines.empty()) return {0, 0};
    // At the start of a line rather than behind the end of the one above.
    const auto below = std::ranges::find_if(lines, [&](const Line& line) { return line.first > character; });
    // Only a negative number finds no line at or before it and gets the first; a number past the
    // end gets the last line.
    const Line& line = below == lines.begin() ? lines.front() : *std::prev(below);
    float x = line.left;
    // Stops short of line.last, to which the dots belong, so the cursor of a cut line stands in
    // front of them.
    for (const auto& glyph : placed)
        if (glyph.character >= line.first && glyph.character < std::min(character, line.last))
            x = glyph.pen.x + glyph.advance;
    return {x, line.top - line.height};
}

// The pointer leads into the text and lasts until the next SetText.
const TextLink* TextLayout::LinkAt(int character) const {
    if (character < 0 || character >= int(text.characters.size())) return nullptr;
    const int link = RunOf(character).link;
    return link < 0 ? nullptr : &text.links[size_t(link)];
}

}  // namespace engine
