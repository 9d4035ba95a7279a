/*
 * Awakening a soul beast is asked for with different lists of materials, most of them wrong. A
 * refusal must leave the creature and the coins where they are. Success takes the price and the
 * materials and lays an egg in the hatchery.
 */
#include <gmock/gmock.h>

#include "net/mud_server_mgr.h"
#include "standin/domains/hatchery.h"
#include "standin/game.h"

namespace standin {
namespace {

using namespace DataPacket;

/// A player whose otter has three stars. The next one takes a copy of it and two others, and brings an egg.
class ServerOfSoulBeastsTest : public testing::Test {
 protected:
    /// Whether the otter awakens for that.
    bool Awaken(const std::vector<std::string>& materials) {
        constexpr int levelUp = 1, price = 1700;
        SSoulBeast awakening;
        awakening.cmd = levelUp;
        awakening.beastId = "PT00001";
        awakening.data = materials;
        Request request{awakening.Id(), {}};
        client::PacketFields::PutAll(awakening, request.record);
        // Success is read from the coins alone: exactly 1700 must be gone.
        const int coins = player.Has("IT00002");
        game.Answer(player, request);
        return player.Has("IT00002") == coins - price;
    }

    Game game;
    Player& player = game.PlayerOf("user-settled");
    // These are copies, since a creature's place in player.pets changes when the otter is taken.
    const std::string otter = player.pets[0].guid, fox = player.pets[1].guid;
};

TEST_F(ServerOfSoulBeastsTest, TakesExactlyThePrice) {
    player.amounts["IT17000"] = 2;
    player.pets[0].mark = 1;
    EXPECT_FALSE(Awaken({otter, "IT17000", "IT17000"})) << "he has marked it";
    player.pets[0].mark = 0;
    // One material too few, the copy not in first place, a fox among the others, and the same
    // otter twice. The otter must still be there after all of them.
    for (const auto& wrong : std::vector<std::vector<std::string>>{
             {otter, "IT17000"}, {"IT17000", otter, "IT17000"}, {otter, fox, "IT17000"}, {otter, otter, "IT17000"}})
        EXPECT_FALSE(Awaken(wrong)) << testing::PrintToString(wrong);
    EXPECT_TRUE(player.FindPet(otter));

    EXPECT_TRUE(Awaken({otter, "IT17000", "IT17000"}));
    EXPECT_FALSE(player.FindPet(otter));
    EXPECT_EQ(player.Has("IT17000"), 0);
    EXPECT_EQ(player.Of<Hatchery>().boxes[7].egg, "IT60001");
}

TEST_F(ServerOfSoulBeastsTest, TakesNothingWithoutABoxForTheEgg) {
    // An egg in box 7, where the new one would go, is enough to have the whole request refused,
    // with materials that are otherwise right.
    player.Of<Hatchery>().boxes[7].egg = "IT60002";
    EXPECT_FALSE(Awaken({otter, "IT17000", "IT17000"}));
    EXPECT_TRUE(player.FindPet(otter));
}

}  // namespace
}  // namespace standin
