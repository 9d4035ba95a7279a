/*
 * Drives the mall screen from both ends: packets handed to the player state change what it offers,
 * taps make it send requests, and the tests compare the visible cards and the requests sent. A
 * `CMall` packet with 3 brings the packages and one with 1 their stock, and a package needs both
 * before it is shown. The fixture installs a stepped clock before any test computes sale times.
 */
#include "core/time_tools.h"
#include "engine/ui/label.h"
#include "meta/shop/mall_data.h"
#include "router/neighbours.h"
#include "router/ui_arguments.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/stepped_time.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;
using testing::IsEmpty;

class MallUITest : public PlayerStateTest {
 protected:
    MallUITest() { time.Install(); }

    /// A package; sold for so many seconds more, or always.
    static array Pack(int uid, int group, int price, int seconds = 0) {
        const int now = TimeHelper::GetUnixTimestamp();
        // Without seconds the limit flag is false and the end equals now, so the end may count
        // only when the flag is set.
        return {uid, uid, group, "0",   "MALL1", "IT00700",   2,        "0",           0, "0", 0, "0",
                0,   "0", 0,     price, 1,       seconds > 0, now - 60, now + seconds, 0, "0"};
    }
    void Open(MallArgs args) {
        UI().Show(UIType::MallUI, args).Forget();
        ASSERT_TRUE(Shows(UIType::MallUI));
        Step();
    }
    /// The packages in sight.
    static std::vector<std::string> Offered() {
        std::vector<std::string> names;
        for (const auto* child : Scenes::Find("Cards")->Children())
            if (child->IsActive()) names.push_back(child->Name());
        return names;
    }
    std::vector<std::string> Sent() {
        // The step lets a preceding tap take effect before the requests are collected.
        Step();
        return server.TakeRequests();
    }

    SteppedTime time;
};

TEST_F(MallUITest, APackageShowsOnceItIsInStockAndUntilItsTimeIsOver) {
    Receive<DataPacket::CMall>(3, {Pack(1, 2, 10), Pack(2, 2, 10, 30), Pack(3, 2, 10), Pack(4, 1, 10)});
    Open({MallType::GiftPark, 1});
    EXPECT_THAT(Offered(), IsEmpty());
    // Stock 0 still shows package 1, while package 3 has no entry and stays hidden. Package 4 is
    // in group 1, but the screen was opened at index 1, which is group 2.
    Receive<DataPacket::CMall>(1, {array{1, 0}, array{2, 5}, array{4, 1}});
    EXPECT_THAT(Offered(), ElementsAre("Gift1", "Gift2"));
    time.Pass(31);
    Step();
    EXPECT_THAT(Offered(), ElementsAre("Gift1"));
    UI().Hide(UIType::MallUI);  // as under another screen
    // A new stock list replaces the old one: package 1 is missing from it and disappears, although
    // the screen was hidden when the list came.
    Receive<DataPacket::CMall>(1, {array{3, 5}, array{4, 1}});
    UI().Display(UIType::MallUI);
    Step();
    EXPECT_THAT(Offered(), ElementsAre("Gift3"));
    IMallPanels::Current()->SwitchPanel(MallType::GiftPark, 0);
    EXPECT_TRUE(StepUntil([] { return Offered() == std::vector<std::string>{"Gift4"}; }));
}

TEST_F(MallUITest, OffersAreNewsUntilTheGiftParkWasSeen) {
    Receive<DataPacket::CMall>(3, Rows({Pack(1, 1, 10, 99)}));
    Receive<DataPacket::CMall>(1, Rows({array{1, 1}}));
    for (const auto seen : {MallType::MoonCard, MallType::GiftPark}) {
        // Checked before each opening, so the second round proves that looking at the moon card
        // leaves the notice standing.
        EXPECT_TRUE(Player().MallData->HasNotice());
        Open({seen});
        UI().Close(UIType::MallUI);
        Step();
    }
    EXPECT_FALSE(Player().MallData->HasNotice());
}

TEST_F(MallUITest, AFreeGiftIsTakenOnce) {
    Receive<DataPacket::CMall>(3, Rows({Pack(1, 1, 0)}));
    Receive<DataPacket::CMall>(1, Rows({array{1, 1}}));
    Open({MallType::GiftPark});
    Finger().Tap("Buy");
    Finger().Tap("Buy");
    EXPECT_THAT(Sent(), ElementsAre("SMall(1, 1)"));
    Receive<DataPacket::CMall>(2, {1, -1});
    Step();
    Finger().Tap("Buy");
    EXPECT_THAT(Sent(), IsEmpty()) << "sold out";
}

TEST_F(MallUITest, ACardPaysOnceADay) {
    Receive<DataPacket::CMonthlyCard>(1, {12, 0});
    Open({MallType::MoonCard});
    // Found once and tapped again after the second packet, so a refresh must keep this same
    // object.
    auto& claim = *Scenes::Find("Claim");
    Finger().Tap(claim);
    Finger().Tap(claim);
    EXPECT_THAT(Sent(), ElementsAre("SReward(1, [])"));
    Receive<DataPacket::CMonthlyCard>(1, {12, 1});
    Step();
    Finger().Tap(claim);
    EXPECT_THAT(Sent(), IsEmpty());
    EXPECT_FALSE(claim.Get<Control>()->IsInteractable());
}

}  // namespace
}  // namespace client
