/*
 * Checks labels by what they draw and where they can be tapped. Each label made here gets a canvas
 * of its own, so one text's vertices can be looked at apart from another's, while the page of
 * glyphs is shared by all of them.
 */
#include "engine/ui/label.h"

#include "engine/base/utf16.h"
#include "engine/device/window.h"
#include "engine/render/draw_list.h"
#include "engine/render/glyph_page.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

class LabelTest : public EngineTest {
 protected:
    static Label& Make(std::string text, float size) {
        // Made asleep so that the Canvas component is there before the object wakes.
        auto& canvas = SceneObject::MakeAsleep("canvas", nullptr, true);
        canvas.Add<Canvas>();
        canvas.SetActive(true);
        auto& label = SceneObject::Make("label", &canvas).Add<Label>();
        label.SetText(std::move(text));
        label.SetSize(size);
        return label;
    }
    static const DrawList& Picture(const Label& label) { return Canvas::Of(label.Object())->Picture(); }
};

TEST_F(LabelTest, TextThatFillsThePageOfGlyphsTakesNoneFromOtherCanvases) {
    Window::Open({.title = "test", .isUnseen = true});
    const DrawList& shown = Picture(Make("寵物", 28));
    const int places = GlyphPage::Revision();
    std::string many;
    // A hundred different characters at size 300 need more room than the page has left. The
    // changed revision below proves that glyphs really were moved, without which the last check
    // would mean nothing.
    for (char32_t character = U'一'; character < U'一' + 100; ++character) AppendCharacter(many, character);
    Make(many, 300);
    Step();
    EXPECT_NE(GlyphPage::Revision(), places);
    EXPECT_FALSE(shown.IsStale());
}

TEST_F(LabelTest, OnlyCharactersThatShowCanBeTapped) {
    auto& label = Make("一<link=go>二</link>", 100);
    label.Rect().SetSizeDelta({300, 100});
    const auto corners = label.Rect().Bounds();
    // Characters are 100 wide at this size, so the second spans 100 to 200 and its middle is 150
    // from the left, 50 below the top.
    const glm::vec2 second = CanvasToScreen(label.Rect(), {corners.x + 150, corners.Top() - 50});
    ASSERT_NE(label.LinkAt(second), nullptr);
    label.SetVisibleCharacters(1);
    EXPECT_EQ(label.LinkAt(second), nullptr);
}

TEST_F(LabelTest, DrawsTheDotsOfATextThatBeginsWithNothing) {
    auto& label = Make("\n\n<sprite name=coin>一", 20);
    label.Rect().SetSizeDelta({100, 20});
    label.SetStyle({.size = 20, .overflow = TextOverflow::Ellipsis});
    // Four vertices make one quad: the dots alone. The box has room for a single line, and the
    // text's first line is empty.
    EXPECT_EQ(Picture(label).Vertices().size(), 4u);
}

}  // namespace
}  // namespace engine
