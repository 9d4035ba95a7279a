/*
 * Checks the zongzi contest: cooking for the north or the south, its animation, the shares of both
 * sides and the reward list. Own and TellCooked play the server's part, with the ingredients the
 * player has and the totals of the sides. A tap sends a request, and the pot moves when a later
 * total is higher. The last tests call the calculations directly, without a page.
 */
#include "story/events/screens/zongzi_activity_ui.h"

#include "core/time_tools.h"
#include "engine/anim/animator.h"
#include "engine/ui/control.h"
#include "story/events/screens/zongzi_reward_group.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using testing::ElementsAre;

/// With the game's own tables.
class ZongziTest : public PlayerStateTest {
 protected:
    ZongziTest() : PlayerStateTest([](const std::string& address) { return "catalog/" + address; }) {
        const auto now = TimeHelper::GetCurrentServerTimestamp();
        Receive<DataPacket::CActivityCtl>(1, {"EVENT018", 1, now - 9, now + 99, now + 99, boost::json::array{}});
    }
    // Sets all three ingredients to the same new total; one of each is needed to cook.
    void Own(int amount) {
        for (const char* id : {"IT120401", "IT120402", "IT120403"}) {
            DataPacket::CMaterialUpdate update;
            update.guid = id;
            update.amount = amount;
            Receive(update);
        }
    }
    void TellCooked(int north, int south) {
        DataPacket::CPropMix cooked;
        cooked.propId = int(CPropMixType::Event018);
        // The north's total is first and the south's fourth. The other values stay the same from
        // call to call, so a test changes nothing but the totals.
        cooked.data = {north, 100, 2, south, 100, 1, 200, 0, 9, 0, 9, 0, 9, 0, 1};
        Receive(cooked);
    }
    void Open() {
        auto opening = UI().Show(UIType::ActivityListUI, std::string("EVENT018"));
        ASSERT_TRUE(StepUntil([&] { return opening.IsDone() && Scenes::Find("Contest"); }));
        Pass(1.2);
        server.TakeRequests();
    }
    static bool Falls(const char* side) { return Scenes::Find(side)->Find("Pot")->Get<Animator>()->IsIn("put_in"); }
};

TEST_F(ZongziTest, EachTapCooksOneAndItFallsOnceTheServerCountsIt) {
    Open();
    Finger().Tap(*Scenes::Find("North")->Find("Cook"));
    EXPECT_THAT(server.TakeRequests(), ElementsAre()) << "out of nothing";
    // Gives the page totals to compare with: without 5 and 6 it could not tell that a later 7 is
    // one more.
    TellCooked(5, 6);
    Own(2);
    Finger().Tap(*Scenes::Find("North")->Find("Cook"));
    Finger().Tap(*Scenes::Find("South")->Find("Cook"));
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT018, 1)", "SEvent(EVENT018, 2)"));
    EXPECT_FALSE(Falls("North") || Falls("South")) << "the server has not said anything";
    // The south goes from 6 to 7 and the north stays at 5, so one pot moves although both were
    // tapped.
    TellCooked(5, 7);
    EXPECT_FALSE(Falls("North"));
    EXPECT_TRUE(Falls("South"));
}

TEST_F(ZongziTest, IngredientsThatGoAsThePageClosesChangeNothing) {
    Own(2);
    Open();
    UI().Close(UIType::ActivityListUI);
    // The packet arrives while the page is being taken down; the step lets whatever still listens
    // react to it.
    Own(1);
    Step();
    EXPECT_EQ(Scenes::Find("Contest"), nullptr);
}

TEST_F(ZongziTest, OpensBehindAnotherScreen) {
    Open();
    // Command 2 ends the activity and command 1 starts it again while the list is hidden. The 60
    // steps make 1.2 seconds in which the page is built unseen.
    Receive<DataPacket::CActivityCtl>(2, {"EVENT018"});
    UI().Hide(UIType::ActivityListUI);
    const auto now = TimeHelper::GetCurrentServerTimestamp();
    Receive<DataPacket::CActivityCtl>(1, {"EVENT018", 1, now - 9, now + 99, now + 99, ""});
    for (int i = 0; i < 60; ++i) Step(0.02);
    UI().Display(UIType::ActivityListUI);
    EXPECT_TRUE(StepUntil([] { return Scenes::Find("Contest"); }));
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

TEST_F(ZongziTest, SharesAlwaysAddUpToAHundred) {
    using Percents = std::pair<int, int>;
    const auto of = ZongziActivityUI::CalculateVersusPercent;
    // Nobody has cooked, so there is no total to divide by, and both sides get half.
    EXPECT_EQ(of(0, 0), Percents(50, 50));
    EXPECT_EQ(of(2, 1), Percents(67, 33));
    // The shares are 0.5 and 99.5 percent. Rounding both up would show 1 and 100, which is 101.
    EXPECT_EQ(of(1, 199), Percents(0, 100));
    // The sum, 3,000,000,000, is already too large for a 32-bit int, before any multiplying by
    // 100.
    EXPECT_EQ(of(2'000'000'000, 1'000'000'000), Percents(67, 33));
}

TEST_F(ZongziTest, RewardsForThePlaceNameThingsOrWhatTheirPacksHold) {
    // After eight zeros come pairs of percentage and reward: 90 with IT00911, 10 with RWB05, 50
    // with a name that does not exist. RWFN stands where a percentage should, which ends the list.
    // The result goes from the smallest percentage up, and RWB05 is replaced by the thing in it,
    // IT93024.
    const auto rewards = ContributionRankingReward::Parse("0,0,0,0,0,0,0,0,90,IT00911,10,RWB05,50,nothing,RWFN,RWFS,1");
    ASSERT_EQ(rewards.size(), 2u) << "up to the first that is no percentage, without what does not exist";
    EXPECT_EQ(rewards[0].RequirePercent, 10);
    EXPECT_EQ(rewards[0].ItemId, "IT93024");
    EXPECT_EQ(rewards[1].ItemId, "IT00911");
    EXPECT_TRUE(ContributionRankingReward::Parse("0,0").empty());
}

}  // namespace
}  // namespace client
