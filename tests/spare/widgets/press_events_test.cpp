/*
 * Taps and holds simulated with a finger have to reach the right listeners the right number of
 * times. The fixture's rectangles carry an Image and measure 200 by 100, so positions in the tests
 * are counted from their middle. Counters grow over a whole test, and each expectation is a
 * running total.
 */
#include "spare/widgets/press_events.h"

#include "engine/ui/image.h"
#include "tests/support/engine_test.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"

namespace client {
namespace {

struct PressEventsTest : EngineTest {
    static SceneObject& MakeRect() {
        auto& object = SceneObject::Make("Rect", &TestCanvas());
        object.Rect().SetSizeDelta({200, 100});
        object.Add<Image>();
        return object;
    }
    Finger finger;
};

TEST_F(PressEventsTest, RectHearsPressesFromItsLeftEdgeToBeforeItsRightOne) {
    auto& object = MakeRect();
    int presses = 0;
    object.Add<ClickRect>().eventList.Add([&] { ++presses; });
    // The rectangle reaches from -100 to 100. Its left edge counts and its right edge doesn't, so
    // the total goes 1, 1, 2 and stays 2 just outside.
    for (const auto& [x, expected] : {std::pair(-100.0f, 1), {100.0f, 1}, {99.0f, 2}, {-101.0f, 2}}) {
        finger.Tap(CanvasToScreen(object.Rect(), {x, 0}));
        EXPECT_EQ(presses, expected) << x;
    }
}

TEST_F(PressEventsTest, ToggleTellsItsPlaceOnlyWhenItIsSwitchedOn) {
    // The sibling takes place 0 under the canvas, which makes the toggle's place 1.
    SceneObject::Make("Sibling", &TestCanvas());
    auto& object = MakeRect();
    auto& toggle = object.Add<Toggle>();
    std::vector<int> told;
    object.Add<ClickToggle>().OnToggleClickedIsOn = [&](int index) { told.push_back(index); };
    finger.Tap(object);
    EXPECT_TRUE(toggle.IsOn());
    finger.Tap(object);
    EXPECT_FALSE(toggle.IsOn());
    EXPECT_THAT(told, testing::ElementsAre(1));
}

TEST_F(PressEventsTest, HoldTellsEveryFrameAfterTheFirstMomentUntilItEnds) {
    auto& object = MakeRect();
    auto& hold = object.Add<UIPointerHoldEvent>();
    int downs = 0, holds = 0, ups = 0;
    hold.OnDown.Add([&] { ++downs; });
    hold.OnHold.Add([&] { ++holds; });
    hold.OnUp.Add([&] { ++ups; });
    const auto place = Finger::PlaceOf(object);
    finger.Down(place);
    Step(0.2);
    EXPECT_EQ(holds, 0);
    Step(0.2);
    Pass(0.05);
    EXPECT_EQ(holds, 3);

    // The finger is still down here, yet switching the component on again doesn't resume the hold.
    // Lifting the finger later still leaves one up for one down.
    hold.SwitchOn(false);
    hold.SwitchOn(true);
    Step(1);
    EXPECT_EQ(holds, 3) << "it was switched off meanwhile";
    finger.Up(place);
    EXPECT_EQ(downs, 1);
    EXPECT_EQ(ups, 1);
}

}  // namespace
}  // namespace client
