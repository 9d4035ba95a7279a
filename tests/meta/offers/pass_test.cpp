/*
 * Checks the pass of a festival: which rewards wait on its two tracks, what bought points would
 * bring, and that points are neither bought twice nor beyond the last level. The constructor
 * announces the event, ties the pass to it and sets the points and the rewards taken; the tests
 * then change the pass directly, as news from the server would. The screens listen to those
 * changes while they are open. Buying goes from the screen for points through a dialog of
 * confirmation to a request, after which the screen waits for an answer.
 */
#include "core/time_tools.h"
#include "engine/ui/label.h"
#include "meta/offers/battle_pass_data.h"
#include "story/events/activity_data.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// A pass of five levels, 100 points each. The player has 250, and the first reward.
class PassTest : public PlayerStateTest {
 protected:
    PassTest() {
        const int now = TimeHelper::GetCurrentServerTimestamp();
        Receive<DataPacket::CActivityCtl>(1, {"EVENT005", 1, now - 9, now + 99, now + 99, boost::json::array()});
        const auto activity = Player().activityData->GetActivityById("EVENT005");
        // The activity has to be announced first, because the pass is tied to the object looked up
        // above.
        pass.SetActivity(activity);
        pass.SetEXP(PassKind::Festival, 250);
        // The record "8" marks the first free reward as taken, and "0" marks none on the special
        // track.
        pass.SetGeneralBattlePassRecord(PassKind::Festival, "8");
        pass.SetSpecialBattlePassRecord(PassKind::Festival, "0");
        Player().mobi = 9999;
    }
    void Open(UIType screen, const Arg& argument) {
        UI().Show(screen, argument).Forget();
        ASSERT_TRUE(Shows(screen));
        Step();
    }
    static SceneObject& In(const char* parent, const char* name) { return *Scenes::Find(parent)->FindDeep(name); }
    std::vector<std::string> Sent() {
        Step();
        return server.TakeRequests();
    }

    BattlePassData& pass = *Player().battlePassData;
};

TEST_F(PassTest, EachLevelTellsWhetherItsRewardsWait) {
    Open(UIType::BattlePassUI, Player().activityData->GetActivityById("EVENT005"));
    // Gives one digit for each level, the first level on the left, and 1 where the button for
    // claiming shows.
    const auto waiting = [](const char* track) {
        std::string levels;
        for (const char* level : {"Level1", "Level2", "Level3", "Level4", "Level5"})
            levels += Scenes::Find(level)->FindDeep(track)->FindDeep("Claim")->IsActive() ? '1' : '0';
        return levels;
    };
    // 250 points reach levels 1 and 2, and the first free reward is taken, so only level 2 waits.
    // The special track gives nothing before it is bought, and the lock stands at level 3, the
    // first one not reached.
    EXPECT_EQ(waiting("Free"), "01000");
    EXPECT_EQ(waiting("Special"), "00000");
    EXPECT_EQ(In("BattlePassUI", "LockLine").Parent()->Name(), "Level3");

    pass.SetIsBuyBattlePass(PassKind::Festival, 1);
    EXPECT_EQ(waiting("Special"), "11000");
    auto& claim = *In("Level2", "Free").FindDeep("Claim");
    Finger().Tap(claim);
    Finger().Tap(claim);
    EXPECT_THAT(Sent(), ElementsAre("SEvent(EVENT005, 0)"));

    // 500 points reach all five levels. Level 2 still waits, since the claim above has not been
    // answered.
    pass.SetEXP(PassKind::Festival, 500);
    EXPECT_EQ(waiting("Free"), "01111");
    EXPECT_FALSE(In("BattlePassUI", "LockLine").IsActive());
    EXPECT_FALSE(In("BattlePassUI", "Buy").IsActive()) << "there are no more points";
}

TEST_F(PassTest, PointsTellWhatTheyBring) {
    Open(UIType::BattlePassBuyEXPUI, 1);
    const auto rewards = [] {
        std::vector<std::string> amounts;
        for (const auto* thing : Scenes::Find("Things")->FindDeep("Content")->Children())
            if (thing->IsActive()) amounts.push_back(thing->FindDeep("Amount")->Get<Label>()->Text());
        return amounts;
    };
    EXPECT_THAT(rewards(), IsEmpty()) << "one point reaches nothing";
    // Max is the 250 points that lead from 250 to 500, and so passes levels 3, 4 and 5. One point
    // leads to 251 and passes none.
    Finger().Tap("Max");
    EXPECT_THAT(rewards(), ElementsAre("12"));
    pass.SetIsBuyBattlePass(PassKind::Festival, 1);
    EXPECT_THAT(rewards(), ElementsAre("3", "12"));
    // The chosen 250 has to shrink when points arrive, because from 499 there is just one left to
    // buy.
    pass.SetEXP(PassKind::Festival, 499);
    EXPECT_EQ(Scenes::Find("Count")->GetBelow<Label>()->Text(), "1") << "no more can be bought now";
    pass.SetEXP(PassKind::Festival, 500);
    EXPECT_FALSE(In("Buttons", "Buy").Get<Control>()->IsInteractable());
}

TEST_F(PassTest, NobodyBuysPointsThatHaveComeMeanwhile) {
    // Waits for the dialog to appear, gives it a step and agrees, then returns what was sent,
    // which may be nothing.
    const auto confirm = [this] {
        EXPECT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmSpend); }));
        Step();
        Finger().Tap(In("ConfirmSpendUI", "Confirm"));
        return Sent();
    };
    Open(UIType::BattlePassBuyEXPUI, 1);
    Finger().Tap("Max");
    Finger().Tap(In("BattlePassBuyEXPUI", "Buy"));
    Step();
    // The dialog asked about 250 points, but 498 leaves room for 2. Agreeing to the old question
    // sends nothing; a new dialog asks about the 2, and agreeing to that sends them.
    pass.SetEXP(PassKind::Festival, 498);
    EXPECT_THAT(confirm(), IsEmpty());
    EXPECT_THAT(confirm(), ElementsAre("SBuyBpExp(EVENT005, 2)"));
}

TEST_F(PassTest, PointsArePaidForOnceWhateverTheServerSays) {
    // Returns an empty list if no dialog comes, so that the caller's expectation fails instead of
    // a tap on something that is not there.
    const auto buy = [this] {
        Finger().Tap(In("BattlePassBuyEXPUI", "Buy"));
        if (!StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmSpend); })) return std::vector<std::string>();
        Step();
        Finger().Tap(In("ConfirmSpendUI", "Confirm"));
        return Sent();
    };
    const auto canBuy = [] { return In("BattlePassBuyEXPUI", "Buy").Get<Control>()->IsInteractable(); };
    Open(UIType::BattlePassBuyEXPUI, 1);

    EXPECT_THAT(buy(), ElementsAre("SBuyBpExp(EVENT005, 1)"));
    EXPECT_FALSE(canBuy()) << "the server is asked";
    // Sets the value that the pass already has. Such a change is no answer, and the button must
    // stay blocked.
    pass.SetIsBuyBattlePass(PassKind::Festival, 0);
    EXPECT_FALSE(canBuy()) << "something else has changed";
    DataPacket::CMsgUI refusal;
    refusal.uiType = uint8_t(ProtocolFunc::CMsgUIType::MSG_UI_POPUP);
    Receive(refusal);
    EXPECT_TRUE(StepUntil(canBuy));
    // Discards requests made while the refusal was handled, so that the next purchase is counted
    // by itself.
    Sent();

    EXPECT_THAT(buy(), ElementsAre("SBuyBpExp(EVENT005, 1)"));
    // The wait for an answer is over after these 16 seconds, and the button works again.
    Step(16);
    Step();
    EXPECT_TRUE(canBuy()) << "no answer came";
    // 250 and the one point bought make 251. The screen still takes this as the answer to its
    // request and closes, although it had stopped waiting.
    pass.SetEXP(PassKind::Festival, 251);
    Step();
    EXPECT_FALSE(UI().CheckIsShowing(UIType::BattlePassBuyEXPUI)) << "it came late";
}

}  // namespace
}  // namespace client
