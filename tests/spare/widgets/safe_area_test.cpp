#include "spare/widgets/safe_area.h"

#include "engine/device/screen.h"
#include "engine/scene/rect_transform.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/screens.h"
#include "ui/widgets/layout/layout_groups.h"
#include "ui/widgets/layout/screen_adapters.h"

namespace client {
namespace {

class SafeAreaTest : public EngineTest {};

TEST_F(SafeAreaTest, RectangleKeepsClearOfNotchAndBars) {
    Screen::Set({.size = {1280, 720}, .safeArea = {50, 72, 1180, 576}});
    for (const auto& [mode, offset, bottom] : {std::tuple(SafeArea::BottomMode::UseSafeArea, 36.0f, 0.15f),
                                               {SafeArea::BottomMode::ManualOnly, 36.0f, 0.05f}}) {
        auto& object = SceneObject::MakeAsleep("Bar", &TestCanvas(), true);
        auto& area = object.Add<SafeArea>();
        SetField(area, "bottomMode", mode);
        SetField(area, "bottomOffsetPixels", offset);
        object.SetActive(true);
        Step();
        Step();
        EXPECT_NEAR(object.Rect().AnchorMin().y, bottom, 0.0001f);
        EXPECT_NEAR(object.Rect().AnchorMax().y, 0.9f, 0.0001f);
        EXPECT_EQ(object.Rect().Width(), 1280);
    }
    Screen::Set({});
}

TEST_F(SafeAreaTest, PictureInTheCornerReachesThatOfAnyScreen) {
    auto& frame = SceneObject::Make("Frame", &TestCanvas());
    frame.Rect().SetSizeDelta({1280, 720});
    auto& picture = SceneObject::Make("Picture", &frame).Rect();
    picture.SetAnchors({1, 1}, {1, 1});
    picture.SetPivot({1, 0});
    picture.SetSizeDelta({976, 384});
    picture.SetAnchoredPosition({0, -264});
    picture.Object().Add<CornerPicture>();
    for (const auto& [size, edge] :
         {std::pair(glm::ivec2(1280, 720), glm::vec2(640, 360)), {{1680, 720}, {840, 360}}, {{960, 720}, {640, 480}}}) {
        Screen::Set({.size = size});
        Step();
        const auto area = picture.BoundsIn(frame.GetTransform());
        EXPECT_NEAR(area.Right(), edge.x, 0.1f);
        EXPECT_GE(area.Top(), edge.y - 0.1f);
        EXPECT_LE(area.x, -336 + 0.1f) << "as wide as the page";
        EXPECT_NEAR(area.y, 96, 0.1f);
    }
    Screen::Set({});
}

TEST_F(SafeAreaTest, IncompleteRowStandsInTheMiddle) {
    auto& object = SceneObject::Make("Grid", &TestCanvas());
    object.Rect().SetSizeDelta({400, 400});
    auto& grid = object.Add<CustomGridLayoutGroup>();
    grid.SetCellSize({100, 100});
    grid.SetSpacing({10, 10});
    grid.SetFixedCount(3);
    for (int i = 0; i < 7; ++i) SceneObject::Make("Cell", &object);
    LayoutNow(object);
    const auto first = object.Child(0).Rect().AnchoredPosition().x;
    EXPECT_EQ(object.Child(6).Rect().AnchoredPosition().x, first + 110);
    EXPECT_EQ(object.Child(5).Rect().AnchoredPosition().x, first + 220);
}

}  // namespace
}  // namespace client
