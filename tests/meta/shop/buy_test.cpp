/*
 * Tests the dialog that asks how many to buy, the limits on that number, and purchases made by
 * watching a film. A test opens the dialog with the goods, taps, and compares the requests that
 * went out; it then sends the packet for a sale, a refusal or a changed offer. After a request the
 * button is blocked until a refusal comes or the wait runs out. A matching sale closes the dialog
 * even after that wait, and so does a change to the goods on view.
 */
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "meta/shop/buy_item_data.h"
#include "meta/shop/screens/purchase.h"
#include "tests/support/films.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr auto coin = "IT00002";

/// The dialog that asks how many, and what it sends.
class BuyTest : public PlayerStateTest {
 protected:
    void Open(const BuyItemData& goods) {
        UI().Show(UIType::ComnUI_BuyItem, goods).Forget();
        ASSERT_TRUE(Shows(UIType::ComnUI_BuyItem));
        Step();
    }
    static bool IsOpen() { return UI().CheckIsShowing(UIType::ComnUI_BuyItem); }
    // Looks inside the dialog, so it has to be showing; once it may have closed, IsOpen is the
    // question to ask.
    static SceneObject* Find(const char* name) { return UI().GetUI(UIType::ComnUI_BuyItem)->Object().FindDeep(name); }
    static std::string Count() { return Find("Count")->GetBelow<Label>()->Text(); }
    static bool CanPress(const char* name) { return Find(name)->Get<Control>()->IsInteractable(); }
    std::vector<std::string> Sent() {
        Step();
        return server.TakeRequests();
    }
    /// What the server says of the goods that it has sold.
    void SellFrom(int store) { Receive<DataPacket::CStore>(2, {store, 5, "IT00700", coin, 10, 10, 1, 0}); }

    // The default goods: number 5 of store 8, at 10 coins each. SellFrom names the same number, so
    // the store alone decides whether a sale concerns this dialog.
    const BuyItemData potion{
        .moneyGid = coin, .name = "Potion", .price = 10, .storeType = 8, .sid = 5, .ItemIds = {"IT00700"}};
};

TEST_F(BuyTest, NobodyBuysMoreThanIsThereOrThanHeCanPay) {
    const struct {
        int stock, price, owned, most;
    } cases[] = {{0, 10, 1234, 99}, {5, 10, 23, 2},  {3, 0, 0, 3},       {0, 10, 5, 0},
                 {-1, 1, 50, 0},    {98, 1, 98, 98}, {200, 1, 1000, 99}, {1, 10, 10, 1}};
    // The number is the least of the stock, what the money pays for, and 99. A stock of 0 sets no
    // limit: 1234 / 10 would be 123, cut to 99. A stock of -1 leaves nothing to buy. Free goods
    // are not limited by money, so 3 in stock at price 0 give 3. With 23 coins at 10 each it is 2
    // of the 5.
    for (const auto& [stock, price, owned, most] : cases) {
        Player().coin = owned;
        const BuyItemData goods{.moneyGid = coin, .price = price, .stockAmount = stock};
        EXPECT_EQ(goods.MostToBuy(), most) << stock << " for " << price << " each";
    }
}

TEST_F(BuyTest, WhatIsPressedTwiceIsBoughtOnce) {
    Player().coin = 25;
    Open(potion);
    EXPECT_EQ(Count(), "1");
    // 25 coins pay for two potions at 10 each.
    Finger().Tap("Max");
    EXPECT_EQ(Count(), "2");
    Finger().Tap("Confirm");
    Finger().Tap("Confirm");
    // The request carries store, number, price and amount. The second tap adds none, because the
    // button is blocked from the first one on.
    EXPECT_THAT(Sent(), ElementsAre("SStore(2, [8,5,10,2])"));
    EXPECT_FALSE(CanPress("Confirm"));
    // This sale has the same number 5 but comes from another store, so it must not be mistaken for
    // the answer.
    SellFrom(4);
    EXPECT_TRUE(IsOpen()) << "something else was sold";
    SellFrom(8);
    EXPECT_FALSE(IsOpen());
}

TEST_F(BuyTest, WhoeverIsRefusedMayTryAgain) {
    Player().coin = 25;
    Open(potion);
    Finger().Tap("Confirm");
    DataPacket::CMsgUI refusal;
    refusal.uiType = uint8_t(ProtocolFunc::CMsgUIType::MSG_UI_POPUP);
    Receive(refusal);
    ASSERT_TRUE(StepUntil([] { return CanPress("Confirm"); }));
    // Empties the list of requests, so that the second attempt is compared alone.
    Sent();
    Finger().Tap("Confirm");
    EXPECT_THAT(Sent(), ElementsAre("SStore(2, [8,5,10,1])"));
}

TEST_F(BuyTest, ALateAnswerStillCloses) {
    Player().coin = 25;
    Open(potion);
    Finger().Tap("Confirm");
    EXPECT_FALSE(CanPress("Confirm"));
    // Nothing has answered for 16 seconds and the button is released. The dialog must still know
    // its purchase, as the sale that follows closes it.
    Step(16);
    Step();
    EXPECT_TRUE(CanPress("Confirm"));
    SellFrom(8);
    EXPECT_FALSE(IsOpen());
}

TEST_F(BuyTest, APackageShowsWhatSoManyOfItHold) {
    Player().mobi = 100;
    Open({.buyType = BuyType::Gift,
          .moneyGid = "IT00001",
          .name = "Picnic",
          .price = 10,
          .sid = 300,
          .ItemIds = {"IT00700", "IT00701"},
          .ItemAmounts = {2, 5}});
    // Two taps raise the number from 1 to 3, so the package's 2 and 5 become 6 and 15.
    Finger().Tap("Add");
    Finger().Tap("Add");
    std::vector<std::string> amounts;
    for (const auto* thing : Find("Things")->Children())
        if (thing->IsActive()) amounts.push_back(thing->FindDeep("Amount")->Get<Label>()->Text());
    EXPECT_THAT(amounts, ElementsAre("6", "15"));
    Finger().Tap("Confirm");
    EXPECT_THAT(Sent(), ElementsAre("SMall(300, 3)"));
    Receive<DataPacket::CMall>(2, {300, 4});
    EXPECT_FALSE(IsOpen());
}

TEST_F(BuyTest, NobodyPaysWhatHeWasNotShown) {
    Player().mobi = 100;
    // Sends package 300 again with the given price and the rest unchanged.
    const auto offer = [this](int price) {
        Receive<DataPacket::CMall>(3, Rows({{300, 1, 1,   "0", "MALL1", "IT00700", 2, "0", 0,   "0", 0,
                                             "0", 0, "0", 0,   price,   1,         0, "0", "0", 0,   "0"}}));
    };
    offer(10);
    Open({.buyType = BuyType::Gift, .moneyGid = "IT00001", .name = "Picnic", .price = 10, .sid = 300});
    // The same offer sent anew must not close the dialog, whereas the change of price from 10 to
    // 20 does.
    offer(10);
    EXPECT_TRUE(IsOpen());
    offer(20);
    EXPECT_FALSE(IsOpen());

    // Lists store 8 anew, with the given item as number 5 at the same price. A dialog that
    // compared numbers and prices alone would miss that the item is another one.
    const auto renew = [this](const char* item) {
        Receive<DataPacket::CStore>(5, {8});
        Receive<DataPacket::CStore>(1, Rows({{8, 5, item, coin, 10, 10, 0, 0}}));
    };
    renew("IT00700");
    Open(potion);
    renew("IT00700");
    EXPECT_TRUE(IsOpen());
    renew("IT00701");
    EXPECT_FALSE(IsOpen()) << "another thing has its number now";
}

TEST_F(BuyTest, WhoHasSeenAFilmGetsHisGiftEvenIfItsPageIsGone) {
    FilmsInstalled films;
    auto& page = SceneObject::Make("page").Add<CanvasGroup>();
    // Kept in an optional so that the test can end the purchase while the film is still running.
    std::optional<Purchase> purchase(&page);
    purchase->BuyForFilm({.buyType = BuyType::ChainPack, .moneyGid = "IT00001", .name = "Gift", .sid = 2});
    // The callbacks are set some steps after the request for a film, so each one is awaited before
    // it is called; calling an empty std::function would throw.
    ASSERT_TRUE(StepUntil([&] { return bool(films->loaded); }));
    films->loaded("");
    ASSERT_TRUE(StepUntil([&] { return bool(films->events.onRewarded); }));
    // Page and purchase both go before the reward is reported. The callback must therefore hold
    // what it needs by itself, and not reach back into either of them.
    page.Object().Destroy();
    Sent();
    purchase.reset();
    films->events.onRewarded();
    EXPECT_THAT(Sent(), ElementsAre("SChainPack(2)"));
}

TEST_F(BuyTest, ALinkOfTheChainHasAButtonOfItsOwn) {
    Player().mobi = 100;
    Open({.buyType = BuyType::ChainPack,
          .moneyGid = "IT00001",
          .name = "Second gift",
          .price = 30,
          .stockAmount = 1,
          .storeType = 8,
          .sid = 2,
          .ItemIds = {"IT00700"},
          .ItemAmounts = {3}});
    // A pack of the chain is bought singly, so there is no number to choose, and the button with
    // the price takes the place of the usual one.
    EXPECT_FALSE(Find("Confirm")->IsActive());
    EXPECT_FALSE(Find("Stepper")->IsActive());
    Finger().Tap("Cost");
    EXPECT_THAT(Sent(), ElementsAre("SChainPack(2)"));
    // No sale is reported for a pack of the chain. The dialog closes when the next pack becomes
    // number 3, past the 2 that was bought.
    DataPacket::CPropByte next;
    next.propId = int(CPropByteType::ChainPack);
    next.value = 3;
    Receive(next);
    EXPECT_FALSE(IsOpen());
}

}  // namespace
}  // namespace client
