/*
 * Anchors of a bar are worked out from a screen with a notch and bars, once for each bottom mode.
 */
#include "spare/widgets/safe_area.h"

#include "engine/device/screen.h"
#include "engine/scene/rect_transform.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/screens.h"

namespace client {
namespace {

TEST_F(EngineTest, RectangleKeepsClearOfNotchAndBars) {
    Screen::Set({.size = {1280, 720}, .safeArea = {50, 72, 1180, 576}});
    // The safe area spans 72 to 648 of 720 pixels, so the top anchor is 0.9. The bottom is (72 +
    // 36) / 720 = 0.15, or 36 / 720 = 0.05 when only the offset counts.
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
    // The screen is shared by all tests, so it is set back.
    Screen::Set({});
}

}  // namespace
}  // namespace client
