/*
 * Checks that of two pictures asked for in a row only the later one stays, and that one still
 * loading when its widget is destroyed leaves nothing in the scene.
 */
#include "story/quests/widgets/order_sub_ui.h"

#include "tests/support/player_state.h"
#include "tests/support/screens.h"

namespace client {
namespace {

TEST_F(PlayerStateTest, AnOrderShowsWhoeverWasAskedForLast) {
    const auto made = Assets::Instantiate("UI/Widgets/OrderSubUI", &TestCanvas());
    ASSERT_TRUE(StepUntil([&] { return made.IsDone(); }));
    auto& order = *made.Result()->Get<OrderSubUI>();
    // Both loads are under way before either is awaited, so the result mustn't hang on which ends
    // first.
    const auto first = order.SetSpriteImag("ILModels/IL01.prefab"),
               second = order.SetSpriteImag("ILModels/IL05.prefab");
    ASSERT_TRUE(StepUntil([&] { return first.IsDone() && second.IsDone(); }));
    Step();
    EXPECT_NE(Scenes::Find("IL05"), nullptr);
    EXPECT_EQ(Scenes::Find("IL01"), nullptr);
    const auto third = order.SetSpriteImag("ILModels/IL01.prefab");
    order.Object().Destroy();
    ASSERT_TRUE(StepUntil([&] { return third.IsDone(); }));
    Step();
    EXPECT_EQ(Scenes::Find("IL01"), nullptr);
}

}  // namespace
}  // namespace client
