/*
 * Checks where the amount of an owned thing is read, which is a field of the player's record for
 * currencies and the bag for other things. It also checks that amountsChanged fires once for each
 * change, after the totals have been brought up to date.
 */
#include "meta/inventory/owned_amounts.h"

#include "meta/inventory/item.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

TEST_F(PlayerStateTest, OwnedAmountsComeFromTheRecordOrTheBag) {
    auto& data = Player();
    data.coin = 12;
    data.hatchCoin = 7;
    data.seasonCoin = 3;
    DataPacket::CItem bag;
    bag.data = Rows({{"IT00910", 5}});
    Receive(bag);
    EXPECT_EQ(StoreTool::GetCurrencyCount("IT00002"), 12);
    EXPECT_EQ(StoreTool::GetCurrencyCount("IT00003"), 7);
    EXPECT_EQ(StoreTool::GetCurrencyCount("IT00021"), 3);
    EXPECT_EQ(StoreTool::GetCurrencyCount("IT00910"), 5);

    const auto owned = [](const char* gid, BagType bagType) {
        ItemBase item;
        item.gid = gid;
        item.bagType = int(bagType);
        return ItemTool::MyOwenCount(item);
    };
    // This count goes by bag type as well as id. IT00021 was 3 above but is -1 as a Value here,
    // and the box is -1 when it is sought among the eggs.
    EXPECT_EQ(owned("IT00003", BagType::Value), 7);
    EXPECT_EQ(owned("IT00021", BagType::Value), -1);
    EXPECT_EQ(owned("IT00910", BagType::Item), 5);
    EXPECT_EQ(owned("IT00910", BagType::Egg), -1);
}

TEST_F(PlayerStateTest, EveryChangeOfAnAmountIsToldOnceWhenAllModelsKnowIt) {
    const std::string thing = "IT00910", coin = "IT00002";
    std::vector<int> things, coins;
    // The listener reads both totals at the moment it is told. News that came too early would
    // record an old number, and news told twice would add an extra one.
    Subscription listening = amountsChanged.Add([&] {
        things.push_back(StoreTool::GetCurrencyCount(thing));
        coins.push_back(StoreTool::GetCurrencyCount(coin));
    });
    const auto receive = [&](auto packet, auto value) {
        // Update packets name one thing by guid, while list packets carry rows. The choice is made
        // at compile time, so each packet type needs to have just the fields of its own branch.
        if constexpr (requires { packet.guid; }) {
            packet.guid = thing;
            packet.amount = value;
        } else {
            packet.data = Rows({{thing.c_str(), value}});
        }
        Receive(packet);
    };
    receive(DataPacket::CItem(), 1);
    receive(DataPacket::CItemUpdate(), 2);
    receive(DataPacket::CMaterial(), 3);
    receive(DataPacket::CMaterialUpdate(), 4);
    DataPacket::CPropLong coinsNow;
    coinsNow.propId = int16_t(CPropLongType::Coin);
    coinsNow.value = 50;
    Receive(coinsNow);
    // A login that names no things empties the bag, so the last entry for the thing is 0. The
    // coins stay at 50, and the whole login is told once.
    Player().loginStream.Begin();
    Player().loginStream.End();  // the server has named nothing
    listening.End();
    EXPECT_THAT(things, testing::ElementsAre(1, 2, 3, 4, 4, 0));
    EXPECT_THAT(coins, testing::ElementsAre(0, 0, 0, 0, 50, 50));
}

}  // namespace
}  // namespace client
