#include "engine/text/text_layout.h"

#include <algorithm>

namespace engine {
namespace {

constexpr std::u32string_view opening = U"(（[［{｛「『【〔《〈“‘";
constexpr std::u32string_view closing = U")）]］}｝」』】〕》〉”’、，。．,.!！?？:：;；%％…·～";

bool IsWide(char32_t code) {
    return (code >= 0x2E80 && code < 0xD7A4) || (code >= 0xF900 && code < 0xFB00) ||
           (code >= 0xFE30 && code < 0xFE50) || (code >= 0xFF00 && code < 0xFFEF) || code >= 0x20000 || code == 0xFFFC;
}

bool IsIn(char32_t code, std::u32string_view marks) {
    return marks.find(code) != std::u32string_view::npos;
}

bool MayBreakBetween(char32_t before, char32_t after) {
    if (IsIn(after, closing) || IsIn(before, opening) || after == ' ') return false;
    return before == ' ' || before == '-' || IsWide(before) || IsWide(after);
}

}  // namespace

void TextLayout::SetText(std::string_view source, bool hasTags) {
    text = MarkedText::Read(source, hasTags);
    shaped.clear();
    firstShaped.clear();
    const auto& characters = text.characters;
    for (size_t first = 0; first < characters.size();) {
        // Shaped together: the same run, up to a new line or a picture.
        size_t last = first;
        std::u32string piece;
        while (last < characters.size() && characters[last].run == characters[first].run &&
               characters[last].code != '\n')
            piece += characters[last++].code;
        const int run = characters[first].run;
        const auto& look = text.runs[static_cast<size_t>(run)];
        if (!look.sprite.empty() || piece.empty()) {
            shaped.push_back({0, int(first), look.sprite.empty() ? 0.0f : 1.0f, 0, 0, run});
            ++first;
            continue;
        }
        for (const auto& glyph : Font::Shape(piece, look.isBold))
            shaped.push_back({glyph.glyph, int(first + glyph.character), glyph.advance, glyph.x, glyph.y, run});
        first = last;
    }
    for (size_t i = 0; i < shaped.size(); ++i)
        while (int(firstShaped.size()) <= shaped[i].character) firstShaped.push_back(int(i));
    firstShaped.resize(characters.size() + 1, int(shaped.size()));
}

float TextLayout::SizeOf(const TextRun& run, float base) const {
    if (run.size == 0) return base;
    return run.size > 0 ? run.size : -run.size * base;
}

TextLayout::Measured TextLayout::Measure(const TextStyle& style, float base, float width) const {
    Measured measured;
    const auto& characters = text.characters;
    const int count = static_cast<int>(characters.size());
    const auto advanceOf = [&](int character) {
        float advance = style.characterSpacing;
        for (int i = firstShaped[size_t(character)]; i < firstShaped[size_t(character) + 1]; ++i)
            advance += shaped[size_t(i)].advance * SizeOf(text.runs[size_t(shaped[size_t(i)].run)], base);
        return advance;
    };
    const auto finish = [&](int first, int last, float lineWidth) {
        float tallest = 0;
        for (int i = first; i < last; ++i)
            tallest = std::max(tallest, SizeOf(text.runs[size_t(characters[size_t(i)].run)], base));
        if (tallest == 0) tallest = base;
        const bool isFirst = measured.lines.empty();
        const float height = tallest * (isFirst ? Font::ascent + Font::descent : Font::lineHeight * style.lineSpacing);
        measured.lines.push_back({first, last, -measured.height, height, 0, lineWidth});
        measured.height += height;
        measured.width = std::max(measured.width, lineWidth);
    };

    int first = 0, breakAt = -1;
    float line = 0, breakWidth = 0;
    float blanks = 0;  // at the end of the line: they take no room
    for (int i = 0; i < count; ++i) {
        const char32_t code = characters[size_t(i)].code;
        if (code == '\n') {
            finish(first, i, line - blanks);
            first = i + 1, breakAt = -1, line = blanks = 0;
            continue;
        }
        if (i > first && MayBreakBetween(characters[size_t(i) - 1].code, code)) breakAt = i, breakWidth = line - blanks;
        const float advance = advanceOf(i);
        if (style.wraps && width > 0 && line + advance > width + 0.01f && code != ' ' && i > first) {
            const int end = breakAt > first ? breakAt : i;  // a word longer than the line is cut
            finish(first, end, breakAt > first ? breakWidth : line - blanks);
            first = end, breakAt = -1, line = blanks = 0;
            i = end - 1;
            continue;
        }
        line += advance;
        blanks = code == ' ' ? blanks + advance : 0;
    }
    finish(first, count, line - blanks);
    return measured;
}

void TextLayout::Arrange(const TextStyle& style, glm::vec2 box) {
    size = style.size;
    auto measured = Measure(style, size, box.x);
    if (style.leastSize > 0) {
        const auto fits = [&] { return measured.width <= box.x + 0.5f && measured.height <= box.y + 0.5f; };
        while (!fits() && size > style.leastSize) {
            size = std::max(style.leastSize, size - 1);
            measured = Measure(style, size, box.x);
        }
    }
    lines = std::move(measured.lines);
    isCut = false;
    if (style.overflow != TextOverflow::Visible) Cut(style, box.y);
    Place(style, box);
}

void TextLayout::Cut(const TextStyle&, float height) {
    while (lines.size() > 1 && -lines.back().top + lines.back().height > height + 0.5f) {
        lines.pop_back();
        isCut = true;
    }
}

void TextLayout::Place(const TextStyle& style, glm::vec2 box) {
    placed.clear();
    const float total = Extent().y;
    const float down = style.anchor == TextAnchor::Top      ? 0
                       : style.anchor == TextAnchor::Middle ? (box.y - total) / 2
                                                            : box.y - total;
    const auto ellipsis =
        style.overflow == TextOverflow::Ellipsis ? Font::Shape(U"…", style.isBold) : std::vector<ShapedGlyph>();
    const float ellipsisWidth = ellipsis.empty() ? 0 : ellipsis[0].advance * size;
    for (auto& line : lines) {
        const bool isTooWide = style.overflow != TextOverflow::Visible && line.width > box.x + 0.5f && box.x > 0;
        const bool isShortened = isTooWide || (isCut && &line == &lines.back());
        const float room = box.x - (isShortened ? ellipsisWidth : 0);
        const float width = isShortened ? std::min(line.width, room) + ellipsisWidth : line.width;
        line.top -= down;
        line.left = style.align == TextAlign::Left     ? 0
                    : style.align == TextAlign::Center ? (box.x - width) / 2
                                                       : box.x - width;
        float x = line.left;
        const float foot = line.top - line.height + Font::descent * size;
        for (int i = line.first; i < line.last; ++i) {
            const int begin = firstShaped[size_t(i)], end = firstShaped[size_t(i) + 1];
            float advance = style.characterSpacing;
            for (int g = begin; g < end; ++g)
                advance += shaped[size_t(g)].advance * SizeOf(text.runs[size_t(shaped[size_t(g)].run)], size);
            if (isShortened && x + advance > line.left + room + 0.01f) break;
            for (int g = begin; g < end; ++g) {
                const auto& glyph = shaped[size_t(g)];
                const auto& run = text.runs[size_t(glyph.run)];
                const float own = SizeOf(run, size);
                placed.push_back({glyph.glyph,
                                  i,
                                  {x + glyph.x * own, foot + glyph.y * own},
                                  own,
                                  glyph.advance * own,
                                  run.isBold || style.isBold});
                x += glyph.advance * own;
            }
            x += style.characterSpacing;
        }
        if (isShortened && !ellipsis.empty())
            placed.push_back({ellipsis[0].glyph, line.last - 1, {x, foot}, size, ellipsisWidth, style.isBold});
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
        const float foot = glyph.pen.y - Font::descent * glyph.size;
        if (place.x >= glyph.pen.x && place.x < glyph.pen.x + glyph.advance && place.y >= foot &&
            place.y < foot + glyph.size)
            return glyph.character;
    }
    return -1;
}

glm::vec2 TextLayout::CursorAt(int character) const {
    for (const auto& line : lines) {
        if (character > line.last || (character == line.last && &line != &lines.back() && line.last != line.first &&
                                      text.characters[size_t(line.last)].code != '\n'))
            continue;
        float x = line.left;
        for (const auto& glyph : placed)
            if (glyph.character >= line.first && glyph.character < std::min(character, line.last))
                x = glyph.pen.x + glyph.advance;
        return {x, line.top - line.height};
    }
    return {0, 0};
}

const TextLink* TextLayout::LinkAt(int character) const {
    if (character < 0 || character >= int(text.characters.size())) return nullptr;
    const int link = text.runs[size_t(text.characters[size_t(character)].run)].link;
    return link < 0 ? nullptr : &text.links[size_t(link)];
}

}  // namespace engine
