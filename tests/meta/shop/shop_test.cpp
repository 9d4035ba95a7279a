/*
 * Checks the shop data of the player without a screen: packets go in, and the tests read lists,
 * marks and counts back. Malformed input is treated differently by each part. One bad row makes
 * the mall refuse the whole list, a store and a draw drop just that row, and the wishing pool
 * throws but keeps its records.
 */
#include "core/time_tools.h"
#include "meta/shop/gacha_data.h"
#include "meta/shop/mall_data.h"
#include "meta/shop/store_data.h"
#include "meta/shop/wishing_pool_data.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;
using testing::IsEmpty;

class ShopTest : public PlayerStateTest {
 protected:
    /// A row of the mall; sold from a minute ago on for so many seconds, or always.
    static array Pack(int uid, int price, const std::string& seconds = "", int type = 1, int sort = 1) {
        const auto now = TimeHelper::GetUnixTimestamp();
        // "-1" gives an end one second ago with the flag set, a limited sale already over; an
        // empty text leaves end 0 and the flag false.
        const auto end = seconds.empty() ? 0 : now + std::stoi(seconds);
        return {uid, sort, type, "0",   "MALL1", "IT00001",        5,        "0", 0, "0", 0, "0",
                0,   "0",  0,    price, 1,       !seconds.empty(), now - 60, end, 0, "0"};
    }
    std::vector<int> Uids(int type) const {
        std::vector<int> uids;
        for (const auto& pack : Player().MallData->GetMallDataByType(type)) uids.push_back(pack->uid);
        return uids;
    }
    std::vector<int> Goods(int store) const {
        std::vector<int> numbers;
        // A store without a list comes out empty here, just like one whose goods were cleared, so
        // a test that needs the difference must ask for the list itself.
        if (const auto* goods = Player().storeData->GetStoreItemList(store))
            for (const auto& one : *goods) numbers.push_back(one->sid);
        return numbers;
    }
};

TEST_F(ShopTest, ABrokenListOfTheMallChangesNothing) {
    Receive<DataPacket::CMall>(3, {Pack(1, 10, "", 1, 9), Pack(2, 10, "", 1, 3), Pack(3, 10, "", 2)});
    EXPECT_THAT(Uids(1), ElementsAre(2, 1));
    struct : INotices {
        void Notify(const std::vector<NoticeId>&) override { ++told; }
        int told = 0;
    } notices;
    // One list has a row with its last field missing, the next has uid 4 twice. The first also
    // holds a sound row 4, which must not slip in.
    auto tooShort = Pack(5, 10);
    tooShort.pop_back();
    Receive<DataPacket::CMall>(3, {Pack(4, 10), tooShort});
    Receive<DataPacket::CMall>(3, {Pack(4, 10), Pack(4, 10)});
    EXPECT_THAT(Uids(1), ElementsAre(2, 1));
    EXPECT_EQ(notices.told, 0);
    const auto kept = Player().MallData->GetMallDataByUid(2);
    // An empty list is valid, unlike the broken ones, and clears the mall; `kept` must outlive
    // that.
    Receive<DataPacket::CMall>(3, {});
    EXPECT_THAT(Uids(1), IsEmpty());
    EXPECT_EQ(kept->uid, 2) << "a screen may still show it";
}

TEST_F(ShopTest, TheMallMarksWhatIsFreeAndWhatIsNewForALimitedTime) {
    const auto& mall = *Player().MallData;
    const auto isMarked = [&](int uid) { return mall.CheckItemNotice(*mall.GetMallDataByUid(uid)); };
    Receive<DataPacket::CMall>(3, {Pack(1, 0), Pack(2, 0), Pack(3, 0), Pack(4, 9, "60"), Pack(5, 9, "-1")});
    // Package 4 gets no stock entry and is marked all the same: a limited sale is news by itself,
    // while a free package needs stock.
    Receive<DataPacket::CMall>(1, {array{1, 2}, array{2, -1}});
    EXPECT_TRUE(isMarked(1));
    EXPECT_FALSE(isMarked(2)) << "sold out";
    EXPECT_FALSE(isMarked(3)) << "not on sale";
    EXPECT_TRUE(isMarked(4));
    EXPECT_FALSE(isMarked(5)) << "over";
    mall.MarkCurrentLimitTimeItemNoticesAsRead();
    EXPECT_FALSE(isMarked(4));
    // Marking as read covers the end time known then: the same uid ending after 3600 instead of 60
    // seconds is news again.
    Receive<DataPacket::CMall>(3, {Pack(4, 9, "3600"), Pack(5, 9)});
    EXPECT_TRUE(isMarked(4)) << "sold for longer";
}

TEST_F(ShopTest, AStoreKeepsItsGoodsInOrderAndLosesOnlyBrokenOnes) {
    const auto goods = [](int number, const char* id, int price) {
        return array{1, number, id, "IT00002", price, price, 0};
    };
    Receive<DataPacket::CStore>(1, {goods(7, "IT00701", 5), array{1, 4}, goods(3, "PT00001", 6)});
    EXPECT_THAT(Goods(1), ElementsAre(3, 7));
    const auto& list = *Player().storeData->GetStoreItemList(1);
    EXPECT_TRUE(list[0]->petData && !list[0]->itemBase);
    EXPECT_TRUE(list[1]->itemBase && !list[1]->petData);
    // Command 2 alters a good in place, so `list` shows price 2 for number 7. Number 8 is not in
    // the list and is not added.
    Receive<DataPacket::CStore>(2, goods(7, "IT00701", 2));
    Receive<DataPacket::CStore>(2, goods(8, "IT00701", 2));
    EXPECT_THAT(Goods(1), ElementsAre(3, 7));
    EXPECT_EQ(list[1]->price, 2);
    Receive<DataPacket::CStore>(2, array{6, 1, "IT00701", "IT00002", 1, 1, 0});
    EXPECT_FALSE(Player().storeData->GetStoreItemList(6)) << "the server has not sent this store";
    Receive<DataPacket::CStore>(5, {1, 2});
    EXPECT_THAT(Goods(1), IsEmpty());
    EXPECT_TRUE(Player().storeData->IsStoreRefreshable(1));
    EXPECT_FALSE(Player().storeData->IsStoreRefreshable(9));
}

TEST_F(ShopTest, ABrokenResultCostsNoOther) {
    DataPacket::CGacha draw;
    draw.event_id = "POOL01";
    draw.cmd = 1;
    draw.data = {array{"IT00701", 1}, array{"IT00702"}, array{"PT00001", 1}};
    Receive(draw);
    EXPECT_EQ(Player().gachaServerData->GachaResults("POOL01").size(), 2);
    EXPECT_EQ(BonusTotalNunber("GB1"), 30);
    EXPECT_EQ(BonusTotalNunber("GB9"), -1);
}

TEST_F(ShopTest, WishesAreKeptUntilOthersCome) {
    auto& wishes = *Player().wishingPoolData;
    int told = 0;
    wishes.CWishRecordListener = [&] { ++told; };
    wishes.CWishRecord(1, {array{100, 1, 50}, array{90, 2, 5}});
    // The empty list and the failing one leave both records standing, and of the four calls in
    // this test just two reach the listener.
    wishes.CWishRecord(1, {});
    EXPECT_ANY_THROW(wishes.CWishRecord(1, {array{80}}));
    EXPECT_EQ(wishes.listRecord.size(), 2);
    wishes.CWishRecord(2, {array{90, 2, 5}, Rows({{"IT00001", 30}, {"PT00001", 1}})});
    EXPECT_EQ(wishes.refreshToken, 90);
    EXPECT_EQ(wishes.listRecordDetail.at(1).itemId, "PT00001");
    EXPECT_EQ(told, 2);
}

}  // namespace
}  // namespace client
