/*
 * Plays the moon festival quiz against a scripted server, with a stepped clock for the countdown.
 * Info tells the question and the state of the reward, Countdown starts the time, Verdict judges
 * and Reward pays. The player's requests are 0 for the cross, 1 for the circle, 2 to get a
 * question's time and 3 to claim the reward. A choice stays on the page until the time is up or he
 * leaves, and only then is it handed in. The tests drop, delay or refuse answers to see that he
 * can still go on.
 */
#include "story/events/screens/moon_fes_ui.h"

#include "core/time_tools.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "story/events/event_models.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/stepped_time.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// With the game's own tables: the cross is right for QZ002, the circle for QZ003.
class MoonQuizTest : public PlayerStateTest {
 protected:
    // These numbers go out as the packet's command, so their order matters: Info is 1 and Reward
    // is 4.
    enum Message { Info = 1, Countdown, Verdict, Reward };

    MoonQuizTest() : PlayerStateTest([](const std::string& address) { return "catalog/" + address; }) {
        time.Install();
        const auto now = TimeHelper::GetCurrentServerTimestamp();
        Receive<DataPacket::CActivityCtl>(1, {"EVENT008", 1, now - 9, now + 99, now + 99, boost::json::array{}});
        // The values begin with the question's number and its id, and end with the state of the
        // reward, where 0 is not claimable.
        Tell(Info, {2, "QZ002", 1, 3, 14, 30, 0});
    }
    void Tell(int cmd, boost::json::array data) {
        DataPacket::CEvent packet;
        packet.eventId = MoonFesData::EventId;
        packet.cmd = uint8_t(cmd);
        packet.data = std::move(data);
        Receive(packet);
    }
    // Moves the clock and the frames together in steps of 0.05 seconds, so that a countdown and
    // the screen that shows it stay in step. Rounding may add one step, so the tests wait a little
    // past each limit.
    void Pass(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.05) {
            time.Pass(0.05);
            Step(0.05);
        }
    }
    void Open(MoonFesUI::OpenMode mode = MoonFesUI::OpenMode::Info) {
        auto opening = UI().Show(UIType::MoonFesUI, mode);
        ASSERT_TRUE(StepUntil([&] { return opening.IsDone() && IsSeen("Info"); }));
        Pass(1);
    }
    /// To the question, whose time begins.
    void Start() {
        Open();
        Finger().Tap(*Find("Info/Go"));
        Pass(0.5);
        EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT008, 2)"));
        // Question 2 may be answered for 9 seconds. The tests let 9.5 pass to get beyond the end.
        Tell(Countdown, {2, 9});
        Pass(0.1);
    }
    // Searches below the quiz screen only, so an object of the same name on another screen is not
    // taken for it. Gives null while the screen is closed.
    static SceneObject* Find(const char* name) {
        auto* screen = Scenes::Find("MoonFesUI");
        return screen ? screen->Find(name) : nullptr;
    }
    static bool IsSeen(const char* name) {
        const auto* object = Find(name);
        return object && object->IsActive();
    }
    static bool CanPress(const char* name) { return IsSeen(name) && Find(name)->Get<Control>()->IsInteractable(); }

    SteppedTime time;
};

TEST_F(MoonQuizTest, OnlyTheLastChoiceCountsAndTheServerHasTheLastWord) {
    Start();
    Finger().Tap(*Find("Questions/Circle"));
    // The cross replaces the circle, and tapping it again does not take the choice back. What is
    // handed in later is the cross, 0.
    Finger().Tap(*Find("Questions/Cross"));
    Finger().Tap(*Find("Questions/Cross"));
    EXPECT_THAT(server.TakeRequests(), IsEmpty());
    EXPECT_FALSE(IsSeen("Questions/Next"));
    Pass(9.5);
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT008, 0)"));
    EXPECT_TRUE(IsSeen("Questions/Right")) << "the tables know the answer";
    EXPECT_FALSE(CanPress("Questions/Next"));
    // The verdict contradicts the tables and wins: the mark turns from right to wrong.
    Tell(Verdict, {2, 0, 1});
    // The next question is known already, yet the verdict on the old one stays in view until he
    // taps Next.
    Tell(Info, {3, "QZ003", 1, 3, 14, 30, 0});
    Pass(0.2);
    EXPECT_TRUE(IsSeen("Questions/Wrong"));
    EXPECT_FALSE(IsSeen("Questions/Right"));
    Finger().Tap(*Find("Questions/Next"));
    Finger().Tap(*Find("Questions/Next"));
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT008, 2)"));
}

TEST_F(MoonQuizTest, WhoHasNoAnswerAsksAgain) {
    Start();
    Pass(9.5);
    EXPECT_THAT(server.TakeRequests(), IsEmpty()) << "he has not chosen";
    EXPECT_FALSE(CanPress("Questions/Next"));
    // With nothing chosen no verdict comes. About 16 seconds after the time is up, Next is freed
    // so that he can ask for the question again.
    Pass(16);
    EXPECT_TRUE(CanPress("Questions/Next"));
    Finger().Tap(*Find("Questions/Next"));
    Pass(0.1);
    EXPECT_FALSE(CanPress("Questions/Next"));
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT008, 2)"));
    Pass(16);
    EXPECT_TRUE(CanPress("Questions/Next"));
    // The answer comes after the wait was given up. It still counts: Next goes away and the
    // choices open for the 5 seconds left.
    Tell(Countdown, {2, 5});
    EXPECT_FALSE(IsSeen("Questions/Next")) << "late, but the time runs";
    EXPECT_TRUE(CanPress("Questions/Circle"));
    // No seconds are left, so the choices close at once.
    Tell(Countdown, {2, 0});
    Pass(0.2);
    EXPECT_FALSE(CanPress("Questions/Circle"));
    EXPECT_FALSE(CanPress("Questions/Next")) << "the verdict is still to come";
}

TEST_F(MoonQuizTest, AnAnswerThatTheServerRefusesIsHandedInAgain) {
    Start();
    Finger().Tap(*Find("Questions/Cross"));
    Pass(9.5);
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT008, 0)"));
    DataPacket::CMsgUI refusal;
    refusal.uiType = uint8_t(ProtocolFunc::CMsgUIType::MSG_UI_TIP);
    Receive(refusal);
    Pass(1);
    Finger().Tap(*Find("Questions/Next"));
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT008, 2)"));
    // The refused cross is remembered. As question 2 has no time left, it is handed in again
    // without another tap.
    Tell(Countdown, {2, 0});
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT008, 0)"));
    Tell(Verdict, {2, 0, 0});
    // After the right answer the third value is 2 where it was 1.
    Tell(Info, {3, "QZ003", 2, 3, 15, 30, 0});
    Pass(0.2);
    EXPECT_TRUE(IsSeen("Questions/Right"));
    Finger().Tap(*Find("Questions/Next"));
    // The cross belonged to question 2. If it were kept for question 3, a 0 would follow here.
    Tell(Countdown, {3, 0});
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT008, 2)")) << "he has not answered this one yet";
}

TEST_F(MoonQuizTest, WhoMissesTheLastVerdictStillGetsTheReward) {
    Start();
    // The 9 seconds of the question and the wait for its verdict are both over, so Next can be
    // pressed.
    Pass(26);
    Finger().Tap(*Find("Questions/Next"));
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT008, 2)"));
    // No verdict on question 2 has come, but the reward is claimable now, so the next tap sends 3
    // and not 2.
    Tell(Info, {3, "QZ003", 1, 3, 14, 30, MoonFesData::Claimable});
    Pass(0.2);
    Finger().Tap(*Find("Questions/Next"));
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT008, 3)"));
    Tell(Reward, {"IT120405", 3});
    EXPECT_FALSE(CanPress("Questions/Next"));
}

TEST_F(MoonQuizTest, WhoLeavesHasChosen) {
    Start();
    Finger().Tap(*Find("Questions/Circle"));
    // Only half a second or so of the 9 has gone, so it is leaving and not the clock that hands in
    // the circle, 1.
    UI().Back();
    Pass(1);
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT008, 1)"));
}

TEST_F(MoonQuizTest, WhoLooksElsewhereMayComeBackInTime) {
    Start();
    Finger().Tap(*Find("Ranking"));
    ASSERT_TRUE(Shows(UIType::MoonFesRankingUI));
    // The countdown runs on behind the other screen. About 4 of the 9 seconds are gone when he is
    // back, so the cross still counts, and 9 more are sure to pass the end.
    Pass(2);
    UI().Back();
    Pass(2);  // behind the curtain
    Finger().Tap(*Find("Questions/Cross"));
    server.TakeRequests();
    Pass(9);
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT008, 0)"));
}

TEST_F(MoonQuizTest, TheRewardIsClaimedOnceAndMayBeLate) {
    // Must be told before the screen opens, because the ClaimReward mode sends the claim while
    // opening.
    Tell(Info, {3, "QZ003", 2, 3, 15, 30, MoonFesData::Claimable});
    Open(MoonFesUI::OpenMode::ClaimReward);
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT008, 3)"));
    EXPECT_FALSE(CanPress("Info/Go"));
    // The claim got no answer, so the button is freed again, but the reward that comes later is
    // still shown.
    Pass(16);
    EXPECT_TRUE(CanPress("Info/Go"));
    Tell(Reward, {"IT120405", 3});
    ASSERT_TRUE(StepUntil([] { return IsSeen("Reward"); }));
    // The reward message says 3, so this label is not that amount; the third value of Info is 2.
    EXPECT_EQ(Find("Reward/Card/Count/Count")->Get<Label>()->Text(), "2");
}

}  // namespace
}  // namespace client
