/*
 * Opens the eight-day activity in the middle of its run and checks which day is chosen, how the
 * days are marked and what one tap claims. The quest states must arrive before the screen opens,
 * since they decide all of this.
 */
#include "story/events/screens/eight_day_ui.h"

#include "core/time_tools.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using testing::ElementsAre;

/// With the game's own tables, whose groups 41 to 48 are the days.
class EightDayTest : public PlayerStateTest {
 protected:
    EightDayTest() : PlayerStateTest([](const std::string& address) { return "catalog/" + address; }) {
        // The run began 9 seconds ago and has 99 left, so it is open for the whole test.
        const auto now = TimeHelper::GetCurrentServerTimestamp();
        Receive<DataPacket::CActivityCtl>(1, {"EVENT002", 1, now - 9, now + 99, now + 99, boost::json::array{}});
    }
    void Open() {
        auto opening = UI().Show(UIType::ActivityListUI, std::string("EVENT002"));
        ASSERT_TRUE(StepUntil([&] { return opening.IsDone() && Scenes::Find("Day1"); }));
        Pass(1.2);
        // Drops what opening itself has sent, so that a test sees the requests of its own taps.
        server.TakeRequests();
    }
    static bool IsMarked(int day, const char* mark) {
        return Scenes::Find("Day" + std::to_string(day))->Find(mark)->IsSwitchedOn();
    }
    static bool IsOpen(int day) { return Scenes::Find("Day" + std::to_string(day))->Get<Toggle>()->IsOn(); }
};

TEST_F(EightDayTest, OpensTodayAndClaimsAllOfADay) {
    // Day n is group 40 + n. Both quests of days 1 and 2 are in state 2, already claimed; those of
    // day 3 are in state 1, ready to claim. Day 4 is not told and stays locked.
    for (const int day : {1, 2, 3})
        Receive<DataPacket::CQuest>(1, {40 + day, Rows({{fmt::format("QN{}001", day), day == 3 ? 1 : 2, 1},
                                                        {fmt::format("QN{}002", day), day == 3 ? 1 : 2, 1}})});
    Open();
    EXPECT_TRUE(IsOpen(3));
    EXPECT_TRUE(IsMarked(1, "Clear"));
    EXPECT_TRUE(IsMarked(3, "RedDot"));
    EXPECT_TRUE(IsMarked(4, "Lock"));
    Finger().Tap("clearBtn");
    EXPECT_THAT(server.TakeRequests(), ElementsAre(R"(SQuest(2, ["QN3001","QN3002"]))"));
}

}  // namespace
}  // namespace client
