/*
 * Checks where TextLayout breaks, cuts, sizes and places text, and how it finds characters again.
 * SetText takes the marked text, Arrange lays it out for a style and a box, and what is asked
 * afterwards speaks of that last arrangement. Positions count from the upper left corner of the
 * box with y going up, so text below the top has a negative y. The fixture makes characters as
 * wide as the text size, which turns widths into simple multiples.
 */
#include "engine/text/text_layout.h"

#include <gmock/gmock.h>

#include "engine/base/utf16.h"

namespace engine {
namespace {

using testing::Each;
using testing::ElementsAre;

class TextLayoutTest : public testing::Test {
 protected:
    // The fixed width belongs to Font and not to one layout, so the destructor has to set it back
    // to 0, or later tests would measure with it.
    TextLayoutTest() { Font::SetFixedWidth(1); }
    ~TextLayoutTest() override { Font::SetFixedWidth(0); }

    // Arranges the text and gives back each line as plain text, with the blanks at its end. The
    // copy keeps its runs and narrows only the characters, since these refer to runs by index;
    // line.last is one past the end.
    std::vector<std::string> Lines(std::string_view text, const TextStyle& style, glm::vec2 box) {
        layout.SetText(text);
        layout.Arrange(style, box);
        std::vector<std::string> lines;
        for (const auto& line : layout.Lines()) {
            MarkedText part = layout.Text();
            part.characters = {part.characters.begin() + line.first, part.characters.begin() + line.last};
            lines.push_back(part.Plain() + (line.hasDots ? "…" : ""));
        }
        return lines;
    }
    TextLayout layout;
};

TEST_F(TextLayoutTest, BreaksAtBlanksAndBesideChineseCharacters) {
    // Characters are 10 wide here, so a box of 30 holds three. Blanks at the end may stick out:
    // "one " measures 40 and stays whole. A word too long for the box is split, but a line takes
    // at least one character, as 一 in a box of 5. The mark ， may not begin a line, so 四 moves down
    // with it.
    const struct {
        const char* text;
        float width;
        std::vector<std::string> lines;
    } cases[] = {
        {"one two three", 80, {"one two ", "three"}},
        {"one two", 30, {"one ", "two"}},
        {"一二三四五六", 40, {"一二三四", "五六"}},
        {"一二三四，五", 40, {"一二三", "四，五"}},
        {"一二「三四", 30, {"一二", "「三四"}},
        {"「一」「二」", 40, {"「一」", "「二」"}},
        {"一二　　三", 30, {"一二　　", "三"}},
        {"第abc章", 30, {"第", "abc", "章"}},
        {"low-cost -5", 60, {"low-", "cost ", "-5"}},
        {"abcdefgh", 30, {"abc", "def", "gh"}},
        {"。。。。", 20, {"。。", "。。"}},
        {"a\n\nb\n", 30, {"a", "", "b", ""}},
        {"一", 5, {"一"}},
        {"", 20, {""}},
    };
    for (const auto& [text, width, lines] : cases) EXPECT_EQ(Lines(text, {.size = 10}, {width, 99}), lines) << text;
    EXPECT_THAT(Lines("一二三四", {.size = 10, .wraps = false}, {20, 99}), ElementsAre("一二三四"));
}

TEST_F(TextLayoutTest, CutsWhatTheBoxCannotHold) {
    const TextStyle dots{.size = 10, .overflow = TextOverflow::Ellipsis},
        cut{.size = 10, .overflow = TextOverflow::Cut};
    TextStyle oneLine = dots;
    oneLine.wraps = false;
    EXPECT_THAT(Lines("一二三四五", oneLine, {30, 10}), ElementsAre("一二…"));
    // The first line takes 10 and the second 13, so 23 holds exactly two. The dots need a place of
    // their own, which costs the sixth character.
    EXPECT_THAT(Lines("一二三四五六七", dots, {30, 23}), ElementsAre("一二三", "四五…"));
    EXPECT_THAT(Lines("a\nb", dots, {30, 10}), ElementsAre("a…"));
    EXPECT_THAT(Lines("一二三四", dots, {40, 10}), ElementsAre("一二三四"));
    EXPECT_THAT(Lines("一二三四五六七", cut, {30, 23}), ElementsAre("一二三", "四五六"));
    EXPECT_THAT(Lines("ab cdef", oneLine, {40, 10}), ElementsAre("ab…"));
    EXPECT_EQ(layout.Extent().x, 30);  // the blank before the dots is gone

    // The dots stand for the first character that is missing, also where nothing is left.
    EXPECT_THAT(Lines("\n\n一", dots, {30, 10}), ElementsAre("…"));
    EXPECT_EQ(layout.Glyphs()[0].character, 0);
}

TEST_F(TextLayoutTest, TakesTheLargestSizeThatFits) {
    const TextStyle style{.size = 20, .leastSize = 5};
    // Five characters of 12 fill the width of 60, and a height of 13 leaves no room for a second
    // line.
    Lines("一二三四五", style, {60, 13});
    EXPECT_EQ(layout.Size(), 12);
    Lines("一二三四五", style, {60, 999});
    EXPECT_EQ(layout.Size(), 20);
    EXPECT_THAT(Lines("Confirm", style, {70, 999}), ElementsAre("Confirm"));  // rather smaller than split
    EXPECT_EQ(layout.Size(), 10);
    // Not even size 5 fits here, yet the size stops at the least one.
    Lines("一二三四五", style, {10, 5});
    EXPECT_EQ(layout.Size(), 5);
}

TEST_F(TextLayoutTest, AlignsInItsBox) {
    // The blank at the end does not count, so the line is 20 wide and begins at (100 - 20) / 2 =
    // 40 when centered. In the middle its top is at -45, and the baseline lies 8.8 below that.
    const struct {
        TextAlign align;
        TextAnchor anchor;
        glm::vec2 pen;
    } cases[] = {
        {TextAlign::Left, TextAnchor::Top, {0, -8.8f}},
        {TextAlign::Center, TextAnchor::Middle, {40, -53.8f}},
        {TextAlign::Right, TextAnchor::Bottom, {80, -98.8f}},
    };
    for (const auto& [align, anchor, pen] : cases) {
        Lines("一二 ", {.size = 10, .align = align, .anchor = anchor}, {100, 100});
        EXPECT_FLOAT_EQ(layout.Glyphs()[0].pen.x, pen.x);
        EXPECT_FLOAT_EQ(layout.Glyphs()[0].pen.y, pen.y);
    }
}

TEST_F(TextLayoutTest, SizesWithinALineShareOneFoot) {
    Lines("a<size=40>b</size><size=50%>c</size>\nd", {.size = 20, .lineSpacing = 2}, {500, 500});
    const auto& glyphs = layout.Glyphs();
    // The width is 20 + 40 + 10, the height 40 for the tallest letter and 26 for the second line.
    // Measuring must not disturb the arranged glyphs, which are checked below with their own
    // spacing of 2.
    EXPECT_EQ(layout.PreferredSize({.size = 20}, 0), glm::vec2(70, 40 + 26));
    EXPECT_FLOAT_EQ(glyphs[1].pen.y, -40 * Font::ascent);
    EXPECT_FLOAT_EQ(glyphs[0].pen.y, glyphs[1].pen.y);
    EXPECT_FLOAT_EQ(glyphs[2].pen.y, glyphs[1].pen.y);
    EXPECT_FLOAT_EQ(glyphs[3].pen.y, -40 - 2 * 26 + 20 * Font::descent);
}

TEST_F(TextLayoutTest, FindsCharactersLinksAndCursors) {
    // The characters are 一 0, 二 1, the blank 2, 三 3, the line break 4 and 四 5; place 6 lies behind
    // the last one.
    Lines("一<link=x>二 三</link>\n四", {.size = 10}, {100, 100});
    const auto hit = [&](float x, float y) { return layout.CharacterAt({x, y}); };
    EXPECT_EQ(hit(15, -5), 1);
    EXPECT_EQ(hit(25, -5), -1);  // a blank
    EXPECT_EQ(hit(5, -18), 5);
    EXPECT_EQ(hit(45, -5), -1);
    EXPECT_EQ(layout.LinkAt(3)->id, "x");
    EXPECT_EQ(layout.LinkAt(5), nullptr);
    EXPECT_EQ(layout.LinkAt(-1), nullptr);
    EXPECT_EQ(layout.CursorAt(4), glm::vec2(40, -10));
    EXPECT_EQ(layout.CursorAt(5), glm::vec2(0, -23));
    EXPECT_EQ(layout.CursorAt(6), glm::vec2(10, -23));
    Lines("一二三", {.size = 10}, {20, 100});
    EXPECT_EQ(layout.CursorAt(2).x, 0);  // before the wrapped character, not behind the full line
}

TEST(TextLayout, BoldTextIsMeasuredInBold) {
    TextLayout layout;
    layout.SetText("Monster WAVE");
    // Dividing by the sizes, 100 and the default 28, leaves only the weight to make a difference.
    const float regular = layout.PreferredSize({.size = 100}, 0).x, bold = layout.PreferredSize({.isBold = true}, 0).x;
    EXPECT_GT(bold / 28, regular / 100 * 1.02f);
    layout.SetText("<b>Monster WAVE</b>");
    EXPECT_FLOAT_EQ(layout.PreferredSize({}, 0).x, bold);
}

TEST(TextLayout, SurvivesAnyText) {
    const std::string pieces[] = {"<b>",
                                  "</b>",
                                  "<size=1e99>",
                                  "<size=0.01%>",
                                  "<link=\"a",
                                  "</link>",
                                  "<sprite name=x>",
                                  "<br>",
                                  "<#ff0>",
                                  "寵",
                                  "…",
                                  "\n",
                                  "\r\n",
                                  "e\u0301",
                                  "سلام",
                                  "\xF0\x9F",
                                  "\xFF",
                                  "\0",
                                  " ",
                                  "office",
                                  "👨‍👩‍👧",
                                  "葛󠄀",
                                  "\u202Eabc",
                                  "हिन्दी",
                                  "ไทย",
                                  "한국어",
                                  "<",
                                  ">"};
    // The fixed start makes a failing round come again in the next run. Dividing takes the upper
    // bits, as the lowest ones of such a generator repeat quickly.
    uint32_t random = 1;
    const auto next = [&](size_t below) { return (random = random * 1664525 + 1013904223) / 65536 % below; };
    TextLayout layout;
    for (int round = 0; round < 1000; ++round) {
        std::string text;
        while (next(12) > 0) text += pieces[next(std::size(pieces))];
        layout.SetText(text);
        // The least size may be above the size, and the sides of the box may be negative.
        const TextStyle style{.size = float(next(60)),
                              .leastSize = float(next(20)),
                              .isBold = next(2) == 0,
                              .wraps = next(2) == 0,
                              .overflow = TextOverflow(next(3))};
        layout.Arrange(style, {float(next(200)) - 20, float(next(100)) - 20});
        const int count = int(layout.Text().characters.size());
        for (const auto& glyph : layout.Glyphs()) ASSERT_TRUE(glyph.character >= 0 && glyph.character < count) << text;
        // Asks also for the place before the first character and the one behind the last.
        for (int i = -1; i <= count; ++i) layout.CursorAt(i);
        layout.CharacterAt({10, -10});
    }
}

}  // namespace
}  // namespace engine
