/*
 * Drives the sign-in calendar through taps and stepped time, and judges it by the requests that
 * reach the server. The fixture first sends the month's state, then a test opens the screen, taps
 * a day or a gift and empties the request list. In the requests, 1 signs a day, 2 makes up for a
 * missed one and 4 claims a gift. Since reading the list also clears it, each check covers what
 * was sent since the one before.
 */
#include "engine/ui/control.h"
#include "story/events/daily_base.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/stepped_time.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// On the 15th of November the player has missed two days.
class DailyUITest : public PlayerStateTest {
 protected:
    DailyUITest() {
        time.Install();
        Sign({});
    }
    // Sends the whole list anew, one flag for each day from the 1st. Days 9, 11 and 15 are 0
    // unless they are in `also`, so 12 of 15 are signed by default.
    void Sign(std::set<int> also) {
        boost::json::array days;
        for (int day = 1; day <= 15; ++day)
            days.push_back(int((day != 9 && day != 11 && day != 15) || also.contains(day)));
        Receive<DataPacket::CPunchIn>(2, days);
    }
    void Open(bool signsIn = false) {
        UI().Show(UIType::DailyUI, signsIn).Forget();
        ASSERT_TRUE(Shows(UIType::DailyUI));
        Pass(0.4);  // the calendar moves to today
    }
    static SceneObject& CellOf(int day) { return Scenes::Find("Days")->Child(size_t(day)); }  // after their pattern
    void TapMissed(int day) { Finger().Tap(*CellOf(day).Find("Again")); }
    void Confirm() {
        ASSERT_TRUE(Shows(UIType::ConfirmSpend));
        Step();
        Finger().Tap("Confirm");
        Pass(0.5);
    }

    SteppedTime time;
};

TEST_F(DailyUITest, SignsTodayByItselfUnlessThePlayerLeaves) {
    // Open has let only 0.4 seconds go by when the screen closes, so the signing that was due is
    // dropped. The second time the screen stays, and the request goes out within the next second.
    Open(true);
    UI().Close(UIType::DailyUI);
    Pass(1);
    EXPECT_THAT(server.TakeRequests(), IsEmpty());
    Open(true);
    Pass(1);
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SPunchIn(1, 2023-11-15)"));
    Sign({15});
    Finger().Tap(CellOf(15));
    EXPECT_THAT(server.TakeRequests(), IsEmpty());
}

TEST_F(DailyUITest, AfterMidnightTheNextDayCanBeSigned) {
    constexpr int untilDecember = 15 * 24 * 3600;
    // The server's clock is told in seconds, hence the division; the second value is 15 days, or
    // 1,296,000 seconds.
    Receive<DataPacket::CPunchIn>(1, {time.unixMilliseconds / 1000, untilDecember});
    Open();
    Finger().Tap(CellOf(16));
    Pass(2);
    EXPECT_THAT(server.TakeRequests(), IsEmpty());
    // The same tap on the 16th sent nothing a day earlier, so what decides is the date and not the
    // cell.
    time.Pass(24 * 3600);
    Step();
    Finger().Tap(CellOf(16));
    Pass(1);
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SPunchIn(1, 2023-11-16)"));
}

TEST_F(DailyUITest, AMissedDayIsPaidForOnce) {
    Player().punchTicket = 2;
    Open();
    TapMissed(9);
    Confirm();
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SPunchIn(2, 2023-11-09)"));
    // The request for the 9th is unanswered, and that holds back the 11th as well, so that no
    // second payment can start.
    TapMissed(9);
    TapMissed(11);
    Pass(1);
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ConfirmSpend)) << "the server is still asked";

    Pass(15);  // it says nothing
    TapMissed(9);
    ASSERT_TRUE(Shows(UIType::ConfirmSpend));
    // The answer comes while the dialog is already open. Confirming must look at the day again, or
    // he would pay for the 9th twice.
    Sign({9});  // now it does
    Confirm();
    EXPECT_THAT(server.TakeRequests(), IsEmpty());
    EXPECT_FALSE(CellOf(9).Find("Again")->IsActive());
    EXPECT_TRUE(CellOf(11).Find("Again")->Get<Control>()->IsInteractable());
}

TEST_F(DailyUITest, NobodyPaysMoneyWhoWasShownATicket) {
    Player().punchTicket = 1;
    Player().mobi = 100;
    Open();
    TapMissed(9);
    ASSERT_TRUE(Shows(UIType::ConfirmSpend));
    Player().punchTicket = 0;  // an earlier wish took it
    // This agrees to the ticket that is gone, so nothing is sent. The dialog comes up a second
    // time, and only agreeing to that one sends the request.
    Confirm();
    EXPECT_THAT(server.TakeRequests(), IsEmpty());
    Confirm();
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SPunchIn(2, 2023-11-09)"));
}

TEST_F(DailyUITest, ARewardForManyDaysIsClaimedByItsNumber) {
    Open();
    const auto tap = [](int place) { Finger().Tap(Scenes::Find("Gifts")->Child(size_t(place + 1))); };
    tap(1);
    tap(2);  // for 15 days: he has 12
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SPunchIn(4, 2023-11-15)"));
}

}  // namespace
}  // namespace client
