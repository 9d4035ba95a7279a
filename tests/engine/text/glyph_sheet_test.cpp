/*
 * Checks how a character becomes a glyph and how the glyph gets its place on a shared page.
 * GlyphOf shapes one character with Font::Shape, and the number it returns goes into a look for
 * GlyphSheet::Picture, which answers with a source on the page and an area to draw. The counters
 * of GlyphPage tell the tests whether something was drawn or the page begun anew.
 */
#include "engine/text/glyph_sheet.h"

#include <gmock/gmock.h>

#include "engine/render/glyph_page.h"
#include "engine/text/font.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

uint32_t GlyphOf(char32_t character) {
    return Font::Shape(std::u32string_view(&character, 1), false)[0].glyph;
}

TEST(Font, KnowsItsCharactersAndGivesOthersAnEmptyBox) {
    const uint32_t box = GlyphOf(U'□');
    for (const char32_t known : {U'寵', U'↑', U'∞', U'…'}) EXPECT_NE(GlyphOf(known), box);
    EXPECT_EQ(GlyphOf(U'\U0010FFFD'), box);
    EXPECT_EQ(GlyphOf(U'\t'), GlyphOf(U' '));
}

TEST(Font, EveryLetterHasItsOwnGlyph) {
    // A font that joins ffi into one glyph would give four here.
    EXPECT_EQ(Font::Shape(U"office", false).size(), 6u);
}

TEST(Font, MarksAreAsWideAsTheTextAroundThem) {
    EXPECT_LT(Font::Shape(U"don’t", false)[3].advance, 0.4f);
    EXPECT_EQ(Font::Shape(U"HP不足’", false)[4].advance, 1);
    EXPECT_EQ(Font::Shape(U"…", false)[0].advance, 1);
}

class GlyphSheetTest : public EngineTest {};

TEST_F(GlyphSheetTest, DrawsEachLookOnce) {
    const uint32_t glyph = GlyphOf(U'寵');
    const auto plain = GlyphSheet::Picture({.glyph = glyph, .pixelSize = 28});
    EXPECT_NEAR(plain.area.width, 26, 3);
    EXPECT_NEAR(plain.area.y + plain.area.height, 28 * Font::ascent, 3);
    const int drawn = GlyphPage::Changes();
    EXPECT_EQ(GlyphSheet::Picture({.glyph = glyph, .pixelSize = 28}).source, plain.source);
    EXPECT_EQ(GlyphPage::Changes(), drawn);

    // An outline of 2 goes around all sides, so the width grows by 2 + 2 = 4.
    EXPECT_NEAR(GlyphSheet::Picture({.glyph = glyph, .pixelSize = 28, .outline = 2}).area.width, plain.area.width + 4,
                1);
    EXPECT_NE(GlyphSheet::Picture({.glyph = glyph, .pixelSize = 28, .isBold = true}).source, plain.source);
    EXPECT_GT(GlyphSheet::Picture({.glyph = glyph, .pixelSize = 28, .isItalic = true}).area.width,
              plain.area.width + 2);
    EXPECT_EQ(GlyphSheet::Picture({.glyph = GlyphOf(U' '), .pixelSize = 28}).area, Rectangle());
}

TEST_F(GlyphSheetTest, AFullPageBeginsAnewAndHoldsMore) {
    const int revision = GlyphPage::Revision(), size = GlyphPage::Size();
    const GlyphLook first{.glyph = GlyphOf(U'一'), .pixelSize = 200};
    GlyphSheet::Picture(first);
    // Counting up makes each look a new one; a repeated look adds nothing to the page, and the
    // loop would never end.
    char32_t character = U'一';
    while (GlyphPage::Revision() == revision) GlyphSheet::Picture({.glyph = GlyphOf(++character), .pixelSize = 200});
    EXPECT_GT(GlyphPage::Size(), size);

    const auto last = GlyphSheet::Picture({.glyph = GlyphOf(character), .pixelSize = 200});
    const auto again = GlyphSheet::Picture(first);
    EXPECT_FALSE(again.source.Overlaps(last.source));
    // The source is measured in shares of the page, so its width times the page size gives pixels.
    EXPECT_FLOAT_EQ(again.source.width * float(GlyphPage::Size()), again.area.width);
}

}  // namespace
}  // namespace engine
