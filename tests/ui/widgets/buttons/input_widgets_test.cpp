/*
 * Tests the widget that picks a count with buttons to add, subtract and jump to either limit,
 * through calls from code and through a held finger. After each change it looks at the count or at
 * which buttons can still be used.
 */
#include "engine/ui/label.h"
#include "tests/support/engine_test.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"
#include "ui/widgets/buttons/count_adjust.h"

namespace client {
namespace {

struct InputWidgetsTest : EngineTest {
    Finger finger;
};

TEST_F(InputWidgetsTest, CountButtonsEndAtTheLimitsButCodeMayPassThem) {
    auto& adjust = MakeScreen<CountAdjust>();
    int updates = 0;
    adjust.updateHandler = [&] { ++updates; };
    // One digit for each button in the order add, max, subtract, min, so "0011" means that the
    // count can only go down.
    const auto usable = [&] {
        std::string which;
        for (const auto& button : {adjust.addButton, adjust.maxButton, adjust.subButton, adjust.minButton})
            which += button->IsInteractable() ? '1' : '0';
        return which;
    };
    // The arguments are the count, the upper limit and the lower one.
    adjust.SetCount(3, 5, 1);
    EXPECT_EQ(usable(), "1111");
    adjust.Max();
    EXPECT_EQ(usable(), "0011");
    // Code may go past the limit of 5 to 6, which a disabled button would not let a player do.
    adjust.Add();
    EXPECT_EQ(adjust.Count(), 6);
    adjust.Min();
    EXPECT_EQ(usable(), "1100");
    adjust.SetCount(2, 2, 2);
    EXPECT_EQ(usable(), "0000");
    // Two calls of SetCount and one each of Max, Add and Min, with one update for each.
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
    // The first second gives six to nine. After two more the count is past 100, so the steps have
    // sped up, and the next four end exactly at 400.
    const int slow = after(1), fast = after(2);
    EXPECT_THAT(slow, testing::AllOf(testing::Ge(6), testing::Le(9)));
    EXPECT_GT(fast, 100);
    EXPECT_EQ(after(4), 400);
    finger.Up(place);
    EXPECT_EQ(after(1), 400);
}

}  // namespace
}  // namespace client
