/*
 * Feeds numbered server answers, written as arrays, to the hatchery and the beast master, and
 * checks the state they leave, the events they send and the sums they lead to. Creature builds a
 * full box record, Hatch delivers an answer and Box reads the box back. Answers build on each
 * other: the tests fill a box with 1 or 2 before food, rounds or a result change it.
 */
#include "game/eggs/mob_egg_factory_data.h"

#include "collection/book_list_data.h"
#include "core/settings/local_record.h"
#include "core/subscriptions.h"
#include "core/time_tools.h"
#include "core/ui_type.h"
#include "game/eggs/attribute_value_provider.h"
#include "game/pets/pet.h"
#include "game/training/beast_master_data.h"
#include "meta/inventory/packet_data.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;

class HatcheryTest : public PlayerStateTest {
 protected:
    HatcheryTest() { Player().character->guid = "me"; }

    // Fields 9 to 11 are skills, with "0" for an empty place. The 21 attributes follow from index
    // 13 on, the first six at 200.
    static array Creature(int box, int generation = 1) {
        array record = {box, "PT00001", 3, 10, 1, 5, 0, generation, 900, "SK100001", "0", "SK100002", ""};
        for (int i = 0; i < 21; ++i) record.push_back(i < 6 ? 200 : 0);
        return record;
    }
    void Hatch(int cmd, array data) { Receive<DataPacket::CEggHatch>(cmd, std::move(data)); }
    static std::shared_ptr<HatchData> Box(int index) { return Player().mobEggFactoryData->GetHatchData(index); }
};

TEST_F(HatcheryTest, ABadBoxCostsOnlyItself) {
    Hatch(3, {1, 1, 1});
    Hatch(1, Rows({{1, "IT00900", 1, 5}, Creature(2), {3, ""}}));
    EXPECT_EQ(Box(1)->Generation, 5);
    EXPECT_THAT(Box(2)->pet->skills, testing::SizeIs(2));
    EXPECT_EQ(Box(2)->BookId, 1);
    EXPECT_TRUE(Player().mobEggFactoryData->HasEmptySlot());

    auto broken = Creature(1);
    // Index 20 is one of the attributes (13 to 33). Text in its place makes the record of box 1
    // unreadable: the box holds nothing afterwards, not even the earlier egg, while box 3 arrives.
    broken[20] = "x";
    Hatch(1, Rows({broken, Creature(3)}));
    EXPECT_FALSE(Box(1));
    EXPECT_TRUE(Box(3));
}

TEST_F(HatcheryTest, GainsOutliveNewRecordsAndRuns) {
    const auto* older = "MobEggFactoryData.RuntimeTrainingState.v2.me.2";
    Hatch(2, Creature(2));
    LocalRecord::Save(older, "what an older version stored");
    // The pairs 3, 12 and 7, -4 reach attack and speed. The record under the older key is gone
    // afterwards.
    Hatch(4, {2, 1, 3, 12, 7, -4});  // the attack rises, the speed falls
    EXPECT_FALSE(LocalRecord::Contains(older));
    Hatch(10, {2, 50});
    Hatch(2, Creature(2));
    EXPECT_EQ(Box(2)->FeedAttributes.PhysicalAttack, 12);
    EXPECT_EQ(Box(2)->FeedAttributes.Speed, -4);
    EXPECT_EQ(Box(2)->TrainingAttributes.MaxHp, 50);
    EXPECT_EQ(AttributeValueProvider::BuildTotalQuality(*Box(2)).Hp, 250);

    // Stands for a new start of the client: the player's state is built anew, so the guid is set
    // again before the box arrives, and the gains must come from what was stored.
    Player().Release();
    Player().Initialize();
    Player().character->guid = "me";
    Hatch(2, Creature(2));
    EXPECT_EQ(Box(2)->FeedAttributes.PhysicalAttack, 12);
    // The box and "PT00001" are the same but the generation is 2, so the stored gains do not
    // belong to it.
    Hatch(2, Creature(2, 2));  // another creature
    EXPECT_EQ(Box(2)->TrainingAttributes.MaxHp, 0);
}

TEST_F(HatcheryTest, RoundsComeInTwoLayouts) {
    struct Case {
        array record;
        int power, win;
    };
    // The number of values after "T" decides: three are win, attribute and change, four have the
    // power in front. So 1, 1, 3, 40 is power 1 and win 1, while 15000, 3, 40 below would make
    // 15000 the win and is refused.
    for (const auto& [record, power, win] :
         {Case{{2, "E", "G", "P", "T", 2, 3, 40}, 0, 2}, Case{{2, "E", "G", "P", "T", 15000, 2, 3, 40}, 15000, 2},
          Case{{2, "E", "G", "P", "T", 1, 1, 3, 40}, 1, 1}}) {
        const TrainingRoundResult round(1, record);
        EXPECT_EQ(round.As<BattleCheckResult>()->Power, power);
        EXPECT_EQ(round.As<BattleCheckResult>()->Win, win);
        EXPECT_EQ(round.As<BattleCheckResult>()->RewardAttrChanges[0].AttrValue, 40);
    }
    EXPECT_ANY_THROW(TrainingRoundResult(1, {2, "E", "G", "P", "T", 15000, 3, 40}));
    EXPECT_TRUE(TrainingRoundResult(1, {1, "E", 3, 4, 0}).As<SmallEventResult>()->AttrChanges.empty());
    EXPECT_ANY_THROW(TrainingEventOption({2, "A", "1", "B", "2", "C"}));
}

TEST_F(HatcheryTest, ALearnedSkillTakesTheOldOnesPlace) {
    Hatch(2, Creature(2));
    Hatch(9, {2, array{1, "E", "G", "P", "T", 100, 60}});
    // SK100002 held the third place, and SK100005 takes it over. This kind of round leaves the
    // offer standing; the battle round below ends it.
    Hatch(6, {2, 4, array{3, "E", "SK100005", "SK100002"}});
    EXPECT_EQ(Box(2)->pet->skills.at(3).data.Id(), "SK100005");
    EXPECT_TRUE(Box(2)->trainingEventOption);
    Hatch(6, {2, 5, array{2, "E", "G", "P", "T", 2, 3, 40}});
    EXPECT_FALSE(Box(2)->trainingEventOption);
    EXPECT_EQ(Box(2)->TrainingRound, 5);
}

TEST_F(HatcheryTest, TheResultShowsWhatTheClientDidNotSee) {
    Hatch(2, Creature(2));
    array attributes(21, 0);
    attributes[0] = 260;
    Hatch(12, {2, "pet-9", 1200, 300, 5, array{}, array{"SK100001", "0", "SK100003"}, attributes});
    const auto shown = MobEggFactoryData::BuildTrainingResultDisplayHatchData(*Box(2));
    // 260 in the result less the 200 already known gives 60 as training, a gain no earlier answer
    // told of. The 300 for the medal is held at 255.
    EXPECT_EQ(shown.TrainingAttributes.MaxHp, 60);
    EXPECT_EQ(shown.pet->medal, 255);
    EXPECT_EQ(shown.pet->skills.at(3).data.Id(), "SK100003");
}

/// Stands in for a screen of the hatchery, and remembers what it was told.
struct HatcheryView : ProcessWide {
    HatcheryView() {
        subscriptions.Listen<&HatcheryView::OnBoxes>(MobEggFactoryData::boxesArrived);
        subscriptions.Listen<&HatcheryView::OnUnlocks>(MobEggFactoryData::unlocksChanged);
        subscriptions.Listen<&HatcheryView::OnFed>(MobEggFactoryData::fed);
    }
    void OnBoxes() { calls.push_back("boxes"); }
    void OnUnlocks() { calls.push_back("unlocks"); }
    void OnFed(int, const FeedEffect& effect) { effects.push_back(effect); }

    std::vector<std::string> calls;
    std::vector<FeedEffect> effects;
    // Declared last and so destroyed first, while the lists the handlers write to still exist.
    Subscriptions subscriptions{this};
};

TEST_F(HatcheryTest, EveryAnswerReachesWhoeverWaitsForIt) {
    HatcheryView view, other;
    Hatch(3, {1, 1});
    Hatch(1, Rows({Creature(2)}));
    EXPECT_THAT(view.calls, ElementsAre("unlocks", "boxes"));
    EXPECT_EQ(view.calls, other.calls);

    Hatch(4, {2, 1, 3, 0, 7, -4});
    Hatch(8, {2, 0, 5});  // an event that changes nothing
    Hatch(8, {2});
    // Three answers but two effects: one of those with 8 calls no listener. In the first effect
    // the 0 for attribute 3 is no increase, so increased stays 0.
    ASSERT_EQ(view.effects.size(), 2);
    EXPECT_EQ(view.effects[0].increased, 0);
    EXPECT_EQ(view.effects[0].decreased, 6);
    EXPECT_TRUE(view.effects[1].isEvent);
    EXPECT_TRUE(view.effects[1].rewards.empty());
}

/// Looks at the box while it hears of a round.
struct RoundListener : ProcessWide {
    RoundListener() { subscriptions.Listen<&RoundListener::Hear>(NotifyKey::TrainingRoundResultUpdated); }
    void Hear() { wasOffered = Player().mobEggFactoryData->GetHatchData(2)->trainingEventOption.has_value(); }
    bool wasOffered = false;
    Subscriptions subscriptions{this};
};

TEST_F(HatcheryTest, TheOfferOfABattleLastsUntilItsRoundIsTold) {
    const RoundListener listener;
    Hatch(2, Creature(2));
    Hatch(9, {2, array{1, "E", "G", "P", "T", 100, 60}});
    Hatch(6, {2, 4, array{2, "E", "G", "P", "T", 2, 3, 40}});
    // The listener looked during the event: the offer must be there while the round is told and
    // gone once Hatch returns.
    EXPECT_TRUE(listener.wasOffered);
    EXPECT_FALSE(Box(2)->trainingEventOption);
}

TEST_F(HatcheryTest, TheSummaryKnowsWhatFoodGaveInSums) {
    Hatch(2, Creature(2));
    Hatch(10, {2, 50});
    Hatch(4, {2, 1, 30, 0, 0, 0, 0, 0, 1, 30});
    EXPECT_EQ(Box(2)->FeedAttributes.ToAttr21()[0], 30);
    array attributes(21, 0);
    attributes[0] = 280;
    Hatch(12, {2, "pet-9", 1200, 3, 5, array{}, array{}, attributes, array{1, 1, 1, 1, 1, 1}});
    const auto shown = MobEggFactoryData::BuildTrainingResultDisplayHatchData(*Box(2));
    // 200 + 50 from training + 30 from food = 280, the result's own number, so neither gain is
    // counted twice.
    EXPECT_EQ(AttributeValueProvider::BuildTotalAttributeTotals21(shown)[0], 280);
}

TEST_F(HatcheryTest, FeedingNeedsFood) {
    Hatch(2, Creature(2));
    auto& potions = Player().petPotions;
    potions.Set("IT00700", Item("IT00700", 0));
    EXPECT_TRUE(Box(2)->ShouldSkipFeedUi());
    potions.Set("IT00700", Item("IT00700", 1));
    EXPECT_FALSE(Box(2)->ShouldSkipFeedUi());
    // Seven feedings are enough to skip feeding even with food at hand.
    Box(2)->FeedCount = 7;
    EXPECT_TRUE(Box(2)->ShouldSkipFeedUi());
}

/// Remembers the levels that were shown.
struct LevelUps : IAnnouncements, ProcessWide {
    // Finishes without waiting, so an announcement is over as soon as it is noted. The value has
    // to hold an int.
    Task<> ShowInTurn(UIType, Arg value, CancelToken) override {
        points.push_back(*value.As<int>());
        co_return;
    }
    std::vector<int> points;
};

TEST_F(HatcheryTest, NewLevelsAreShownOnceAndWaitForAResult) {
    LevelUps shown;
    auto& master = *Player().beastMasterData;
    const auto level = [&](std::initializer_list<int> levels) {
        for (const int to : levels) Receive<DataPacket::CBeastMaster>(1, {to, 0});
        Pass(0.05);
    };
    CommonServices::curSceneName() = "LoginPage";
    level({5});
    CommonServices::curSceneName() = "MainScene";
    level({5});
    level({6, 7});
    level({10});
    // Nothing is shown for 5, which first came on the login page. 6 and 7 are two answers of 2
    // points, shown together as 4; the jump from 7 to 10 is one answer and gives 2.
    EXPECT_THAT(shown.points, ElementsAre(4, 2));

    master.BeginTrainingResultLevelUpDeferral();
    level({11});
    EXPECT_EQ(shown.points.size(), 2);
    int points = 0;
    // Points held back during the deferral go to whoever consumes them. Cancelling shows them
    // instead, which makes the third entry below.
    EXPECT_TRUE(master.TryConsumeTrainingResultLevelUp(points));
    EXPECT_EQ(points, 2);
    master.BeginTrainingResultLevelUpDeferral();
    level({12});
    master.CancelTrainingResultLevelUpDeferral();
    EXPECT_EQ(shown.points.size(), 3);
}

TEST_F(HatcheryTest, BooksShowWhatCanBeLearned) {
    auto& master = *Player().beastMasterData;
    // Pairs of book and level; the text at the end has no partner and is passed over.
    Receive<DataPacket::CBeastMaster>(4, {"FT00001", 3, "FT00002", 0, "FT00003", 1, "odd"});
    Receive<DataPacket::CBeastMaster>(1, {1, 5});
    EXPECT_FALSE(master.CheckProphecyNotice(false));  // one is at its top, the other has no condition yet
    Receive<DataPacket::CBeastMaster>(8, {"FT00002", "6"});
    EXPECT_FALSE(master.CheckProphecyNotice(false));
    // The 5 received after the 1 above meets a condition of 5 but not one of 6.
    Receive<DataPacket::CBeastMaster>(8, {"FT00002", "5"});
    EXPECT_TRUE(master.CheckProphecyNotice(false));
    EXPECT_EQ(master.GetAllProphecyList().size(), 2);  // the season does not run
    Receive<DataPacket::CBeastMaster>(6, {"FT00002", 1});
    EXPECT_TRUE(master.IsUnlockedProphecy("FT00002"));
}

}  // namespace
}  // namespace client
