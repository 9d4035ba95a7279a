/*
 * Plays the server and the player against the store screen, which opens with a list of store
 * numbers and gives each a tab. `CStore` packets set its state: 1 brings goods, 2 changes one, 4
 * says how many renewals by film remain, and 5 precedes new goods. Taps then lead to requests or
 * to other windows. `TakeRequests` empties what it returns, so tests also call it to discard
 * earlier traffic.
 */
#include "app/advertisement_data.h"
#include "collection/fashion_base.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "meta/inventory/owned_amounts.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;
using testing::IsEmpty;

class StoreUITest : public PlayerStateTest {
 protected:
    static array Good(int store, int number, const char* id, int price = 10, int left = 0) {
        // The fixed 100 is the full price, so a price of 80 reads as 20% off. A `left` of -1 means
        // sold out, while 0 leaves the good on sale.
        return {store, number, id, "IT00002", 100, price, left, 0};
    }
    void Open(std::vector<int> stores) {
        UI().Show(UIType::StoreUI, std::move(stores)).Forget();
        ASSERT_TRUE(Shows(UIType::StoreUI));
        Step();
    }
    static SceneObject* Below(const char* name) { return UI().GetUI(UIType::StoreUI)->Object().FindDeep(name); }
    static std::vector<std::string> Offered() {
        std::vector<std::string> names;
        for (const auto* child : Below("Viewport")->Child(0).Children())
            if (child->IsActive()) names.push_back(child->Name());
        return names;
    }
    // Counts from zero among the active tabs; a number beyond them throws.
    void Turn(int tab) {
        std::vector<SceneObject*> tabs;
        for (auto* child : Below("Row")->Children())
            if (child->IsActive()) tabs.push_back(child);
        Finger().Tap(*tabs.at(size_t(tab)));
    }
};

TEST_F(StoreUITest, ATabShowsWhatItsStoreSellsAndNothingElse) {
    Open({8, 5});
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SClick(ui_store, 5)"));
    // One packet may serve two stores. The tab of store 8 takes its two goods in the order of
    // their numbers, 1 before 2, not as sent.
    Receive<DataPacket::CStore>(1, {Good(8, 2, "IT00701"), Good(5, 3, "IT00700"), Good(8, 1, "IT00500")});
    EXPECT_THAT(Offered(), ElementsAre("IT00500", "IT00701"));
    Receive<DataPacket::CStore>(2, Good(5, 3, "IT00700", 10, -1));
    EXPECT_THAT(Offered(), ElementsAre("IT00500", "IT00701")) << "sold in the other store, late";
    Turn(1);
    EXPECT_TRUE(StepUntil([] { return Offered() == std::vector<std::string>{"IT00700"}; }));
    EXPECT_FALSE(Scenes::Find("buyBtn")->Get<Control>()->IsInteractable());
    // Back before the other goods are there.
    Turn(0);
    Turn(1);
    // Gives both quick switches time to finish, so that a late end of the first would show up as
    // the goods of store 8.
    Pass(0.6);
    EXPECT_THAT(Offered(), ElementsAre("IT00700"));
}

TEST_F(StoreUITest, EachStoreBeginsAtItsTop) {
    Open({8, 5});
    array goods;
    // Odd numbers go to store 8 and even ones to store 5, twelve each.
    for (int number = 1; number <= 24; ++number) goods.push_back(Good(number % 2 ? 8 : 5, number, "IT00700"));
    Receive<DataPacket::CStore>(1, goods);
    Step();
    auto& area = *Below("Viewport")->Get<ScrollArea>();
    area.SetPosition({0, 0});
    // Height 1 is the top and 0 the bottom. If the list had not left its top, the check after the
    // turn would prove nothing.
    ASSERT_LT(area.Position().y, 0.5f);
    Turn(1);
    EXPECT_TRUE(StepUntil([&] { return area.Position().y > 0.99f; }));
}

TEST_F(StoreUITest, WhoCannotPayIsToldAndAsksForNothing) {
    Player().coin = 9;
    Open({1});
    Receive<DataPacket::CStore>(1, Rows({Good(1, 1, "IT00500", 80)}));
    EXPECT_EQ(Scenes::Find("discountTxt")->Get<Label>()->Text(), "20% off");
    server.TakeRequests();
    Finger().Tap("buyBtn");
    Step();
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ComnUI_BuyItem));
    EXPECT_THAT(server.TakeRequests(), IsEmpty());

    const auto price = [] { return Scenes::Find("buyBtn")->GetBelow<Label>()->GetColor(); };
    EXPECT_EQ(price(), Color(1, 0, 0));
    Player().coin = 80;
    // The amount was set directly, so the test sends the signal itself; 80 coins for a price of 80
    // are enough.
    amountsChanged();
    EXPECT_EQ(price(), Color::white);
}

TEST_F(StoreUITest, ClothesAreGoneOnceThePlayerHasThem) {
    Player().character->gender = int(GenderType::Female);
    Open({15});
    Receive<DataPacket::CStore>(1, Rows({Good(15, 1, "AT21001")}));
    const auto* button = Scenes::Find("buyBtn")->Get<Control>();
    EXPECT_TRUE(button->IsInteractable());
    // The renewed good still has 0 in `left`, so the button goes dead through the clothes packet,
    // not through the stock.
    Receive<DataPacket::CStore>(2, Good(15, 1, "AT21001"));
    DataPacket::CFashion clothes;
    clothes.data = array{"AT21001"};
    Receive(clothes);
    EXPECT_TRUE(Player().fashionBase->IsOwned("AT21001"));
    EXPECT_FALSE(button->IsInteractable());
}

TEST_F(StoreUITest, AFilmRenewsTheGoodsAsOftenAsTheServerSays) {
    Player().advertisementData->isAdMobOn = false;  // then he need not see one
    Open({1});
    Receive<DataPacket::CStore>(1, Rows({Good(1, 1, "IT00500")}));
    EXPECT_FALSE(Below("FreeRefresh")->IsActive());
    Receive<DataPacket::CStore>(4, {1, 1});
    server.TakeRequests();
    Finger().Tap("FreeRefresh");
    Pass(0.2);
    // The second number in the list tells the kinds of renewal apart: 2 after a film, 1 when paid.
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SStore(1, [1,2])"));
    Receive<DataPacket::CStore>(4, {1, 0});
    EXPECT_FALSE(Below("FreeRefresh")->IsActive());
}

TEST_F(StoreUITest, NewGoodsArePaidForOnce) {
    Player().mobi = 100;
    Open({1});
    Receive<DataPacket::CStore>(1, Rows({Good(1, 1, "IT00500")}));
    server.TakeRequests();
    Finger().Tap("Refresh");
    ASSERT_TRUE(Shows(UIType::ConfirmMessage));
    Step();
    Finger().Tap("Confirm");
    Pass(0.6);
    // Tapped while the first payment is unanswered, so no second question may open; the button is
    // free again only some time after the answer.
    Finger().Tap("Refresh");
    Pass(0.6);
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ConfirmMessage)) << "the server is still asked";
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SStore(1, [1,1])"));
    Receive<DataPacket::CStore>(5, {1});
    Receive<DataPacket::CStore>(1, Rows({Good(1, 2, "IT00700")}));
    EXPECT_THAT(Offered(), ElementsAre("IT00700"));
    ASSERT_TRUE(StepUntil([] { return Below("Refresh")->Get<Control>()->IsInteractable(); }));

    Finger().Tap("Refresh");
    ASSERT_TRUE(Shows(UIType::ConfirmMessage));
    Step();
    // The goods renew while the question is open. Confirming then must send nothing, or the player
    // would pay to replace goods he just got.
    Receive<DataPacket::CStore>(5, {1});
    Receive<DataPacket::CStore>(1, Rows({Good(1, 1, "IT00500")}));
    Finger().Tap("Confirm");
    Pass(0.6);
    EXPECT_THAT(server.TakeRequests(), IsEmpty()) << "new goods have come by themselves";
}

TEST_F(StoreUITest, AFilmCountsWhileWhatWasPaidForIsUnanswered) {
    Player().advertisementData->isAdMobOn = false;
    Player().mobi = 100;
    Open({1});
    Receive<DataPacket::CStore>(1, Rows({Good(1, 1, "IT00500")}));
    Receive<DataPacket::CStore>(4, {1, 2});
    Finger().Tap("Refresh");
    ASSERT_TRUE(Shows(UIType::ConfirmMessage));
    Step();
    Finger().Tap("Confirm");
    ASSERT_TRUE(StepUntil([] { return Below("FreeRefresh")->Get<Control>()->IsInteractable(); }));
    // Drops the paid request, which is still unanswered, so that what is taken later comes from
    // the film.
    server.TakeRequests();
    Finger().Tap("FreeRefresh");
    Pass(0.2);
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SStore(1, [1,2])"));
}

}  // namespace
}  // namespace client
