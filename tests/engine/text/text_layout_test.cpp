#include "engine/text/text_layout.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;

class TextLayoutTest : public testing::Test {
 protected:
    TextLayoutTest() { Font::SetFixedWidth(1); }
    ~TextLayoutTest() override { Font::SetFixedWidth(0); }

    std::vector<std::string> Lines(std::string_view text, float width, TextStyle style = {.size = 10}) {
        layout.SetText(text);
        layout.Arrange(style, {width, 1000});
        std::vector<std::string> lines;
        for (const auto& line : layout.Lines()) {
            MarkedText part = layout.Text();
            part.characters = {part.characters.begin() + line.first, part.characters.begin() + line.last};
            lines.push_back(part.Plain());
        }
        return lines;
    }
    TextLayout layout;
};

TEST(Markup, TagsInAnyCaseAndWhatIsNoTagStays) {
    const struct {
        const char *source, *plain;
    } cases[] = {
        {"<COLOR=red>a</Color><b>b</b><br>c", "ab\nc"},
        {"1 < 2 <unknown> 3 > 1", "1 < 2 <unknown> 3 > 1"},
        {"</b>x</color>", "</b>x</color>"},
        {"<color=nothing>x", "<color=nothing>x"},
        {"a<sprite name=\"coin\">b", "ab"},
        {"<b", "<b"},
        {"寵<#FF0000>物</color>", "寵物"},
        {"<size=50%>a</size>", "a"},
    };
    for (const auto& [source, plain] : cases) EXPECT_EQ(MarkedText::Read(source).Plain(), plain) << source;
    const auto text = MarkedText::Read("<color=#FF0000>a<color=blue>b</color>c</color>d");
    std::vector<bool> red;
    for (const auto& character : text.characters)
        red.push_back(text.runs[size_t(character.run)].color == Color(1, 0, 0));
    EXPECT_THAT(red, ElementsAre(true, false, true, false));
}

TEST(Markup, CharactersKnowTheirPlaceAndTheirLink) {
    const auto text = MarkedText::Read("a<link=\"x y\">寵😀</link>b");
    ASSERT_EQ(text.links.size(), 1u);
    EXPECT_EQ(text.links[0].id, "x y");
    EXPECT_EQ(text.links[0].first, 1);
    EXPECT_EQ(text.links[0].length, 2);
    EXPECT_EQ(text.characters[3].source, 1 + 12 + 3 + 7);
}

TEST_F(TextLayoutTest, BreaksAtBlanksAndBesideChineseCharacters) {
    EXPECT_THAT(Lines("one two three", 80), ElementsAre("one two ", "three"));
    EXPECT_THAT(Lines("一二三四五六", 40), ElementsAre("一二三四", "五六"));
    EXPECT_THAT(Lines("一二三四，五", 40), ElementsAre("一二三", "四，五"));
    EXPECT_THAT(Lines("一二「三四", 30), ElementsAre("一二", "「三四"));
    EXPECT_THAT(Lines("abcdefgh", 30), ElementsAre("abc", "def", "gh"));
    EXPECT_THAT(Lines("a\n\nb", 30), ElementsAre("a", "", "b"));
    EXPECT_THAT(Lines("一二三四", 20, {.size = 10, .wraps = false}), ElementsAre("一二三四"));
    EXPECT_THAT(Lines("", 20), ElementsAre(""));
}

TEST_F(TextLayoutTest, ShortensShrinksAndAligns) {
    layout.SetText("一二三四五");
    layout.Arrange({.size = 10, .wraps = false, .overflow = TextOverflow::Ellipsis}, {30, 10});
    EXPECT_EQ(layout.Glyphs().size(), 3u);
    layout.Arrange({.size = 20, .leastSize = 5, .align = TextAlign::Right, .anchor = TextAnchor::Middle}, {60, 13});
    EXPECT_FLOAT_EQ(layout.Size(), 12);
    EXPECT_FLOAT_EQ(layout.Glyphs()[0].pen.x, 0);
    EXPECT_EQ(layout.CharacterAt(layout.Glyphs()[2].pen + glm::vec2(1, 1)), 2);
    EXPECT_EQ(layout.CharacterAt({500, 0}), -1);
    EXPECT_FLOAT_EQ(layout.CursorAt(5).x, 60);
    EXPECT_EQ(layout.PreferredSize({.size = 10}, 0), glm::vec2(50, 10));
}

TEST(Font, DrawsChineseAndGivesUnknownCharactersABox) {
    const auto known = Font::Shape(U"寵↑∞", false);
    ASSERT_EQ(known.size(), 3u);
    for (const auto& glyph : known) EXPECT_NE(glyph.glyph, 0u);
    EXPECT_GT(Font::Picture(known[0].glyph, false, 28).area.width, 20);
    EXPECT_GT(Font::Picture(known[0].glyph, false, 28, 2).area.width,
              Font::Picture(known[0].glyph, false, 28).area.width);
    EXPECT_EQ(Font::Shape(U"\U0010FFFD", true)[0].glyph, 0u);
    EXPECT_GT(Font::Picture(0, true, 28).area.width, 5);
}

TEST(Font, SurvivesAnyBytes) {
    TextLayout layout;
    for (int seed = 0; seed < 200; ++seed) {
        std::string bytes;
        for (int i = 0; i < 40; ++i) bytes += "<>/=b \xE5\xAF\xB5#color\n\xFF\0"[(seed * 7919 + i * i * 31) % 18];
        layout.SetText(bytes);
        layout.Arrange({.size = 10, .leastSize = 4, .overflow = TextOverflow::Ellipsis}, {float(seed % 50), 20});
        layout.CursorAt(seed % 41);
    }
}

}  // namespace
}  // namespace engine
