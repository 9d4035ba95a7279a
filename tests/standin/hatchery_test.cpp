/*
 * Eggs are cared for, boxes bought and eggs found, for a player who starts with three boxes in
 * use. Requests go through the game, while the results are read from his Hatchery, which the
 * fixture holds by reference. Boxes are kept by their number, counted from 1.
 */
#include "standin/domains/hatchery.h"

#include <gmock/gmock.h>

#include "net/mud_server_mgr.h"
#include "standin/game.h"

namespace standin {
namespace {

using namespace DataPacket;

class ServerOfEggsTest : public testing::Test {
 protected:
    void Ask(int cmd, int box, client::Values data = {}) {
        SEggHatch request;
        request.cmd = uint8_t(cmd);
        request.pos = uint8_t(box);
        request.data = std::move(data);
        Send(request);
    }
    template <class Packet>
    void Send(const Packet& packet) {
        game.Answer(player, packet);
    }

    Game game;
    Player& player = game.PlayerOf("user-bare");
    Hatchery& hatchery = player.Of<Hatchery>();
};

TEST_F(ServerOfEggsTest, AnEggHatchesForAllThatItWants) {
    enum { Care = 2 };
    player.amounts = {{"IT120010", 2}};
    Ask(Care, 1);
    EXPECT_EQ(hatchery.boxes[1].egg, "IT60001");
    EXPECT_EQ(player.Has("IT120010"), 2) << "nothing is taken for half a care";
    // Care takes 2 of one thing and 1 of the other, all or nothing. Of these 3 two stay, and what
    // is used up vanishes from the amounts entirely.
    player.amounts["IT120011"] = 3;
    Ask(Care, 1);
    EXPECT_EQ(hatchery.boxes[1].creature.kind, "PT00001");
    EXPECT_THAT(player.amounts, testing::ElementsAre(testing::Pair("IT120011", 2)));
}

TEST_F(ServerOfEggsTest, OnlyTheNextBoxIsForSale) {
    enum { Unlock = 5, ByMoney = 1, ByCoin = 2 };
    player.amounts = {{"IT00001", 200}, {"IT00003", 50}};
    // Box 4 is next, so asking for box 5 costs nothing and opens nothing. Afterwards 4 is bought
    // for 200 and 5 for 50 of the other currency.
    Ask(Unlock, 5, {ByMoney});
    EXPECT_EQ(player.Has("IT00001"), 200);
    Ask(Unlock, 4, {ByMoney});
    Ask(Unlock, 5, {ByCoin});
    EXPECT_THAT(hatchery.unlocked, testing::ElementsAre(1, 1, 1, 1, 1, 0, 0, 0));
    EXPECT_THAT(player.amounts, testing::IsEmpty());
}

TEST_F(ServerOfEggsTest, AnEggThatIsFoundLiesInAnEmptyBox) {
    SEggHunt hunt;
    hunt.zoneId = "EZ001";
    hunt.data = {""};
    Send(hunt);
    EXPECT_EQ(hatchery.boxes.size(), 3u) << "there is no room for it";
    // Taking the egg out of box 2 makes it the only empty one, so the next find must land there.
    hatchery.boxes.erase(2);
    Send(hunt);
    EXPECT_EQ(hatchery.boxes[2].egg, "IT60011");
}

}  // namespace
}  // namespace standin
