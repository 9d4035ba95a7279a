/*
 * Tests the button with posted touches and controlled time: clicks, long presses, the shrinking
 * and sinking under a finger, tints, and how it shares a drag with the list around it. MakeButton
 * counts clicks, long presses and combo events in the fixture, and MakeList gives a scrolling
 * parent for the cases where the button is a row. Many points are given from the middle of the
 * button, which is 200 by 100, so its edges lie at 100 and 50.
 */
#include "ui/widgets/buttons/button_plus.h"

#include "core/control_bindings.h"
#include "engine/base/clock.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"
#include "ui/widgets/buttons/button_tints.h"

namespace client {
namespace {

struct ButtonPlusTest : EngineTest {
    ButtonPlus& MakeButton(SceneObject& parent = TestCanvas()) {
        // Made asleep so that its size, picture and handlers are in place before the button first
        // wakes.
        auto& object = SceneObject::MakeAsleep("Button", &parent, true);
        object.Rect().SetSizeDelta({200, 100});
        object.Add<Image>();
        auto& button = object.Add<ButtonPlus>();
        button.clicked.Add([this] { ++clicks; });
        button.onLongPress.Add([this] { ++holds; });
        button.onLongPressCombo.Add([this] { ++combos; });
        object.SetActive(true);
        return button;
    }
    /// A list in which the button is a row.
    ScrollArea& MakeList() {
        auto& view = SceneObject::MakeAsleep("List", &TestCanvas(), true);
        view.Rect().SetSizeDelta({200, 300});
        auto& content = SceneObject::MakeAsleep("Content", &view, true);
        // The content is taller than the 300 of its view, so there is something to scroll.
        content.Rect().SetSizeDelta({200, 1000});
        content.SetActive(true);
        auto& list = view.Add<ScrollArea>();
        list.SetContent(&content.Rect());
        list.isHorizontal = false;
        view.SetActive(true);
        return list;
    }
    static glm::vec2 Near(const ButtonPlus& button, float x, float y) { return CanvasToScreen(button.Rect(), {x, y}); }

    Finger finger;
    int clicks = 0, holds = 0, combos = 0;
};

TEST_F(ButtonPlusTest, LongPressComesOnceThenComboEventsAndNoClick) {
    auto& button = MakeButton();
    button.isLongPress = true;
    const auto place = Finger::PlaceOf(button.Object());
    finger.Down(place);
    // The hold is due after one second by default: nothing at 0.9, one event at 1.0.
    Step(0.9);
    EXPECT_EQ(holds, 0);
    Step(0.1);
    EXPECT_EQ(holds, 1);
    Clock::SetScale(0);  // the combo events come at any time scale
    Pass(0.5);
    // Half a second gives four or five events, about one in each tenth. The range allows for where
    // the first one falls.
    EXPECT_THAT(combos, testing::AllOf(testing::Ge(4), testing::Le(5)));
    finger.Up(place);
    EXPECT_EQ(clicks, 0);
    EXPECT_EQ(holds, 1);
}

TEST_F(ButtonPlusTest, HoldEndsWithTheFingerWhereverItLeavesAndWhateverTheButtonIs) {
    auto& button = MakeButton();
    button.isLongPress = true;
    button.holdTime = 0.1f;
    button.extendTransition = ExtendTransition::Scale;
    button.transScale.size = 0.5f;
    // In the second round the button is switched off under the finger. The release must end the
    // hold all the same.
    for (const bool isDeaf : {false, true}) {
        finger.Down(Near(button, 0, 0));
        Step(0.2);
        Step(0.2);
        button.SetInteractable(!isDeaf);
        finger.Up(Near(button, 95, 45));  // beside the shrunk picture
        button.SetInteractable(true);
        // Counted after the release, so one more event in the second that follows would show a
        // hold still running.
        const int before = combos;
        Pass(1);
        EXPECT_EQ(combos, before) << isDeaf;
    }
    EXPECT_EQ(holds, 2);
    EXPECT_EQ(clicks, 0);
}

TEST_F(ButtonPlusTest, SlidingOffEndsTheHold) {
    auto& button = MakeButton();
    button.isLongPress = true;
    button.extendTransition = ExtendTransition::Scale;
    finger.Down(Near(button, 0, 0));
    Step(0.3);
    // Moves in steps of 4 past the edge at 50. Only 0.3 seconds have gone by, so the two seconds
    // after it would complete the hold if leaving did not end it.
    for (int y = 0; y <= 100; y += 4) finger.Move(Near(button, 0, float(y)));
    Pass(2);
    EXPECT_EQ(holds, 0);
    finger.Up(Near(button, 0, 100));
    EXPECT_EQ(clicks, 0);
}

TEST_F(ButtonPlusTest, ASecondFingerNeitherClicksNorShrinksItForGood) {
    auto& button = MakeButton();
    button.extendTransition = ExtendTransition::Scale;
    Finger second{.number = 1};
    // A button that took its shrunk size for its true one would get smaller with every round, so
    // one round would prove less than three.
    for (int i = 0; i < 3; ++i) {
        finger.Down(Near(button, 0, 0));
        Step(0.3);
        second.Down(Near(button, 5, 5));
        button.PlayClickEffect();
        Step(0.3);
        finger.Up(Near(button, 0, 0));
        second.Up(Near(button, 5, 5));
        Pass(0.5);
    }
    EXPECT_FLOAT_EQ(button.Rect().LocalScale().x, 1);
    // One click a round: the second finger, lifted on the button as well, adds none.
    EXPECT_EQ(clicks, 3);
}

TEST_F(ButtonPlusTest, TintsFadeFromOneStateToAnother) {
    auto& button = MakeButton();
    auto& also = SceneObject::Make("Also", &button.Object()).Add<Image>();
    auto& shared = button.Object().Add<MultiImageTargetGraphics>();
    SetField(shared, "targetGraphics", std::vector<Ref<Graphic>>{&also});
    SetField(button, "targetGraphics", Ref<MultiImageTargetGraphics>(&shared));
    // Reads the last vertex on the canvas, which belongs to the child image as the last one drawn.
    // This proves that the tint reaches a graphic named only in the shared list.
    const auto red = [] { return int(TestCanvas().Get<Canvas>()->Picture().Vertices().back().color.r); };
    button.SetInteractable(false);
    // The fade starts from the old colour: still 255 at once, in between after 0.07 seconds, and
    // at its end value after 0.17.
    EXPECT_EQ(red(), 255);
    Step(0.05);
    Step(0.02);
    EXPECT_THAT(red(), testing::AllOf(testing::Gt(200), testing::Lt(255)));
    Step(0.1);
    EXPECT_EQ(red(), 199);
}

TEST_F(ButtonPlusTest, WatchedListTakesTheLongPressAway) {
    auto& list = MakeList();
    auto& button = MakeButton();
    button.isLongPress = button.BlockScrollRect = true;
    // The button is not in this list; it only watches it. The content is moved by code, so the
    // finger itself stays still.
    button.watchedScrollArea = &list;
    // The limit lies between these two distances: a shift of 45 leaves the long press alone and
    // one of 60 takes it away, which makes one hold in all.
    for (const float way : {45.0f, 60.0f}) {
        finger.Down(Finger::PlaceOf(button.Object()));
        list.Content()->SetAnchoredPosition(list.Content()->AnchoredPosition() + glm::vec2(0, way));
        Step(1);
        finger.Up(Finger::PlaceOf(button.Object()));
    }
    EXPECT_EQ(holds, 1);
}

TEST_F(ButtonPlusTest, DragWithinTheButtonClicksAndBeyondItScrolls) {
    auto& list = MakeList();
    auto& button = MakeButton(list.Content()->Object());
    const auto top = list.Content()->AnchoredPosition().y;

    // Travels 70 units but stays between the edges at -50 and 50, so it counts as a click and the
    // list does not move.
    finger.Drag(Near(button, 0, -30), Near(button, 0, 40));
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(list.Content()->AnchoredPosition().y, top);

    // Ends at 120, well past the edge, so the list takes the drag over and no click comes.
    finger.Drag(Near(button, 0, 0), Near(button, 0, 120));
    EXPECT_EQ(clicks, 1);
    EXPECT_GT(list.Content()->AnchoredPosition().y, top + 30);
}

TEST_F(ButtonPlusTest, ListStaysInTheFingersHandWhenItsRowGoes) {
    auto& list = MakeList();
    auto& button = MakeButton(list.Content()->Object());
    // Both points are worked out first, because the button moves with the list during the drag.
    const glm::vec2 start = Near(button, 0, 0), end = Near(button, 0, 140);
    finger.Down(start);
    // At 70 and 84 units the finger is already past the edge, so the list has the drag before its
    // row is hidden. The last move, on to 140, must still scroll it.
    for (const float part : {0.5f, 0.6f}) finger.Move(start + (end - start) * part);
    button.Object().SetActive(false);
    const auto then = list.Content()->AnchoredPosition().y;
    finger.Move(end);
    EXPECT_GT(list.Content()->AnchoredPosition().y, then + 20);
    finger.Up(end);
    EXPECT_EQ(clicks, 0);
}

TEST_F(ButtonPlusTest, InListsReleaseBesideTheShrunkPictureStillClicks) {
    auto& list = MakeList();
    auto& button = MakeButton(list.Content()->Object());
    button.extendTransition = ExtendTransition::Scale;
    button.transScale.size = 0.5f;
    // Taken while the button has its full size. The edge point lies within 100 by 45 but outside
    // the half-sized picture; the other lies beyond 100 and so outside both.
    const glm::vec2 edge = Near(button, 95, 45), outside = Near(button, 105, 0);
    const auto press = [&] {
        finger.Down(Near(button, 0, 0));
        Step(0.2);
    };
    press();
    finger.Up(edge);
    EXPECT_EQ(clicks, 1);

    // Lets the button grow back, so the next press starts from its full size.
    Step(0.2);
    press();
    finger.Up(outside);
    EXPECT_EQ(clicks, 1);

    Step(0.2);
    press();
    // Uses the very place where a release has just clicked, so only the kind of event can make the
    // difference.
    Input::Post({.kind = InputEvent::PointerLost, .pointer = 0, .position = edge});
    Step();
    EXPECT_EQ(clicks, 1) << "the system took the finger away";
}

TEST_F(ButtonPlusTest, ShrinksAroundTheFingerAndComesBackToItsTrueSize) {
    auto& button = MakeButton();
    button.extendTransition = ExtendTransition::Scale;
    const glm::vec2 corner = Near(button, 80, 40), outside = Near(button, 0, 80);
    const auto sizeAfter = [&](double seconds) {
        Step(seconds);
        return button.Rect().LocalScale().x;
    };
    finger.Down(corner);
    EXPECT_FLOAT_EQ(sizeAfter(0.2), 0.9f);
    // The point that was under the finger is still there after shrinking, so the button has moved
    // as well as scaled.
    EXPECT_LT(glm::distance(corner, Near(button, 80, 40)), 0.1f);
    finger.Move(outside);
    EXPECT_FLOAT_EQ(sizeAfter(0.2), 1);
    finger.Move(corner);
    EXPECT_FLOAT_EQ(sizeAfter(0.2), 0.9f);

    finger.Up(corner);
    // Too short to grow back fully. The new press must still end at 0.9 of the true size, not of
    // the size it had reached.
    sizeAfter(0.03);
    finger.Down(corner);  // on the way back
    EXPECT_FLOAT_EQ(sizeAfter(0.2), 0.9f);

    // Hiding the button restores size and place at once, without a step. The release that follows
    // does not click, so the count stays at the one from before.
    button.Object().SetActive(false);
    EXPECT_EQ(button.Rect().LocalScale(), glm::vec3(1));
    EXPECT_EQ(button.Rect().AnchoredPosition(), glm::vec2(0));
    finger.Up(corner);
    EXPECT_EQ(clicks, 1);
}

TEST_F(ButtonPlusTest, PointsOnEdgesAndTheDiagonalAreInside) {
    const ScreenQuad quad{{{{0, 0}, {0, 10}, {20, 10}, {20, 0}}}};
    // The middle lies on the diagonal from (0, 0) to (20, 10), where a test made of two triangles
    // could leave a gap.
    EXPECT_TRUE(quad.Contains({10, 5}));
    EXPECT_TRUE(quad.Contains({20, 3}));
    // Edges belong to the quad, but a hundredth beyond them is outside.
    EXPECT_FALSE(quad.Contains({20.01f, 3}));
    EXPECT_FALSE(quad.Contains({10, -0.01f}));
}

TEST_F(ButtonPlusTest, SinksUnderTheFingerUntilItSlidesOff) {
    auto& button = MakeButton();
    auto& face = SceneObject::Make("Face", &button.Object()).Add<Image>();
    SetField(button, "target", Ref<Graphic>(&face));
    SetField(button, "look", ControlLook{.sinks = 6});
    const auto height = [&] { return face.Rect().AnchoredPosition().y; };
    finger.Down(Near(button, 0, 0));
    // Sinking takes no time: the face is down by 6 right after the touch, with no step between.
    EXPECT_EQ(height(), -6);
    finger.Move(Near(button, 0, 200));
    EXPECT_EQ(height(), 0);
    // Coming back with the same finger sinks it again, so sliding off does not end the press.
    finger.Move(Near(button, 0, 0));
    EXPECT_EQ(height(), -6);
    finger.Up(Near(button, 0, 0));
    EXPECT_EQ(height(), 0);
}

TEST_F(ButtonPlusTest, SharesItsTintAndColorsItsLabel) {
    auto& button = MakeButton();
    auto& other = SceneObject::Make("Other", &button.Object());
    auto& label = other.Add<Label>();
    button.normalColor = "#00FF00";
    button.disabledColor = "#FF0000";
    ControlLook look;
    look.disabledSprite = std::make_shared<Sprite>();
    SetField(button, "look", look);
    button.SetInteractable(false);
    // The label is a child of the button and takes the disabled colour even though the look brings
    // a picture for that state.
    EXPECT_EQ(label.GetColor(), Color(1, 0, 0));
    button.SetInteractable(true);
    EXPECT_EQ(label.GetColor(), Color(0, 1, 0));
    // A colour that cannot be read leaves the label as it was, here the green of the normal state.
    button.disabledColor = "no colour";
    button.SetInteractable(false);
    EXPECT_EQ(label.GetColor(), Color(0, 1, 0));
}

TEST_F(ButtonPlusTest, BindingReplacesAndMayBlockRepeatedClicks) {
    auto& button = MakeButton();
    int bought = 0, held = 0;
    // Declared ahead of buy, because the two call each other. Both capture by reference, so buy
    // finds the function that is assigned below.
    std::function<void()> bind;
    const auto buy = [&] {
        ++bought;
        // Binds again from within the click, so the handler is replaced while it is still running.
        bind();  // as screens do that show everything anew
    };
    bind = [&] {
        Extensions::On(button, buy, ButtonClickSoundType::None,
                       {.longPress = [&] { ++held; }, .holdTime = 0.5f, .blocksRepeat = true});
    };
    bind();
    // A second binding must replace the first; if it were added, one tap would buy twice.
    bind();
    finger.Tap(button.Object());
    finger.Tap(button.Object());
    // The second tap comes too soon and is blocked, although the first click has bound the button
    // anew. Two seconds later a tap counts again.
    EXPECT_EQ(bought, 1);
    Step(2);
    Step();
    finger.Tap(button.Object());
    EXPECT_EQ(bought, 2);
    Step(2);
    Step();
    int watched = 0;
    auto watch = button.clicked.Watch([&] { ++watched; });
    Extensions::On(button, [] {});
    // A binding that names no long press leaves the flag from the earlier one as it was.
    EXPECT_TRUE(button.isLongPress);
    button.Click();
    watch.End();
    button.Click();
    // The new binding has replaced buy but not the watcher, which hears the first click. The
    // second comes after its End and is not counted.
    EXPECT_EQ(watched, 1) << "whoever looks on stays";
}

}  // namespace
}  // namespace client
