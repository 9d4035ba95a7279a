#include <gmock/gmock.h>

#include "game/pets/pet.h"
#include "net/mud_server_mgr.h"
#include "standin/domains/hatchery.h"
#include "standin/game.h"

namespace standin {
namespace {

using namespace DataPacket;

/// What creatures do on the farm. Everything is paid once, however often it is asked for.
class ServerOfFarmTest : public testing::Test {
 protected:
    template <class Packet>
    void Ask(int cmd, client::Values data, int place = 0) {
        Packet packet;
        packet.cmd = uint8_t(cmd);
        // Only some packets have a pos; for the others the place is ignored at compile time.
        if constexpr (requires { packet.pos; }) packet.pos = uint8_t(place);
        packet.data = std::move(data);
        game.Answer(player, packet);
    }
    bool IsBusy(size_t pet) const { return (player.pets[pet].status & client::Pet::Mating) != 0; }

    Game game;
    Player& player = game.PlayerOf("user-settled");
};

TEST_F(ServerOfFarmTest, TwoCreaturesHaveAnEggTogether) {
    enum { Pair = 1, Finish, Open, Collect };
    const int mobi = player.Has("IT00001");
    // These are references into player.pets, so they hold only as long as no creature is added or
    // removed.
    const auto& [left, right] = std::tie(player.pets[0].guid, player.pets[1].guid);
    Ask<SPetGene>(Pair, {left, player.pets[2].guid}, 2);
    EXPECT_FALSE(IsBusy(0)) << "the third one has somebody already";
    Ask<SPetGene>(Pair, {left, right}, 2);
    EXPECT_TRUE(IsBusy(0) && IsBusy(1));
    // Collecting too early changes nothing, and both creatures stay busy.
    Ask<SPetGene>(Collect, {""}, 2);
    EXPECT_TRUE(IsBusy(0)) << "it takes its time";
    // The second Finish finds nothing left to hurry, so 50 is charged once.
    for (int i = 0; i < 2; ++i) Ask<SPetGene>(Finish, {1}, 2);
    EXPECT_EQ(player.Has("IT00001"), mobi - 50);
    for (int i = 0; i < 2; ++i) Ask<SPetGene>(Collect, {""}, 2);
    EXPECT_FALSE(IsBusy(0) || IsBusy(1));
    const auto& box = player.Of<Hatchery>().boxes.at(7);
    EXPECT_EQ(box.egg, "IT60001");
    EXPECT_EQ(box.generation, 3) << "one after that of its parents";
}

TEST_F(ServerOfFarmTest, WhatCreaturesHaveEarnedIsTakenOnce) {
    enum { Claim = 1, Save };
    const int coins = player.Has("IT00002");
    const std::string worker = player.pets[0].guid;
    // One creature is entered for both places. An hour's work of one is at least 480 coins, and
    // below 960 shows that it wasn't counted twice.
    Ask<SGarden>(Save, {worker, worker});
    Ask<SGarden>(Claim, {0});
    const int earned = player.Has("IT00002") - coins;
    EXPECT_GE(earned, 12 * 40) << "by one creature, in an hour";
    EXPECT_LT(earned, 2 * 12 * 40) << "who works in one place";
    Ask<SGarden>(Claim, {0});
    EXPECT_EQ(player.Has("IT00002"), coins + earned);
}

TEST_F(ServerOfFarmTest, WhoeverIsSentAwayEarnsNothingMore) {
    enum { Claim = 1, Save };
    Ask<SGarden>(Save, {player.pets[0].guid, ""});
    SPetDestroy release;
    release.guid = player.pets[0].guid;
    game.Answer(player, release);
    // Coins are counted after the release, so that the comparison covers the claim alone.
    const int coins = player.Has("IT00002");
    Ask<SGarden>(Claim, {0});
    EXPECT_EQ(player.Has("IT00002"), coins);
}

TEST_F(ServerOfFarmTest, ATicketStaysWhereItsCreatureDoesNotFitIn) {
    const std::string ticket = "IT00932";
    SUse open;
    open.guid = ticket;
    open.amount = 1;
    open.data = {"SK0001", "SK0002"};
    // Ninety creatures leave no room for the one from the ticket. The request must then fail
    // before the ticket is taken.
    const int tickets = player.Has(ticket);
    while (player.pets.size() < 90) player.Give("PT00001");
    game.Answer(player, open);
    EXPECT_EQ(player.Has(ticket), tickets);
    // With one place free the very same request goes through and takes one ticket.
    player.pets.pop_back();
    game.Answer(player, open);
    EXPECT_EQ(player.Has(ticket), tickets - 1);
}

TEST_F(ServerOfFarmTest, MissingTicketsAreWishedForWithMoney) {
    const auto wish = [this] {
        SGacha wish;
        wish.event_id = "POOL01";
        wish.cmd = 1;
        wish.data = {2};
        // The wish travels as a record of its fields, filled in by PutAll, instead of as a typed
        // packet.
        Request request{wish.Id(), {}};
        client::PacketFields::PutAll(wish, request.record);
        game.Answer(player, request);
        return std::pair(player.Has("IT00015"), player.Has("IT00001"));
    };
    // A wish for ten takes 10 of the 12 tickets and leaves 2. The next takes these 2 and pays 240
    // for the missing 8, 30 each, which leaves 100. A third would cost 300 and is refused whole.
    player.amounts["IT00015"] = 12;
    player.amounts["IT00001"] = 340;
    EXPECT_EQ(wish(), std::pair(2, 340));
    EXPECT_EQ(wish(), std::pair(0, 100));
    EXPECT_EQ(wish(), std::pair(0, 100)) << "he can't pay for ten more";
}

}  // namespace
}  // namespace standin
