/*
 * Checks what awakening a pet asks for and gives: which owned pets and items count towards it,
 * which coins and story it waits for, and in what order materials are offered. The tests bring
 * pets and items into the player's state through received packets, then put their questions to
 * PetSpiritData and PetUpgradeData. Requirements are worked out anew at each question, so a change
 * to the state shows in the next answer.
 */
#include "core/time_tools.h"
#include "game/pets/pet.h"
#include "game/pets/pet_spirit.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;

class AwakeningTest : public PlayerStateTest {
 protected:
    // Returns the very pet that the player's state holds, so a test can change its fields and see
    // the next answer differ. The 21 equal attributes are filler.
    std::shared_ptr<Pet> Own(const std::string& guid, const std::string& kind, int generation = 1) {
        DataPacket::CPetAdd packet;
        packet.guid = guid;
        packet.gid = kind;
        packet.abilityLv = 1;
        packet.data = {array(21, 100), array{}, 1, "", 1, 0, generation};
        Receive(packet);
        return *Player().pets.Find(guid);
    }
    void OwnItems(const std::string& id, int amount) {
        DataPacket::CMaterialUpdate update;
        update.guid = id;
        update.amount = amount;
        Receive(update);
    }
};

TEST_F(AwakeningTest, APetThatFitsTwicePaysOnce) {
    // Star 3 takes one more of its kind and another pet of its element.
    const PetSpiritData otter("PT00001");
    const auto satisfied = [&] { return otter.TryGetAwakeningRequirement(3)->SatisfiedCount; };
    EXPECT_EQ(otter.TryGetAwakeningRequirement(3)->TotalCount(), 2);
    EXPECT_EQ(satisfied(), 0);
    // The twin fits both places, being of the same kind and so of the same element, yet it fills
    // just one.
    const auto twin = Own("twin", "PT00001");
    EXPECT_EQ(satisfied(), 1);
    OwnItems("IT17000", 5);
    EXPECT_EQ(satisfied(), 2);
    // A mating pet doesn't count, and the five items can fill only one of the two places.
    twin->isMating = true;
    EXPECT_EQ(satisfied(), 1);
    Player().coin = 2000;
    twin->isMating = false;
    EXPECT_TRUE(otter.CanAwaken(3));
    Player().coin = 1999;
    EXPECT_FALSE(otter.CanAwaken(3));
    EXPECT_FALSE(otter.CanAwaken(15));
    EXPECT_TRUE(otter.TryGetAwakeningRequirement(15));
}

TEST_F(AwakeningTest, TheSecondStarWaitsForTheStory) {
    std::string quest;
    EXPECT_FALSE(PetSpiritData::IsAwakeningQuestUnlocked(1, &quest));
    EXPECT_EQ(quest, "PL10002");
    EXPECT_TRUE(PetSpiritData::IsAwakeningQuestUnlocked(2));
    DataPacket::CStoryline story;
    story.plotId = "PL10003";
    story.type = 1;
    Receive(story);
    EXPECT_TRUE(PetSpiritData::IsAwakeningQuestUnlocked(1));
}

TEST_F(AwakeningTest, BonusesAndStarsFollowTheLevel) {
    EXPECT_THAT(*PetSpiritData("PT00001").TryGetCumulativeAttributeBonuses(2), ElementsAre(40, 8, 0, 0, 0, 4));
    EXPECT_FALSE(PetSpiritData("PT00001").TryGetCumulativeAttributeBonuses(16));
    struct Case {
        int level, ability, stars, colour;
    };
    // Three stars share a colour: level 4 shows (4 - 1) % 3 + 1 = 1 star in colour (4 - 1) / 3 + 1
    // = 2. Level 20 shows the same as 15.
    for (const auto& [level, ability, stars, colour] : {Case{0, 1, 0, 0}, Case{1, 1, 1, 1}, Case{3, 1, 3, 1},
                                                        Case{4, 2, 1, 2}, Case{15, 5, 3, 5}, Case{20, 5, 3, 5}}) {
        EXPECT_EQ(PetSpiritData::GetAbilityLevel(level), ability);
        EXPECT_EQ(PetSpiritData::GetStarDisplayState(level).filledStarCount, stars);
        EXPECT_EQ(PetSpiritData::GetStarDisplayState(level).filledSpriteIndex, colour);
    }
}

TEST_F(AwakeningTest, WhatIsLeastMissedIsOfferedFirst) {
    const auto pet = [&](const char* guid, int rarity, bool own) {
        return AwakeningMaterialCandidate{
            Own(guid, "PT00001"), "", 0, AwakeningMaterialRequirementType::Other, rarity, 2, own};
    };
    const auto item = [](const char* id, int rarity) {
        return AwakeningMaterialCandidate{nullptr, id, 0, AwakeningMaterialRequirementType::Other, rarity, 2, false};
    };
    std::vector<std::string> order;
    // The own pet leads in spite of its rarity of 4. After it the lower rarity goes first, and at
    // equal rarity a pet goes before an item.
    for (const auto& one : PetUpgradeData::OrderMaterialCandidates(
             {item("i3", 3), pet("p3", 3, false), item("i2", 2), pet("p2", 2, false), pet("own", 4, true)}))
        order.push_back(one.PacketValue());
    EXPECT_THAT(order, ElementsAre("own", "p2", "i2", "p3", "i3"));
}

}  // namespace
}  // namespace client
