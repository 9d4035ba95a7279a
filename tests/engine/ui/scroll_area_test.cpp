/*
 * Drives a scroll area with fingers, the wheel and direct moves of its content, and checks where
 * the content comes to lie and which changes are reported. The view is 400 high and the content
 * 1000, hung from the top left corner, so the content's y is the distance scrolled: 0 at the top,
 * 600 at the bottom, negative when pulled beyond the top. Each report is logged in heights.
 */
#include "engine/ui/scroll_area.h"

#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "tests/support/engine_test.h"
#include "tests/support/pointer.h"

namespace engine {
namespace {

class ScrollAreaTest : public EngineTest {
 protected:
    ScrollAreaTest() {
        canvas.Add<Canvas>();
        canvas.SetActive(true);
        view.Rect().SetAnchors({0, 0}, {0, 0});
        view.Rect().SetPivot({0, 0});
        view.Rect().SetSizeDelta({200, 400});
        view.Add<Image>();
        area.SetContent(&content);
        content.SetAnchors({0, 1}, {0, 1});
        content.SetPivot({0, 1});
        content.SetSizeDelta({200, 1000});
        area.changed.Add([this](glm::vec2) { heights.push_back(content.AnchoredPosition().y); });
    }
    /// Pressed and already dragging from there.
    void Grab(Finger& by, glm::vec2 place) {
        by.Down(place - glm::vec2(0, 20));
        by.Move(place);
    }

    // The order of these members matters: view is built on canvas, area and content on view.
    SceneObject& canvas = SceneObject::MakeAsleep("canvas", nullptr, true);
    SceneObject& view = SceneObject::Make("view", &canvas);
    ScrollArea& area = view.Add<ScrollArea>();
    RectTransform& content = SceneObject::Make("content", &view).Rect();
    std::vector<float> heights;  // of the content, at each event
    Finger finger;
};

TEST_F(ScrollAreaTest, PositionsAreFractionsOfWhatIsHidden) {
    EXPECT_EQ(area.Position(), glm::vec2(0, 1));
    area.SetPosition({0, 0});
    EXPECT_FLOAT_EQ(content.AnchoredPosition().y, 600);
    area.SetPosition({0.5f, 0.5f});
    EXPECT_EQ(content.AnchoredPosition(), glm::vec2(0, 300));  // an axis on which all fits stays
    content.SetAnchoredPosition({0, 150});                     // whoever moves it
    // The area was not told of the move; Step finds and reports it. 150 of 600 hidden units gives
    // 1 - 0.25 = 0.75.
    Step();
    EXPECT_FLOAT_EQ(area.Position().y, 0.75f);
    EXPECT_THAT(heights, testing::ElementsAre(600, 300, 150));
    Pass(0.2);
    EXPECT_EQ(heights.size(), 3u);
    content.SetSizeDelta({200, 400000});  // ends are exact in long lists too
    area.SetPosition({0, 1});
    EXPECT_NEAR(content.AnchoredPosition().y, 0, 0.001);
}

TEST_F(ScrollAreaTest, TellsOfAMoveBeforeItsFirstFrame) {
    content.SetAnchoredPosition({0, 100});
    Step();
    EXPECT_THAT(heights, testing::ElementsAre(100));
}

TEST_F(ScrollAreaTest, SpringingBackPassesThePlaceJustAboveTheTop) {
    // Who loads older lines waits for it, however long the list is and however slow the frames are.
    for (const float length : {1000.f, 400000.f})
        for (const double frame : {1 / 144.0, 1 / 60.0, 0.4}) {
            content.SetSizeDelta({200, length});
            area.SetPosition({0, 1});
            finger.Drag({100, 380}, {100, 80}, 3);
            EXPECT_LT(content.AnchoredPosition().y, -50);
            // Keeps the pull itself out of the count: of the heights on the way back, exactly one
            // must lie within 0.05 above the top.
            heights.clear();
            for (int i = 0; i < 300; ++i) Step(frame);
            EXPECT_EQ(content.AnchoredPosition().y, 0);
            EXPECT_EQ(std::ranges::count_if(heights, [](float y) { return y < 0 && y >= -0.05f; }), 1)
                << length << " long, frames of " << frame;
        }
}

TEST_F(ScrollAreaTest, GoesOnByItselfAndComesToRest) {
    finger.Down({100, 100});
    for (int i = 1; i <= 5; ++i) finger.Move({100, 100 + i * 20});
    finger.Up({100, 200});
    const float released = content.AnchoredPosition().y;
    Pass(0.1);
    EXPECT_GT(content.AnchoredPosition().y, released + 20);
    Pass(10);
    // At rest the area must stop touching the content; if it went on, this mark would change
    // during the next Pass.
    const auto changes = content.Object().LastVisualChange();
    Pass(0.1);
    EXPECT_EQ(content.Object().LastVisualChange(), changes);
}

TEST_F(ScrollAreaTest, EndsThatGiveAndEndsThatDoNot) {
    struct Case {
        ScrollMovement movement;
        float whilePulled, afterwards;
    };
    const Case cases[] = {{ScrollMovement::Clamped, 0, 0},
                          {ScrollMovement::Unrestricted, -280, -280},
                          {ScrollMovement::Elastic, -111.2f, 0}};
    for (const auto& one : cases) {
        area.movement = one.movement;
        area.hasInertia = false;
        // The pull is 330 - 50 = 280 units past the top. Clamped yields nothing, Unrestricted
        // yields all of it and stays there, Elastic yields 111.2 and then goes back to 0.
        Grab(finger, {100, 330});
        finger.Move({100, 50});
        EXPECT_NEAR(content.AnchoredPosition().y, one.whilePulled, 0.1) << NameOf(one.movement);
        finger.Up({100, 50});
        Pass(2);
        EXPECT_NEAR(content.AnchoredPosition().y, one.afterwards, 0.1) << NameOf(one.movement);
        // Unrestricted leaves the content at -280, and the next case must start at the top.
        content.SetAnchoredPosition({0, 0});
    }
}

TEST_F(ScrollAreaTest, OneFingerAtATimeMovesIt) {
    Finger second;
    second.number = 1;
    area.hasInertia = false;
    // The first 20 units of Grab begin the drag without moving the content, so 100 to 200 gives
    // exactly 100. The second finger's pull is ignored meanwhile.
    Grab(finger, {100, 100});
    finger.Move({100, 200});
    Grab(second, {50, 300});
    second.Move({50, 200});
    second.Up({50, 200});
    EXPECT_FLOAT_EQ(content.AnchoredPosition().y, 100);
    finger.Move({100, 220});
    EXPECT_FLOAT_EQ(content.AnchoredPosition().y, 120);

    // Hidden while it is pulled, it has forgotten the finger when it comes back.
    finger.Move({100, 20});
    view.SetActive(false);
    // Lifted while the view is hidden. If the area still believed in the finger, the content would
    // stay pulled down instead of springing back to 0.
    finger.Up({100, 20});
    view.SetActive(true);
    Pass(2);
    EXPECT_EQ(content.AnchoredPosition().y, 0);
}

TEST_F(ScrollAreaTest, SmallContentKeepsToWhereItsPivotIs) {
    content.SetSizeDelta({100, 1000});
    content.SetPivot({0.5f, 1});
    content.SetAnchors({0.5f, 1}, {0.5f, 1});
    // Content 100 wide fits into 200, so the sideways pull of 80 is undone. With anchor and pivot
    // in the middle, x 0 is the centre.
    finger.Drag({100, 100}, {180, 200});
    Pass(2);
    EXPECT_NEAR(content.AnchoredPosition().x, 0, 0.01);
}

TEST_F(ScrollAreaTest, TheWheelMovesItToItsEnd) {
    Finger::Wheel({100, 100}, {0, -1});
    EXPECT_FLOAT_EQ(content.AnchoredPosition().y, 40);
    // At 40 units a notch this would go 200 up from 40; it stops at the top.
    Finger::Wheel({100, 100}, {0, 5});
    EXPECT_FLOAT_EQ(content.AnchoredPosition().y, 0);
}

}  // namespace
}  // namespace engine
