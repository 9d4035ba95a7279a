/*
 * Works the dialog that opens boxes, and the page that uses a linked item, with simulated taps,
 * and compares the requests that reach the server. Open sets how the box is used, puts boxes in
 * the bag and shows the dialog; Own then plays the server's later news about them. Tests that call
 * Open write the contents under the key "inside" beforehand, because the dialog reads them when it
 * is shown. A request leaves the dialog waiting until the number of boxes falls or a refusal
 * arrives.
 */
#include "data/tables/rows/draw_rates.h"
#include "data/tables/rows/drop_group_data.h"
#include "data/tables/rows/item_data.h"
#include "data/tables/rows/reward_data.h"
#include "data/tables/table.h"
#include "engine/ui/label.h"
#include "meta/inventory/packet_data.h"
#include "meta/inventory/screens/link_info_use_page.h"
#include "router/ui_arguments.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr auto box = "IT00910", coins = "IT00002", berries = "IT00700";

/// The dialog that opens boxes, and what it sends.
class SelectableItemTest : public PlayerStateTest {
 protected:
    // Changes a copy of the real row, so that the box keeps its other columns. Own has to run
    // before Show, since the dialog's arguments look the box up in the bag.
    void Open(ItemUseType kind, int owned, std::map<std::string, int> missing = {}) {
        auto row = *Find<item_data>(box);
        row.IT_USE_TYPE = int(kind);
        row.IT_ATTR01 = "inside";
        Table<item_data>().Alter(row);
        Own(owned);
        UI().Show(UIType::SelectableItemUI,
                  SelectableItemUIArgs{Player().packetData->GetAllItemByGid(box), std::move(missing)})
            .Forget();
        ASSERT_TRUE(Shows(UIType::SelectableItemUI));
        Step();
    }
    // The amount is the new total and not an addition: Own(7) after Own(3) leaves seven boxes.
    void Own(int amount) {
        DataPacket::CItemUpdate packet;
        packet.guid = box;
        packet.amount = amount;
        Receive(packet);
    }
    static SceneObject& Below(const char* name) {
        return *UI().GetUI(UIType::SelectableItemUI)->Object().FindDeep(name);
    }
    // Inactive children are left out, so the index that More takes counts the things on view.
    static std::vector<SceneObject*> Things() {
        std::vector<SceneObject*> things;
        for (auto* child : Below("Content").Children())
            if (child->IsActive()) things.push_back(child);
        return things;
    }
    static void More(size_t thing) { Finger().Tap(*Things().at(thing)->FindDeep("Add")); }
    static std::string Chosen() { return Below("Quantity").Get<Label>()->Text(); }
    static bool CanPress(const SceneObject& button) { return button.Get<Control>()->IsInteractable(); }
    static bool IsOpen() { return UI().CheckIsShowing(UIType::SelectableItemUI); }
    // Steps once before taking the requests, so that what the last taps caused is among them.
    // Taking also empties the list, and the next call sees newer requests alone.
    std::vector<std::string> Sent() {
        Step();
        return server.TakeRequests();
    }
};

TEST_F(SelectableItemTest, ThePlayerTakesOneThingOutOfEachBoxAndOpensThemOnce) {
    Table<reward_data>().Alter(
        {.reward_id = "inside", .item_id_1 = coins, .item_id_2 = berries, .item_amount_1 = 100, .item_amount_2 = 2});
    Open(ItemUseType::Selection, 3);
    EXPECT_FALSE(CanPress(Below("Confirm"))) << "nothing is chosen";
    More(0);
    // Berries stand first on the screen although the reward names coins first. One tap goes to
    // berries and four to coins, of which two count, because 1 + 2 already fills the three boxes.
    for (int i = 0; i < 4; ++i) More(1);
    EXPECT_EQ(Chosen(), "3/3");
    EXPECT_FALSE(CanPress(*Things()[0]->FindDeep("Add")));

    Finger().Tap("Confirm");
    Finger().Tap("Confirm");
    EXPECT_THAT(Sent(), ElementsAre(R"(SUse(IT00910, 3, ["IT00700",1,"IT00002",2]))"));
    EXPECT_FALSE(CanPress(Below("Confirm")));
    // A rise from 3 to 7 is no answer to the request, so the dialog waits on. The fall from 7 to 4
    // is what opening three boxes looks like.
    Own(7);
    EXPECT_TRUE(IsOpen()) << "he was given some more";
    Own(4);
    EXPECT_FALSE(IsOpen());
}

TEST_F(SelectableItemTest, WhoeverIsRefusedMayTryAgain) {
    Table<reward_data>().Alter({.reward_id = "inside", .item_id_1 = coins, .item_amount_1 = 100});
    // A gift set has nothing to choose: the number starts at 1, does not go below it, and the
    // request carries an empty list.
    Open(ItemUseType::GiftSet, 5);
    EXPECT_EQ(Chosen(), "1/5");
    Finger().Tap("Sub");
    EXPECT_EQ(Chosen(), "1/5");
    Finger().Tap("Max");
    Finger().Tap("Confirm");
    EXPECT_THAT(Sent(), ElementsAre("SUse(IT00910, 5, [])"));
    // A popup message is how the server's refusal arrives. The dialog has to let go of the button
    // after it, though not necessarily in the same step.
    DataPacket::CMsgUI refusal;
    refusal.uiType = uint8_t(ProtocolFunc::CMsgUIType::MSG_UI_POPUP);
    Receive(refusal);
    EXPECT_TRUE(StepUntil([] { return CanPress(Below("Confirm")); }));
    EXPECT_TRUE(IsOpen());
}

TEST_F(SelectableItemTest, NobodyUsesMoreThanHeHasLeft) {
    Own(5);
    UI().Show(UIType::LinkInfoUsePage, LinkInfoUsePageData{.item = Player().packetData->GetAllItemByGid(box)}).Forget();
    ASSERT_TRUE(Shows(UIType::LinkInfoUsePage));
    Step();
    // The first Max picks 5. After the amount drops to 2, the second Max and the request must
    // follow the new total.
    Finger().Tap("Max");
    Own(2);
    Finger().Tap("Max");
    Finger().Tap("Use");
    EXPECT_THAT(Sent(), ElementsAre("SUse(IT00910, 2, [])"));
}

TEST_F(SelectableItemTest, WhatIsMissingIsChosenAsFarAsTheBoxesGo) {
    Table<reward_data>().Alter(
        {.reward_id = "inside", .item_id_1 = coins, .item_id_2 = berries, .item_amount_1 = 1, .item_amount_2 = 2});
    // A box holds 1 coin or 2 berries. Four coins take 4 boxes, and IT00701 is passed over as it
    // is not inside. With 4 coins and 3 berries, 4 + 2 boxes would be needed, so berries get the
    // one that is left of 5. In the last case 3 berries round up to 2 boxes, which makes 2 + 2 = 4
    // of the 9.
    const struct {
        int owned;
        std::map<std::string, int> missing;
        const char* request;
    } cases[] = {{5, {{coins, 4}, {"IT00701", 9}}, R"(SUse(IT00910, 4, ["IT00002",4]))"},
                 {5, {{coins, 4}, {berries, 3}}, R"(SUse(IT00910, 5, ["IT00700",1,"IT00002",4]))"},
                 {9, {{coins, 2}, {berries, 3}}, R"(SUse(IT00910, 4, ["IT00700",2,"IT00002",2]))"}};
    for (const auto& [owned, missing, request] : cases) {
        Open(ItemUseType::Selection, owned, missing);
        Finger().Tap("Confirm");
        EXPECT_THAT(Sent(), ElementsAre(request));
        // The fall to zero answers the request just sent, so the next case starts with a fresh
        // dialog and its own number of boxes.
        Own(0);
    }
}

TEST_F(SelectableItemTest, ALuckyBagTellsItsChancesAndLeavesOutWhatNobodyCanDraw) {
    // The group runs from 101 to 105. Row 102 names no item, 103 is not written, and 104 has a
    // chance that is no number, so 101 and 105 remain.
    Table<drop_group_data>().Alter({"inside", 101, 105});
    Table<draw_rates>().Alter({101, coins, "12.5", 100});
    Table<draw_rates>().Alter({102, "", "20", 1});
    Table<draw_rates>().Alter({104, berries, "often", 1});
    Table<draw_rates>().Alter({105, berries, "20", 3});
    Open(ItemUseType::LuckyBag, 2);
    std::vector<std::string> chances;
    for (const auto* thing : Things()) chances.push_back(thing->FindDeep("Percentage")->Get<Label>()->Text());
    EXPECT_THAT(chances, ElementsAre("12.5%", "20%"));
    EXPECT_EQ(Chosen(), "1/2");
}

}  // namespace
}  // namespace client
