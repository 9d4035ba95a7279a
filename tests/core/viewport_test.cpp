// Where the pointer, the frame of the screens and rectangles are on the display.

#include "core/click_tool.h"
#include "core/fixed_ratio_viewport.h"
#include "core/rect_extensions.h"
#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"
#include "tests/support/engine_test.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"

namespace client {
namespace {

struct ViewportTest : EngineTest {
    // The panel member is initialised before this body runs; the image gives the pointer something
    // to hit.
    ViewportTest() { panel.Add<Image>(); }
    // The screen is global, so its defaults are put back for other tests.
    ~ViewportTest() override { Screen::Set({}); }

    RectTransform& Panel() const { return panel.Rect(); }
    SceneObject& panel = SceneObject::Make("Panel", &TestCanvas());
    Finger finger;
};

TEST_F(ViewportTest, APressOnAControlBlocksTheWorldUntilTheSecondFrameAfterIt) {
    // The second place lies away from the panel and stands for the world behind the UI.
    const glm::vec2 panelPlace = Finger::PlaceOf(panel), world(5, 5);
    finger.Down(panelPlace);
    EXPECT_FALSE(ClickTool::CanContinueScenePointerPress());
    finger.Move(world);
    // What counts is where the press began: the finger has left the panel, yet the press still
    // belongs to it. After the release the block lasts through one more frame.
    EXPECT_TRUE(ClickTool::IsPointerInputBlockedByUI());
    finger.Up(world);
    EXPECT_FALSE(ClickTool::CanContinueScenePointerPress());
    Step();
    EXPECT_FALSE(ClickTool::CanContinueScenePointerPress());
    Step();
    EXPECT_TRUE(ClickTool::CanContinueScenePointerPress());

    // The opposite case separates the two questions: a press begun in the world may continue over
    // the panel, although the pointer itself is now over UI.
    finger.Down(world);
    finger.Move(panelPlace);
    EXPECT_TRUE(ClickTool::CanContinueScenePointerPress());
    EXPECT_TRUE(ClickTool::IsPointerInputBlockedByUI());
}

TEST_F(ViewportTest, TheFrameIsCentredUntilTheScreensHaveOne) {
    using namespace FixedRatioViewportUtility;
    const auto expectRectangle = [](Rectangle found, Rectangle wanted) {
        EXPECT_NEAR(glm::distance(found.LowerLeft(), wanted.LowerLeft()), 0, 1e-4);
        EXPECT_NEAR(glm::distance(found.Size(), wanted.Size()), 0, 1e-4);
    };
    // The screen is 2:1 and the frame 16:9, so 1280 of 1440 pixels are used: 0.88889 of the width,
    // with 0.05556 on each side.
    Screen::Set({.size = {1440, 720}});
    expectRectangle(GetFixedRatioViewportRect(nullptr), {0.05556f, 0, 0.88889f, 1});
    // On 4:3 the height is the spare side: 960 pixels of width need 540 of 720, which is 0.75,
    // with 0.125 above and below.
    Screen::Set({.size = {960, 720}});
    expectRectangle(GetFixedRatioViewportRect(nullptr), {0, 0.125f, 1, 0.75f});

    Screen::Set({.size = {1280, 720}});
    auto& camera = SceneObject::Make("Camera").Add<Camera>();
    camera.viewport = {0, 0, 0.5f, 1};
    Panel().SetSize({640, 360});
    SetFixedRatio(&Panel());
    expectRectangle(GetFixedRatioViewportRect(nullptr), {0.25f, 0.25f, 0.5f, 0.5f});
    // The camera covers only the left half of the screen. The frame runs from 0.25 to 0.75, of
    // which 0.25 to 0.5 is visible to it; measured in the camera's own width that is 0.5 to 1.
    expectRectangle(GetFixedRatioViewportRect(&camera), {0.5f, 0.25f, 0.5f, 0.5f});
    EXPECT_EQ(FixedRatioPointToCameraViewport(nullptr, {0.5f, 0}), glm::vec2(0.5f, 0.25f));
    // Half of 1280 by the full 720 is 640 × 720, hence 8/9.
    EXPECT_FLOAT_EQ(GetEffectiveAspect(&camera, 0), 8 / 9.0f);
}

TEST_F(ViewportTest, RectanglesTakeOverAPlaceAndScrollToAnchors) {
    auto& copy = SceneObject::Make("Copy", &TestCanvas()).Rect();
    Panel().SetAnchors({0, 0}, {1, 0.5f});
    Panel().SetOffsets({10, 20}, {-30, -40});
    RectTransformExtension::CopyRectTransfrom(copy, Panel());
    EXPECT_EQ(copy.OffsetMin(), Panel().OffsetMin());
    EXPECT_EQ(copy.AnchorMax(), Panel().AnchorMax());

    auto& area = panel.Add<ScrollArea>();
    auto& content = SceneObject::Make("Content", &panel).Rect();
    // Twice the panel's size leaves room to scroll on both axes; MiddleRight then means the far
    // end across and halfway down.
    content.SetSize(Panel().Size() * 2.0f);
    area.SetContent(&content);
    ScrollRectExtension::ChangeAnchor(area, LayoutAlign::MiddleRight);
    EXPECT_EQ(area.Position(), glm::vec2(1, 0.5f));
}

}  // namespace
}  // namespace client
