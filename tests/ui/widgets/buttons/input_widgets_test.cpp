#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "spare/widgets/press_events.h"
#include "tests/support/engine_test.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"
#include "ui/widgets/buttons/count_adjust.h"

namespace client {
namespace {

struct InputWidgetsTest : EngineTest {
    static SceneObject& MakeRect() {
        auto& object = SceneObject::Make("Rect", &TestCanvas());
        object.Rect().SetSizeDelta({200, 100});
        object.Add<Image>();
        return object;
    }
    Finger finger;
};

TEST_F(InputWidgetsTest, CountButtonsEndAtTheLimitsButCodeMayPassThem) {
    auto& adjust = MakeScreen<CountAdjust>();
    int updates = 0;
    adjust.updateHandler = [&] { ++updates; };
    const auto usable = [&] {
        std::string which;
        for (const auto& button : {adjust.addButton, adjust.maxButton, adjust.subButton, adjust.minButton})
            which += button->IsInteractable() ? '1' : '0';
        return which;
    };
    adjust.SetCount(3, 5, 1);
    EXPECT_EQ(usable(), "1111");
    adjust.Max();
    EXPECT_EQ(usable(), "0011");
    adjust.Add();
    EXPECT_EQ(adjust.Count(), 6);
    adjust.Min();
    EXPECT_EQ(usable(), "1100");
    adjust.SetCount(2, 2, 2);
    EXPECT_EQ(usable(), "0000");
    EXPECT_EQ(updates, 5);
}

TEST_F(InputWidgetsTest, HeldButtonCountsFasterAndFasterUpToTheLimit) {
    auto& adjust = MakeScreen<CountAdjust>();
    adjust.SetCount(0, 400, 0);
    const auto place = Finger::PlaceOf(adjust.addButton->Object());
    finger.Down(place);
    const auto after = [&](double seconds) {
        Pass(seconds);
        return adjust.Count();
    };
    const int slow = after(1), fast = after(2);
    EXPECT_THAT(slow, testing::AllOf(testing::Ge(6), testing::Le(9)));
    EXPECT_GT(fast, 100);
    EXPECT_EQ(after(4), 400);
    finger.Up(place);
    EXPECT_EQ(after(1), 400);
}

TEST_F(InputWidgetsTest, RectHearsPressesFromItsLeftEdgeToBeforeItsRightOne) {
    auto& object = MakeRect();
    int presses = 0;
    object.Add<ClickRect>().eventList.Add([&] { ++presses; });
    for (const auto& [x, expected] : {std::pair(-100.0f, 1), {100.0f, 1}, {99.0f, 2}, {-101.0f, 2}}) {
        finger.Tap(CanvasToScreen(object.Rect(), {x, 0}));
        EXPECT_EQ(presses, expected) << x;
    }
}

TEST_F(InputWidgetsTest, ToggleTellsItsPlaceOnlyWhenItIsSwitchedOn) {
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

TEST_F(InputWidgetsTest, HoldTellsEveryFrameAfterTheFirstMomentUntilItEnds) {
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
