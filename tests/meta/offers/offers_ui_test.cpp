/*
 * Runs the offer screens against packets from the server: bundles with a countdown, a chain of
 * packs, the gift for a first payment and the stages of a payment total. The fixture installs a
 * stepped clock, so a test can end an offer by letting time pass. Tests open a screen, tap it and
 * read the requests with Sent, then send the server's answer and look at what the screen shows.
 * Double taps check that a claim goes out once while its answer is still awaited.
 */
#include "app/advertisement_data.h"
#include "core/time_tools.h"
#include "data/tables/rows/chain_pack.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "meta/offers/bundle.h"
#include "meta/offers/first_recharge_data.h"
#include "router/ui_arguments.h"
#include "story/events/activity_data.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/stepped_time.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;
using testing::IsEmpty;

class OffersUITest : public PlayerStateTest {
 protected:
    OffersUITest() { time.Install(); }

    // The activity began 9 seconds ago and ends in 99, so a test that moves the clock further than
    // that loses it.
    void Announce(const char* id) {
        const int now = TimeHelper::GetCurrentServerTimestamp();
        Receive<DataPacket::CActivityCtl>(1, {id, 1, now - 9, now + 99, now + 99, array()});
    }
    void Open(UIType screen, const Arg& argument = {}) {
        UI().Show(screen, argument).Forget();
        ASSERT_TRUE(Shows(screen));
        Step();
    }
    static SceneObject& In(const char* parent, const char* name) { return *Scenes::Find(parent)->FindDeep(name); }
    static std::string TextOf(const char* name) { return Scenes::Find(name)->GetBelow<Label>()->Text(); }
    // Steps first so that the last taps are dealt with, then takes the requests, which leaves the
    // list empty for the next call.
    std::vector<std::string> Sent() {
        Step();
        return server.TakeRequests();
    }

    SteppedTime time;
};

// ---- offers that end soon

TEST_F(OffersUITest, AnOfferShowsUntilItEndsAndTheListWhileThereIsAny) {
    // The last two arguments are the ones that differ between the bundles here: the amount in the
    // third option and the seconds left.
    const auto bundle = [](int number, int lastAmount, int seconds) {
        const char* product = "com.game.2_10_1";
        return array{number, product, 1, product, 1, product, lastAmount, seconds};
    };
    const array unknown{3, "com.game.unknown", 1, "com.game.unknown", 1, "com.game.unknown", 1, 5};
    Receive<DataPacket::CTimeBundle>(1, {bundle(1, 1, 3725), unknown, bundle(2, -1, 60)});
    EXPECT_EQ(Player().bundles->BundlesMinCountdown(), 60) << "without the one that the catalogue doesn't know";
    // The argument 2 selects the bundle to show, the one with 60 seconds.
    Open(UIType::LimitedTimeBundleUI, 2);
    EXPECT_EQ(TextOf("Time"), "00:01:00");
    Finger().Tap("Option2");
    EXPECT_TRUE(In("LimitedTimeBundleUI", "Sold").IsActive());
    // The bundle came with -1 in its third option, which shows as sold. This update brings an
    // amount of 1, and the option can be had again without reopening the screen.
    Receive<DataPacket::CTimeBundle>(3, {2, 1, 1, 1, 60});
    EXPECT_FALSE(In("LimitedTimeBundleUI", "Sold").IsActive());
    // The bundle on view had 60 seconds, so after 61 the screen closes, even though the first
    // bundle still runs.
    time.Pass(61);
    Step();
    EXPECT_FALSE(UI().CheckIsShowing(UIType::LimitedTimeBundleUI));

    Open(UIType::LimitedTimeBundleUI);
    // Of the first bundle's 3725 seconds 61 have passed, and 3664 seconds are 1 hour, 1 minute and
    // 4 seconds.
    EXPECT_EQ(TextOf("Time"), "01:01:04");
    // The new list replaces the old one while the screen is open. 90000 seconds are 25 hours, of
    // which the label leaves out the full day.
    Receive<DataPacket::CTimeBundle>(1, Rows({bundle(7, 1, 90000)}));
    EXPECT_EQ(TextOf("Time"), "01:00:00") << "what showed is gone, and days do not show";
    // An empty list leaves nothing to show, and the screen closes.
    Receive<DataPacket::CTimeBundle>(1, {});
    Step();
    EXPECT_FALSE(UI().CheckIsShowing(UIType::LimitedTimeBundleUI));
}

// ---- packs that follow each other

TEST_F(OffersUITest, OfTheChainOnlyTheNextPackCanBeHad) {
    // The rows go in out of order, so the chain has to follow the pack's number and not the order
    // of insertion. Pack 2 is free, and pack 3 ends the chain.
    for (const int number : {3, 1, 2}) {
        chain_pack pack;
        pack.num = number;
        pack.last_pack = number == 3;
        pack.price = number == 2 ? 0 : 300;
        pack.IT_id_01 = "IT00700";
        pack.IT_num_01 = 2;
        Table<chain_pack>().Alter(pack);
    }
    const auto isOpen = [](const char* pack) {
        return In(pack, "Buy").Get<Control>()->IsInteractable() && !In(pack, "Lock").IsActive() &&
               !In(pack, "Sold").IsActive();
    };
    // Tells the client which pack is next: those before it count as sold and those after it are
    // locked.
    const auto reach = [this](int pack) {
        DataPacket::CPropByte place;
        place.propId = uint8_t(CPropByteType::ChainPack);
        place.value = uint8_t(pack);
        Receive(place);
    };
    Player().advertisementData->isAdMobOn = false;
    Player().mobi = 299;
    reach(2);
    Open(UIType::ChainGiftUI);
    EXPECT_TRUE(In("Pack1", "Sold").IsActive());
    EXPECT_TRUE(isOpen("Pack2"));
    EXPECT_TRUE(In("Pack3", "Lock").IsActive());
    // The free pack is claimed by the tap itself, with no dialog in between, so the second tap
    // must not send another request.
    Finger().Tap(In("Pack2", "Buy"));
    Finger().Tap(In("Pack2", "Buy"));
    EXPECT_THAT(Sent(), ElementsAre("SChainPack(2)"));

    reach(3);
    Step();
    EXPECT_TRUE(isOpen("Pack3"));
    Finger().Tap(In("Pack3", "Buy"));
    EXPECT_TRUE(Shows(UIType::ConfirmMessage)) << "it costs more than he has";
    UI().Close(UIType::ConfirmMessage);
    // One Mobi decides it: with 299 the price of 300 leads to a message, and with 300 to the
    // dialog for buying.
    Player().mobi = 300;
    Finger().Tap(In("Pack3", "Buy"));
    EXPECT_TRUE(Shows(UIType::ComnUI_BuyItem));

    // Zero is not a place before the first pack; it means that the chain is finished and each pack
    // is sold.
    reach(0);
    for (const char* pack : {"Pack1", "Pack2", "Pack3"}) EXPECT_TRUE(In(pack, "Sold").IsActive()) << pack;
}

// ---- gifts for payments

TEST_F(OffersUITest, AFirstPaymentIsRewardedOnceAndThenTheOfferLeaves) {
    Announce("EVENT011");
    Open(UIType::FirstRechargeUI, FirstRechargeArgs{int(QuestType::U_FIRST_TOPUP_ANY), "EVENT011"});
    // The content fades in, so the test waits until it is fully opaque before it looks and taps.
    EXPECT_TRUE(StepUntil([] { return Scenes::Find("Content")->Get<CanvasGroup>()->Alpha() == 1; }));
    EXPECT_TRUE(In("FirstRechargeUI", "Shop").IsActive());
    // State 1 means that the reward can be claimed, and state 2 below that it has been taken,
    // which closes the screen.
    Receive<DataPacket::CQuest>(2, {76, "QF001", 1, 1});
    Step();
    EXPECT_FALSE(In("FirstRechargeUI", "Shop").IsActive()) << "he has paid";
    Finger().Tap(In("Slot0", "Claim"));
    Finger().Tap(In("Slot0", "Claim"));
    EXPECT_THAT(Sent(), ElementsAre("SQuest(2, [\"QF001\"])"));
    Receive<DataPacket::CQuest>(2, {76, "QF001", 2, 1});
    Step();
    EXPECT_FALSE(UI().CheckIsShowing(UIType::FirstRechargeUI));
}

TEST_F(OffersUITest, TheTotalGoesOnWithTheFirstStageThatIsNotReached) {
    auto row = *Find<activity_group>("EVENT003");
    // Ties the activity to the quests of type 90, the number that the quest packets below begin
    // with.
    row.activity_coefficient = "90";
    Table<activity_group>().Alter(row);
    Announce("EVENT003");
    // They ask for 1, 3 and 5.
    Receive<DataPacket::CQuest>(1, {90, Rows({{"QN005", 0, 4}, {"QN001", 2, 1}, {"QN003", 1, 4}})});
    Open(UIType::ChargeTotalUI, Player().activityData->GetActivityById("EVENT003"));
    // The stages report 4, 1 and 4. The total is not their sum, 9, but the 4 of the stage that is
    // still open.
    EXPECT_EQ(Scenes::Find("NowText")->Get<Label>()->Text(), "NTD 4");
    // Two stages are reached, and 4 lies halfway between 3 and 5, so the bar fills 2.5 of 3 parts.
    EXPECT_FLOAT_EQ(Scenes::Find("Scrollbar")->Get<ScrollBar>()->Size(), 2.5f / 3);
    EXPECT_TRUE(In("QN003", "Claim").IsActive());
    EXPECT_FALSE(In("QN001", "Claim").IsActive());
    Receive<DataPacket::CQuest>(2, {90, "QN005", 1, 7});
    EXPECT_EQ(Scenes::Find("NowText")->Get<Label>()->Text(), "NTD 7");
}

}  // namespace
}  // namespace client
