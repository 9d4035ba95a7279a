/*
 * Sends the player two buffs of 60 and 5 seconds, opens the bonus screen and moves a stepped clock
 * on, so that the list shrinks from two entries to one and then to none.
 */
#include "meta/inventory/screens/farm_ui_bonus_detail.h"

#include "tests/support/player_state.h"
#include "tests/support/stepped_time.h"

namespace client {
namespace {

TEST_F(PlayerStateTest, WhatStrengthensThePlayerIsListedUntilItEnds) {
    static SteppedTime time;
    time.Install();
    for (const auto& [id, seconds] : {std::pair("BF001", 60), {"BF002", 5}}) {
        DataPacket::CBuff buff;
        buff.buffId = id;
        buff.secondsLeft = seconds;
        Receive(buff);
    }
    UI().Show(UIType::FarmUI_BonusDetail).Forget();
    ASSERT_TRUE(Shows(UIType::FarmUI_BonusDetail));
    const auto& screen = UI().GetUI(UIType::FarmUI_BonusDetail)->Object();
    const auto listed = [&] { return screen.GetAllBelow<FarmUI_BuffItem>().size(); };
    EXPECT_EQ(listed(), 2);
    const auto& none = *screen.FindDeep("None");
    // The clock jumps first, and the short pass of 0.05 then lets the screen run at the new time.
    // Six seconds end the buff of 5, and sixty more end the one of 60.
    const auto pass = [&](double seconds) {
        time.Pass(seconds);
        Pass(0.05);
    };
    pass(6);
    EXPECT_EQ(listed(), 1);
    EXPECT_FALSE(none.IsActive());
    pass(60);
    EXPECT_EQ(listed(), 0);
    EXPECT_TRUE(none.IsActive());
}

}  // namespace
}  // namespace client
