/*
 * Checks layout pieces by the rectangles they produce. One test changes the screen's size and
 * follows a picture fixed to the corner of a 1280 x 720 page. The other lays out a grid whose last
 * row is not full and compares positions within it.
 */
#include "engine/device/screen.h"
#include "engine/scene/rect_transform.h"
#include "tests/support/engine_test.h"
#include "tests/support/screens.h"
#include "ui/widgets/layout/layout_groups.h"
#include "ui/widgets/layout/screen_adapters.h"

namespace client {
namespace {

TEST_F(EngineTest, PictureInTheCornerReachesThatOfAnyScreen) {
    auto& frame = SceneObject::Make("Frame", &TestCanvas());
    frame.Rect().SetSizeDelta({1280, 720});
    auto& picture = SceneObject::Make("Picture", &frame).Rect();
    picture.SetAnchors({1, 1}, {1, 1});
    picture.SetPivot({1, 0});
    picture.SetSizeDelta({976, 384});
    picture.SetAnchoredPosition({0, -264});
    picture.Object().Add<CornerPicture>();
    // Edges are half the canvas. At 960 x 720 the page still spans 1280 across, so the height
    // becomes 960 and its half 480.
    for (const auto& [size, edge] :
         {std::pair(glm::ivec2(1280, 720), glm::vec2(640, 360)), {{1680, 720}, {840, 360}}, {{960, 720}, {640, 480}}}) {
        Screen::Set({.size = size});
        Step();
        const auto area = picture.BoundsIn(frame.GetTransform());
        EXPECT_NEAR(area.Right(), edge.x, 0.1f);
        EXPECT_GE(area.Top(), edge.y - 0.1f);
        // At its own size the picture reaches from 640 - 976 = -336 to the right edge, with its
        // bottom at 360 - 264 = 96. On other screens it must grow to the new corner without
        // uncovering either.
        EXPECT_LE(area.x, -336 + 0.1f) << "as wide as the page";
        EXPECT_NEAR(area.y, 96, 0.1f);
    }
    // Puts the default screen back, as the setting is not tied to this test's objects.
    Screen::Set({});
}

TEST_F(EngineTest, IncompleteRowStandsInTheMiddle) {
    auto& object = SceneObject::Make("Grid", &TestCanvas());
    object.Rect().SetSizeDelta({400, 400});
    auto& grid = object.Add<CustomGridLayoutGroup>();
    grid.SetCellSize({100, 100});
    grid.SetSpacing({10, 10});
    grid.SetFixedCount(3);
    for (int i = 0; i < 7; ++i) SceneObject::Make("Cell", &object);
    LayoutNow(object);
    const auto first = object.Child(0).Rect().AnchoredPosition().x;
    // Seven cells in rows of three leave one over. A step is 100 + 10, so the middle column lies
    // 110 from the first, while the full row above still ends at 220.
    EXPECT_EQ(object.Child(6).Rect().AnchoredPosition().x, first + 110);
    EXPECT_EQ(object.Child(5).Rect().AnchoredPosition().x, first + 220);
}

}  // namespace
}  // namespace client
