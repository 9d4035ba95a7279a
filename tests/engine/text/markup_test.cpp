/*
 * Checks how MarkedText::Read splits a tagged string into characters, runs and links. A character
 * holds the index of its run, and the run holds the look or the sprite, so styles are checked by
 * going from one to the other. Plain joins the characters to text again: a tag that was understood
 * is gone from it, and one that was not stays as it was written.
 */
#include "engine/text/markup.h"

#include <gmock/gmock.h>

#include "engine/asset/sprite.h"
#include "engine/text/emoji.h"

namespace engine {
namespace {

using testing::ElementsAre;

TEST(Markup, TagsInAnyCaseAndWhatIsNoTagStays) {
    const struct {
        const char *source, *plain;
    } cases[] = {
        {"<COLOR=red>a</Color><b>b</b><br>c", "ab\nc"},
        {"1 < 2 <unknown> 3 > 1", "1 < 2 <unknown> 3 > 1"},
        {"a <b or c> d </b>", "a <b or c> d </b>"},
        {"</b>x</color>", "</b>x</color>"},
        {"<color=nothing>x", "<color=nothing>x"},
        {"a<sprite name=\"coin\">b", "ab"},
        {"<sprite>", "<sprite>"},
        {"<b", "<b"},
        {"<<b>x", "<x"},
        {"寵<#FF0000>物</color>", "寵物"},
        {"<#hash>", "<#hash>"},
        {"<size=50%>a</size><size=x>", "a<size=x>"},
        {"一\r\n二", "一\n二"},
    };
    for (const auto& [source, plain] : cases) EXPECT_EQ(MarkedText::Read(source).Plain(), plain) << source;
    // With false as the second argument the tags are left in the text.
    EXPECT_EQ(MarkedText::Read("<b>x</b>", false).Plain(), "<b>x</b>");
}

TEST(Markup, EndingATagShowsAgainWhatItHid) {
    const auto text = MarkedText::Read("<color=#FF0000>a<b><color=blue>b</color>c</b></color>d");
    std::vector<std::pair<bool, bool>> looks;
    // a is red, b blue and bold, c red and bold, d neither: ending the inner color brings back the
    // outer one and leaves the bold alone.
    for (const auto& character : text.characters) {
        const auto& run = text.runs[size_t(character.run)];
        looks.push_back({run.color == Color(1, 0, 0), run.isBold});
    }
    EXPECT_THAT(looks, ElementsAre(std::pair(true, false), std::pair(false, true), std::pair(true, true),
                                   std::pair(false, false)));
}

TEST(Markup, SpritesHaveANameOrANumber) {
    for (const char* source : {"<sprite name=\"ic on\">", "<SPRITE NAME='ic on' color=#fff>"}) {
        const auto text = MarkedText::Read(source);
        ASSERT_EQ(text.characters.size(), 1u) << source;
        EXPECT_EQ(text.runs[size_t(text.characters[0].run)].sprite, "ic on") << source;
    }
    EXPECT_EQ(MarkedText::Read("<sprite index=3>").runs[0].sprite, "3");
}

TEST(Markup, AnEmojiIsOnePictureWithAllThatJoinsIt) {
    // A skin tone, a joined family, a pair of flag letters or a keycap makes one character with
    // what it belongs to, while ☆ is a character without a picture.
    const struct {
        const char* source;
        size_t characters, pictures;
    } cases[] = {{"a😀b", 3, 1},  {"👍🏽👨‍👩‍👧", 2, 2},
                 {"🇹🇼🇹🇼", 2, 2}, {"❤️1️⃣", 2, 2},
                 {"1☆寵", 3, 0}, {"😀", 1, 1}};
    for (const auto& [source, characters, pictures] : cases) {
        const auto text = MarkedText::Read(source);
        EXPECT_EQ(text.characters.size(), characters) << source;
        EXPECT_EQ(text.Plain(), source);
        size_t drawn = 0;
        for (const auto& run : text.runs) drawn += !run.sprite.empty() && Emoji::Picture(run.sprite);
        EXPECT_EQ(drawn, pictures) << source;
    }
}

TEST(Markup, AnEmojiHasOnePictureHoweverItIsSpelt) {
    // The second heart carries a variation selector, which must not lead to another picture.
    EXPECT_EQ(Emoji::Picture("❤"), Emoji::Picture("❤️"));
}

TEST(Markup, CharactersKnowTheirPlaceAndTheirLink) {
    const auto text = MarkedText::Read("a<link=\"x y\">寵😀</link>b<link=2>c");
    ASSERT_EQ(text.links.size(), 2u);
    EXPECT_EQ(text.links[0].id, "x y");
    EXPECT_EQ(text.links[0].first, 1);
    EXPECT_EQ(text.links[0].length, 2);
    EXPECT_EQ(text.links[1].length, 1);                    // never ended
    // Before b stand a (1), the opening tag (12), 寵 and 😀 (1 + 2) and the closing tag (7), which
    // makes 23.
    EXPECT_EQ(text.characters[3].source, 1 + 12 + 3 + 7);  // in UTF-16 units
}

}  // namespace
}  // namespace engine
