/*
 * Checks two rules of the farm without a screen: how long a pairing takes, and how a list of
 * rewards is read.
 */
#include "game/farm/idle_income.h"
#include "game/farm/pet_gene.h"
#include "game/pets/pet.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

using FarmTest = PlayerStateTest;

TEST_F(FarmTest, PerfectHarmonyTakesHalfAsLongAgain) {
    Pet left("PT00001", 1), right("PT00002", 1);
    left.generation = 1;
    right.generation = 2;
    // Harmony adds half of the usual time: 1500 + 750 = 2250.
    EXPECT_EQ(PetGene::MatingTime(left, right, false), 1500);
    EXPECT_EQ(PetGene::MatingTime(left, right, true), 2250);
}

TEST_F(FarmTest, ARewardWithoutItsCountIsLeftOut) {
    const auto& rewards = Player().idleInCome->unclaimedRewards;
    // Items and counts come in pairs, so the last name has no count and is dropped. The second
    // message replaces the list, leaves it empty and must not log an error.
    Receive<DataPacket::CGarden>(5, {"IT00002", 500, "PT00001"});
    ASSERT_EQ(rewards.size(), 1);
    EXPECT_EQ(rewards[0].amount, 500);
    log.errors.clear();
    Receive<DataPacket::CGarden>(5, {"PT00001"});
    EXPECT_TRUE(rewards.empty());
    EXPECT_TRUE(log.errors.empty());
}

}  // namespace
}  // namespace client
