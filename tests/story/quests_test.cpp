/*
 * Checks the data behind quests, events and offers without opening a screen: packets, table rows
 * or plain values go in, and the tests read back order, amounts, texts and requests. An event
 * counts as running after Announce, so several tests ask the same question before and after that
 * call.
 */
#include "core/time_tools.h"
#include "game/pets/pet.h"
#include "game/pets/treasure.h"
#include "meta/offers/battle_pass_data.h"
#include "meta/offers/first_recharge_data.h"
#include "story/events/activity_data.h"
#include "story/events/event_definitions.h"
#include "story/events/event_models.h"
#include "story/events/nightmare_stage.h"
#include "story/events/remove_activity_reward_preview.h"
#include "story/quests/quest_data.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;

class QuestsTest : public PlayerStateTest {
 protected:
    // The times are taken from the server's present time, from 9 seconds ago to 99 seconds ahead,
    // so the event runs whenever the test does.
    void Announce(const char* eventId) {
        const auto now = TimeHelper::GetCurrentServerTimestamp();
        Receive<DataPacket::CActivityCtl>(1, {eventId, 1, now - 9, now + 99, now + 99, array{}});
    }
    std::vector<std::string> Ids(int group) {
        std::vector<std::string> ids;
        for (const auto& quest : Player().questData->GetQuestItems(group)) ids.push_back(quest->questId);
        return ids;
    }
};

TEST_F(QuestsTest, ClaimableOnesComeFirstAndMilestonesStay) {
    const auto quests = Rows({{"QD001", 2, 3}, {"QD002", 0, 0}, {"QW001", 1, 10}});
    Receive<DataPacket::CQuest>(1, {1, quests});
    // The second value of a row is its state. Group 1 is sorted by it as 1, 0, 2, which puts QW001
    // first and QD001 last, while group 2 below keeps the order in which it was sent.
    EXPECT_THAT(Ids(1), ElementsAre("QW001", "QD002", "QD001"));
    // Held by reference across the packet: the list has to be filled in place, or a screen that
    // asked early would keep an empty one.
    const auto& milestones = Player().questData->GetQuestItems(2);
    Receive<DataPacket::CQuest>(1, {2, quests});
    EXPECT_THAT(Ids(2), ElementsAre("QD001", "QD002", "QW001"));
    EXPECT_THAT(milestones, testing::SizeIs(3)) << "a screen may ask for them before they are there";
    Receive<DataPacket::CQuest>(2, {1, "QD002", 1, 1});
    EXPECT_EQ(Player().questData->GetQuestData("QD002")->curValue, 1);
    Receive<DataPacket::CQuest>(3, Rows({{1, "QW001", 2, 10}}));
    // A group that isn't known takes no quests, even when the rows themselves are good.
    Receive<DataPacket::CQuest>(1, {99, quests});
    EXPECT_THAT(Ids(99), testing::IsEmpty());
    EXPECT_FALSE(Player().questData->GetQuestData("QD001")->Reward().IsEmpty());
}

TEST_F(QuestsTest, AnEventsQuestsBelongToItsGroup) {
    // No list was sent before, so this single quest has to set up its group by itself.
    Receive<DataPacket::CQuest>(2, {90, "QN001", 1, 1});
    EXPECT_THAT(Ids(90), ElementsAre("QN001"));
    EXPECT_TRUE(NightmareStageActivityDefinition::IsQuestGroup(90));
    EXPECT_FALSE(NightmareStageActivityDefinition::TryGetActiveByStage("SG101001"));
    Announce("EVENT030");
    EXPECT_EQ(NightmareStageActivityDefinition::TryGetActiveByStage("SG201001")->NpcId, "NC00040");
}

TEST_F(QuestsTest, ABoughtTryLeadsOnOnce) {
    Announce("EVENT030");
    auto& nightmare = *Player().nightmareStageActivityData;
    const auto info = [&](int left) {
        DataPacket::CEvent packet;
        packet.eventId = "EVENT030";
        packet.cmd = 1;
        packet.data = {left, 3, 1, 1};
        Receive(packet);
    };
    nightmare.BuyChallengeCount("EVENT030");
    info(0);
    int gone = 0;
    nightmare.BuyChallengeCount("EVENT030");
    // The callback waits for the tries to go up. info(1) raises them from 0 and calls it; info(2)
    // raises them again and must not.
    nightmare.AfterPurchase("EVENT030", [&] { ++gone; });
    info(1);
    info(2);
    EXPECT_EQ(gone, 1);
    nightmare.Sweep("EVENT030", 3);
    nightmare.Sweep("EVENT030", 2);
    // Four calls, two requests. The first purchase came before the event had told its numbers, and
    // a sweep of 3 is more than the 2 tries left.
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT030, 0)", "SEvent(EVENT030, 2)"));
}

TEST_F(QuestsTest, TheQuizStartsCleanWithEachQuestion) {
    MoonFesData quiz;
    quiz.CEvent(1, {1, "Q1", 0, 3, 0, 30, 0});
    quiz.MarkQuestionStarted();
    quiz.CEvent(2, {1, 10});
    quiz.CEvent(3, {1, 1, 0});
    EXPECT_EQ(quiz.DisplayedQuestionCount(), 1);
    // The same question sent again keeps the answer that was given.
    quiz.CEvent(1, {1, "Q1", 0, 3, 0, 30, 0});
    EXPECT_EQ(quiz.AnswerChoice, 1);
    // Six values instead of seven: the packet is dropped whole, so the current question stays 1.
    quiz.CEvent(1, {2, "Q2", 0, 3, 0, 30});  // too short
    EXPECT_EQ(quiz.CurrentQuestion, 1);
    quiz.CEvent(1, {2, "Q2", 0, 3, 0, 30, 0});
    EXPECT_EQ(quiz.AnswerChoice, -1);
    // The second question has been sent but not started, so the count stays at 1.
    EXPECT_EQ(quiz.DisplayedQuestionCount(), 1);

    quiz.MarkQuestionStarted();
    quiz.CEvent(1, {2, "Q2", 0, 3, 0, 30, 0});  // instead of the countdown
    EXPECT_FALSE(quiz.IsQuestionStartPending) << "the player may ask again";
    EXPECT_EQ(quiz.DisplayedQuestionCount(), 1);
    quiz.CEvent(3, {2, 1, 0});
    // The number is still 2 but the id differs, and that is enough to make it a new question and
    // clear the answer.
    quiz.CEvent(1, {2, "Q9", 0, 3, 0, 30, 0});  // another day, when he had been as far
    EXPECT_EQ(quiz.AnswerChoice, -1);
}

TEST_F(QuestsTest, TheContestShowsShares) {
    using Zongzi = ZongziCoalitionActivityData;
    // A reference of 0 gives 0% and no division by zero. The rate isn't the plain ratio, as 1 of
    // 100 reads 16.8%, and a submit above its reference stops at 99.9%.
    for (const auto& [submit, reference, text] : {std::tuple(0, 0, "0%"), std::tuple(1, 100, "16.8%"),
                                                  std::tuple(99, 100, "99.8%"), std::tuple(120, 100, "99.9%")})
        EXPECT_EQ(Zongzi::FormatPercent(Zongzi::CalculateRankingRate(submit, reference)), text);
    Zongzi contest;
    // Two values are too few: the call says so, and the ratio stays at an even half.
    EXPECT_FALSE(contest.SetServerData({1, 2}));
    EXPECT_FLOAT_EQ(contest.NorthZongziRatio(), 0.5f);
    // The fifteenth value is a text and throws. HasServerData must stay false then, so that nobody
    // shows figures that were read halfway.
    EXPECT_ANY_THROW(contest.SetServerData({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, "many"}));
    EXPECT_FALSE(contest.HasServerData);
}

TEST_F(QuestsTest, CoefficientsNamePetsOfAnEvent) {
    const auto read = [](const char* text) { return EventMatingActivityHelper::ParseActivityCoefficient("E", text); };
    // The first id is the target, and the later ones that look like pets are displayed. Spaces are
    // cut off, and the 12 is passed over.
    EXPECT_THAT(read("PT100, PT201,PT202,12").DisplayPetIds, ElementsAre("PT201", "PT202"));
    EXPECT_TRUE(read("PT100,0,7").ShowAllMaterialShadows);
    EXPECT_FALSE(read("PT100,0").ShowAllMaterialShadows);
    // The target is taken from the first place alone; PT201 behind it doesn't step in.
    EXPECT_EQ(read("X1,PT201").TargetPetId, "");
}

TEST_F(QuestsTest, TheQuizsRewardMayBeAnyText) {
    activity_group row;
    row.activity_id = MoonFesData::EventId;
    row.activity_coefficient = "30,3,97,98, 0 ,1";
    // The fifth value is cut to "0" and kept as text, though it looks like a number. A blank one,
    // as below, makes the whole row fail.
    EXPECT_EQ(MoonFesActivityDefinition::Parse(row, true)->RewardItemId, "0");
    row.activity_coefficient = "30,3,97,98, ,0";
    EXPECT_FALSE(MoonFesActivityDefinition::Parse(row, true));
    EXPECT_THAT(log.errors.back(), testing::HasSubstr("數值格式錯誤"));
}

TEST_F(QuestsTest, GivingThingsUpPaysMoreDuringTheEvent) {
    const std::vector pets{std::make_shared<Pet>("PT00001", 1), std::make_shared<Pet>("PT00003", 1),
                           std::make_shared<Pet>("PT00003", 1)};
    const std::vector treasures{std::make_shared<Treasure>(TreasureData("IT10001")),
                                std::make_shared<Treasure>(TreasureData("IT10002"))};
    using Preview = RemoveActivityRewardPreview;
    // Before the event the three pets pay 700; the same three pay 750 once it runs.
    EXPECT_EQ(Preview::BuildPets(pets).Items.at(0).amount, 700);
    // Even an empty list gives one item, with amount 0, so a caller may read the first one.
    EXPECT_EQ(Preview::BuildTreasures({}).Items.at(0).amount, 0);

    activity_group row;
    row.activity_id = "EVENT027";
    row.activity_coefficient = "95, 96,IT00002,10,20,IT00700,IT00701";
    Table<activity_group>().Alter(row);
    Announce("EVENT027");
    const auto forPets = Preview::BuildPets(pets);
    EXPECT_EQ(forPets.Items.at(0).amount, 750);
    EXPECT_THAT(forPets.BonusItemIds, ElementsAre("IT00002"));
    const auto forTreasures = Preview::BuildTreasures(treasures);
    // An ASSERT, because the lines below index into the list.
    ASSERT_EQ(forTreasures.Items.size(), 2);
    EXPECT_EQ(forTreasures.Items[0].amount, 13);
    EXPECT_EQ(forTreasures.Items[1].data.Id(), "IT00701");
    EXPECT_EQ(forTreasures.Items[1].amount, 2);
}

TEST_F(QuestsTest, ThePassTellsWhatCanBeTaken) {
    auto& pass = *Player().battlePassData;
    pass.SetEXP(PassKind::Festival, 250);
    // An empty record means that nothing was taken yet, which isn't the same as a record that was
    // never set: see the special one below.
    pass.SetGeneralBattlePassRecord(PassKind::Festival, "");
    EXPECT_FALSE(pass.HasBattlePassReward(PassKind::Festival));  // it does not run
    Announce("EVENT005");
    EXPECT_TRUE(pass.HasBattlePassReward(PassKind::Festival));
    pass.SetGeneralBattlePassRecord(PassKind::Festival, "C");
    EXPECT_FALSE(pass.HasBattlePassReward(PassKind::Festival));
    pass.SetIsBuyBattlePass(PassKind::Festival, 1);
    EXPECT_FALSE(pass.HasBattlePassReward(PassKind::Festival));  // the server has not told what was taken
    pass.SetSpecialBattlePassRecord(PassKind::Festival, "8");
    EXPECT_TRUE(pass.HasBattlePassReward(PassKind::Festival));
    const auto configuration = pass.ConfigurationOf(PassKind::Festival);
    EXPECT_THAT(configuration.questTypes, ElementsAre(50, 54));
    EXPECT_EQ(configuration.purchaseGiftItemId, "IT00910");
    EXPECT_EQ(configuration.phaseGiftItemId, "IT00301");
    EXPECT_EQ(configuration.maxBpPoint, 500);
}

TEST_F(QuestsTest, AnOfferIsThereUntilAllOfItIsTaken) {
    EXPECT_FALSE(FirstRechargeData::IsActive("EVENT011"));
    Announce("EVENT011");
    EXPECT_TRUE(FirstRechargeData::IsActive("EVENT011"));
    const auto activity = Player().activityData->GetActivityById("EVENT011");
    // The list has an entry before any quest has arrived, so a screen can show the offer at once.
    EXPECT_EQ(FirstRechargeData::GetQuestItemList(QuestType::U_FIRST_TOPUP_ANY, *activity)[0]->state,
              FirstRechargeData::Placeholder);
    Receive<DataPacket::CQuest>(2, {76, "QF001", 1, 1});
    // State 1 already counts as claimed here, but it takes state 2 to end the offer while the
    // event itself still runs.
    EXPECT_TRUE(FirstRechargeData::HasClaimed(QuestType::U_FIRST_TOPUP_ANY, "EVENT011"));
    Receive<DataPacket::CQuest>(2, {76, "QF001", 2, 1});
    EXPECT_FALSE(FirstRechargeData::IsActive("EVENT011"));
}

}  // namespace
}  // namespace client
