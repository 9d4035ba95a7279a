/*
 * Tries the helpers that work on scene objects: removing children, setting layers, breaking texts,
 * finding the ends of a scroll area and providing the grey material. Most tests use a parent with
 * five children named after their places. Destroying takes effect only as frames are stepped, so
 * these tests look both before and after a step.
 */
#include "core/scene_extensions.h"

#include "core/color_tool.h"
#include "engine/asset/assets.h"
#include "engine/asset/disk_catalog.h"
#include "engine/base/format.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scenes.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

using testing::ElementsAre;

struct SceneExtensionsTest : EngineTest {
    SceneExtensionsTest() {
        // The names equal the places, so the names that remain tell which children were kept.
        for (int i = 0; i < 5; ++i) SceneObject::Make(engine::ToText(i), &parent);
    }
    std::vector<std::string> ActiveNames() const {
        std::vector<std::string> names;
        for (const auto* child : parent.Children())
            if (child->IsActive()) names.push_back(child->Name());
        return names;
    }
    SceneObject& parent = SceneObject::MakeAsleep("Parent", nullptr, true);
};

TEST_F(SceneExtensionsTest, ChildrenGoAtTheEndOfTheFrameUnlessKept) {
    parent.SetActive(true);
    // Those to keep may be given in any order; the remaining ones still follow the order of the
    // children.
    Extensions::DestroyAllChildren(parent, {&parent.Child(3), &parent.Child(0)});
    EXPECT_EQ(parent.ChildCount(), 5);
    Step();
    EXPECT_THAT(ActiveNames(), ElementsAre("0", "3"));

    // The children are left to the frames again, so the result is not done at once, only after the
    // steps below.
    const auto gone = Extensions::DestroyAllChildrenAsync(&parent);
    EXPECT_FALSE(gone.IsDone());
    Step();
    Step();
    EXPECT_TRUE(gone.IsDone());
    EXPECT_EQ(parent.ChildCount(), 0);
}

TEST_F(SceneExtensionsTest, LayersReachAllBelowIfTheyExist) {
    Extensions::SetLayerRecursively(parent, "UI");
    const int layer = parent.Layer();
    EXPECT_NE(layer, 0);
    // An unknown name must leave the layer as it was and not reset it.
    Extensions::SetLayerRecursively(parent, "no such layer");
    EXPECT_EQ(parent.Child(4).Layer(), layer);
}

TEST_F(SceneExtensionsTest, TextsBreakAfterVisibleCharacters) {
    auto& label = parent.Add<Label>();
    // Old breaks are dropped before counting, so "1<br>2" has only two characters and gets none.
    // Tags count as nothing, a sprite counts as one character, and so does a character beyond 16
    // bits. A break follows each full three even at the end of the text, while a shorter rest,
    // like the 7, gets none.
    const std::pair<const char*, const char*> cases[] = {
        {"1234567", "123<br>456<br>7"},
        {"1<br>2", "12"},
        {"<b>1𠮷3</b>456", "<b>1𠮷3<br></b>456<br>"},
        {"12<sprite name=\"egg\">4", "12<sprite name=\"egg\"><br>4"},
    };
    for (const auto& [text, broken] : cases) {
        label.SetText(text);
        Extensions::Break(label, 3);
        EXPECT_EQ(label.Text(), broken);
    }
}

TEST_F(SceneExtensionsTest, ScrollAreasKnowTheirEnds) {
    auto& content = SceneObject::MakeAsleep("Content", &parent, true).Rect();
    parent.Rect().SetSize({300, 400});
    // Content of 1000 in a view of 400 can travel 600: at 600 it has reached the bottom, at 0 the
    // top. At 590 it is at neither, so the default tolerance is less than 10.
    content.SetSize({300, 1000});
    auto& area = parent.Add<ScrollArea>();
    area.SetContent(&content);
    for (const auto& [place, top, bottom] :
         {std::tuple(600.0f, false, true), {590.0f, false, false}, {0.0f, true, false}}) {
        content.SetAnchoredPosition({0, place});
        EXPECT_EQ(Extensions::HasScrollToTop(area), top) << place;
        EXPECT_EQ(Extensions::HasScrollToBottom(area), bottom) << place;
    }
    // The last case left the content at 0, which is still the top with a tolerance of 5.
    EXPECT_TRUE(Extensions::HasScrollToTop(area, 5));
}

TEST_F(SceneExtensionsTest, TheGreyMaterialIsLoadedOnceItIsThere) {
    // Without a catalog there is nothing to load. This failure must not be remembered, or the
    // material would be missing below as well.
    EXPECT_EQ(ColorTool::ColorManager().GrayScaleMaterial, nullptr);
    Assets::Install(std::make_unique<DiskCatalog>("catalog"));
    const auto material = ColorTool::ColorManager().GrayScaleMaterial;
    EXPECT_NE(material, nullptr);
    EXPECT_EQ(ColorTool::ColorManager().GrayScaleMaterial, material);
    // A text that is no colour gives the clear colour instead of an error.
    EXPECT_EQ(ColorTool::HexToRGB("no colour"), Color::clear);
}

}  // namespace
}  // namespace client
