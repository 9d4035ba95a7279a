/*
 * Checks how rows from the server become fight data. The first tests build a FightEvent from one
 * row and look at its kind, its id and its blood records. The others send packets to a
 * FightManager and read the result from the player's fightData, where the order counts: the start
 * comes first, then the parties, then their health. Starting again clears the field.
 */
#include "game/fight/fight_data.h"

#include "core/time_tools.h"
#include "game/fight/fight_manager.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;

TEST(FightEventTest, ATargetThatIsHitTwiceHasTwoHits) {
    // Records are grouped by hit, counted from 1, and each takes four values. Targets 4 and 5
    // share hit 1, with 90 and 80 left; the second 4 opens hit 2, whose four values 30, 2, 60, 0
    // leave 60.
    const FightEvent event(
        {1100003, 1, array{4, 5, 4}, array{10, 11, 90, 0, 20, 0, 80, 5, 30, 2, 60, 0}, array{0, 11, 0}});
    EXPECT_EQ(event.id, "SK100003");
    EXPECT_THAT(event.targets, ElementsAre(4, 5));
    ASSERT_EQ(event.bloodRecords.size(), 2);
    const auto& first = event.bloodRecords.at(1);
    EXPECT_EQ(first[0].style, BloodRecord::CriticalDamage);
    EXPECT_EQ(first[0].advantage, 1);
    EXPECT_TRUE(first[1].isMiss);
    EXPECT_EQ(event.bloodRecords.at(2)[0].hp, 60);
}

TEST(FightEventTest, CodesTellKindAndNumber) {
    struct Case {
        int code;
        FightEventType type;
        const char* id;
    };
    // Large codes carry the number in their lower digits: 1999999 gives 999999 after SK, and
    // 20000012 gives 12, filled up to seven digits after CN. Code 14 has no such number, so its id
    // comes from the rest of the row.
    for (const auto& [code, type, id] :
         {Case{1999999, FightEventType::ActivateSkill, "SK999999"},
          Case{20000012, FightEventType::AddBuffer, "CN0000012"},
          Case{59999999, FightEventType::TriggerBuffer, "CN9999999"}, Case{14, FightEventType::Weather, "1"}}) {
        const FightEvent event({code, 1, array{}, array{1, 2, 3, 4}});
        EXPECT_EQ(event.type, type);
        EXPECT_EQ(event.id, id);
    }
    // These lie just outside the known ranges, such as 2000000 right after 1999999 and 60000000
    // right after 59999999. They have to throw rather than pass as a neighbouring kind.
    for (const int code : {0, 18, 2000000, 60000000, -4}) EXPECT_ANY_THROW(FightEvent({code, 1, array{}, array{1}}));
}

TEST(FightEventTest, SmallChangesHaveOneRecord) {
    // Without targets the only record is kept under 0, not under 1 as for the hits of a skill. A
    // change of 1 heals, while a change of 0 already counts as damage.
    EXPECT_EQ(FightEvent({4, 2, array{}, array{1, 0, 50, 0}}).bloodRecords.at(0)[0].style, BloodRecord::Healing);
    EXPECT_EQ(FightEvent({4, 2, array{}, array{0, 0, 50, 0}}).bloodRecords.at(0)[0].style, BloodRecord::Damage);
    EXPECT_TRUE(FightEvent({4, 2, array{}, array{}}).bloodRecords.empty());
    EXPECT_TRUE(FightEvent({6, 2, array{}, array{1}}).isImmobile);
}

class FightManagerTest : public PlayerStateTest {
 protected:
    FightManagerTest() { manager.Initialize(); }
    // Runs before the base class is taken down, so the manager lets go while the player's state
    // still exists.
    ~FightManagerTest() override { manager.Release(); }
    FightManager manager;
};

TEST_F(FightManagerTest, FillsTheFieldAndForgetsItAtTheNextFight) {
    auto& fight = *Player().fightData;
    DataPacket::CFight start;
    start.cmd = 1;
    start.value = 20;
    Receive(start);
    DataPacket::CFightParty party;
    party.petAndGemData = Rows({{"g1", "PT00001", 1, 5, "AB001", 2, "SK100001", "0", "0", "0", "IT10001", "NA001", 3}});
    Receive(party);
    DataPacket::CFightMob mobs;
    // Two waves with one enemy each, both at place 5; only the first may enter the field now.
    mobs.mobData = {Rows({{"MO00001", 5, 1}}), Rows({{"BO00001", 5, 9}})};
    Receive(mobs);
    array hp(24, 0);
    hp[4] = 70;
    // Place 5 has its values at index 4 and, twelve further on, at index 16; the second one
    // becomes maxHp.
    hp[16] = 90;
    Receive<DataPacket::CFightInfo>(4, hp);
    EXPECT_EQ(fight.fieldUnits.size(), 2);
    EXPECT_EQ(fight.fieldUnits.at(5)->maxHp, 90);
    EXPECT_EQ(fight.playerUnits[0]->treasureAbilities[0].level, 3);
    EXPECT_EQ(fight.waveEnemyUnits[1][0]->type, FighterType::Boss);
    // The row does not name this skill, so it has to come from the creature's own data.
    EXPECT_EQ(fight.waveEnemyUnits[1][0]->ultSkillId, "SK100005");

    DataPacket::CFightReward reward;
    reward.data = {1, boost::json::object{{"IT00002", 30}}};
    Receive(reward);
    EXPECT_EQ(fight.firstRewards[0].amount, 30);
    // The score arrives before the second start on purpose: it has to outlive the clearing that
    // empties units and rewards.
    Receive<DataPacket::CFightInfo>(12, {55});
    Receive(start);
    EXPECT_TRUE(fight.fieldUnits.empty() && fight.firstRewards.empty());
    EXPECT_EQ(fight.Score, 55);
    EXPECT_EQ(fight.type, FightType::UnlimitedBoss);
}

TEST_F(FightManagerTest, AnIdTellsWhatKindOfCreatureItIs) {
    for (const auto& [id, type] : {std::pair("PT00001", FighterType::Pet), std::pair("MO00001", FighterType::Mob),
                                   std::pair("BO00001", FighterType::Boss), std::pair("IT00001", FighterType::None)}) {
        const FighterData creature(id, 7);
        EXPECT_EQ(creature.type, type) << id;
        // An unknown prefix is no error: the creature has no base data then, but keeps its level.
        EXPECT_EQ(bool(creature.beastBase), type != FighterType::None) << id;
        EXPECT_EQ(creature.level, 7);
    }
}

}  // namespace
}  // namespace client
