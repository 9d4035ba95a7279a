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
    EXPECT_EQ(owned("IT00003", BagType::Value), 7);
    EXPECT_EQ(owned("IT00021", BagType::Value), -1);
    EXPECT_EQ(owned("IT00910", BagType::Item), 5);
    EXPECT_EQ(owned("IT00910", BagType::Egg), -1);
}

}  // namespace
}  // namespace client
