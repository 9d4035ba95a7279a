/*
 * Checks when the way into a nightmare boss stage is barred, and which dialog explains it. One
 * test leads through the states in order, from no activity to no tries and none for sale. Each
 * step builds on the packets and screens of the one before, so the order must stay.
 */
#include "story/events/screens/stage_ui_entry_guard.h"

#include "core/time_tools.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "ui/framework/ui_manager.h"

namespace client {
namespace {

using Source = StageUIEntryGuardSource;

TEST_F(PlayerStateTest, ANightmareBossIsFoughtAFewTimesADay) {
    constexpr const char *stageId = "SG101001", *eventId = "EVENT030";
    // Not a mere question: when it bars the way it may also open a dialog, so each call counts.
    const auto blocks = [](Source source) { return StageUIEntryGuard::TryBlockStageUI(stageId, source); };
    const auto tell = [&](int triesLeft, int canBuy) {
        DataPacket::CEvent packet;
        packet.eventId = eventId;
        packet.cmd = 1;
        packet.data = {triesLeft, 3, canBuy, 1};
        Receive(packet);
    };

    EXPECT_FALSE(blocks(Source::SLook)) << "no activity runs";
    const auto now = TimeHelper::GetCurrentServerTimestamp();
    Receive<DataPacket::CActivityCtl>(1, {eventId, 1, now - 9, now + 99, now + 99, boost::json::array{}});
    EXPECT_TRUE(blocks(Source::SLook)) << "the server has not told how often";
    tell(1, 0);
    EXPECT_FALSE(blocks(Source::SLook));

    // No try is left, but one can be bought.
    tell(0, 1);
    EXPECT_TRUE(blocks(Source::SLook));
    ASSERT_TRUE(Shows(UIType::ConfirmMessage));
    Pass(0.05);
    Finger().Tap("Confirm");
    EXPECT_TRUE(Shows(UIType::ActivityListUI)) << "the way to the activity";
    // The scene change that the confirmation began has to end before the guard is asked again.
    EXPECT_TRUE(StepUntil([] { return !UI().IsSceneTransitionRunning(); }));
    EXPECT_TRUE(blocks(Source::SGotoTransition));
    EXPECT_TRUE(Shows(UIType::ConfirmSpend)) << "one more try, for a price";
    tell(0, 0);
    EXPECT_TRUE(blocks(Source::ActivityGoto));
    EXPECT_TRUE(Shows(UIType::ConfirmMessage)) << "none today";
}

}  // namespace
}  // namespace client
