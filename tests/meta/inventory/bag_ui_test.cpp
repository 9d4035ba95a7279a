/*
 * Checks the bag's page, the purchase of more room and the use of tickets. Items are made by
 * altering the item table, and amounts arrive as packets, as they would from the server. The tests
 * turn on what happens between a request and its answer: repeated taps must not send it twice, and
 * an answer must touch only what it belongs to. Items have to be made before they are owned, and
 * owned before the page can show them.
 */
#include "meta/inventory/screens/bag_ui.h"
#include "core/string_tool.h"
#include "data/tables/rows/item_data.h"
#include "data/tables/table.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "meta/inventory/packet_data.h"
#include "meta/inventory/screens/bag_capacity.h"
#include "meta/inventory/screens/comn_ui_use_item.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class BagUITest : public PlayerStateTest {
 protected:
    /// An item of the bag with that use.
    static void Make(const char* id, ItemUseType use, const char* value = "0", const char* second = "0") {
        // Starts from an existing row, so the columns not set here keep usable values. The id
        // serves as name too, which lets tests compare the label with Text(id).
        auto row = *Find<item_data>("IT00910");
        row.IT_ID = row.IT_NAME = id;
        row.IT_USE_TYPE = int(use);
        row.IT_ATTR01 = value;
        row.IT_ATTR02 = second;
        Table<item_data>().Alter(row);
    }
    void Own(const char* id, int amount) {
        DataPacket::CItemUpdate packet;
        packet.guid = id;
        packet.amount = amount;
        Receive(packet);
    }
    static void Open() {
        UI().Show(UIType::BagUI).Forget();
        ASSERT_TRUE(Shows(UIType::BagUI));
        Rest();
    }
    static void Rest() { Pass(0.6); }
    static SceneObject& Below(const char* name) { return *UI().GetUI(UIType::BagUI)->Object().FindDeep(name); }
    // Empty when nothing is chosen, which is how the tests see that a choice has been dropped.
    static std::string Told() { return Below("ItemInfoPage").FindDeep("Name")->Get<Label>()->Text(); }
    static void Tap(const char* name) {
        Finger().Tap(Below(name));
        Rest();
    }
    static bool CanUse() { return Below("ItemInfoPage").FindDeep("Use")->IsActive(); }
};

TEST_F(BagUITest, WhatIsChosenStaysChosenUntilItIsUsedUp) {
    Make("charm", ItemUseType::Buff);
    Make("egg", ItemUseType::PetEgg);
    Own("charm", 3);
    Own("egg", 1);
    Open();
    EXPECT_FALSE(CanUse()) << "nothing is chosen";
    Tap("egg");
    EXPECT_EQ(Told(), Text("egg"));
    EXPECT_FALSE(CanUse());
    // Tapped without a rest, so the next tap follows while the page is still busy with this one.
    // The last tap must win.
    Finger().Tap(Below("egg"));
    Tap("charm");
    EXPECT_EQ(Told(), Text("charm"));
    EXPECT_TRUE(CanUse());
    // An update that leaves some of the item must not drop the choice; the one to 0 below must.
    Own("charm", 2);
    Rest();
    EXPECT_EQ(Told(), Text("charm"));
    Own("charm", 0);
    Rest();
    EXPECT_EQ(Told(), "");
    EXPECT_FALSE(CanUse());
}

TEST_F(BagUITest, AnAmountThatChangesShowsWhereThePlayerHasScrolledTo) {
    // Makes 89 items, charm10 to charm98, far more than fit on the page, so that the last one is
    // seen only after scrolling.
    for (int i = 10; i < 99; ++i) {
        const auto id = "charm" + std::to_string(i);
        Make(id.c_str(), ItemUseType::Buff);
        Own(id.c_str(), 3);
    }
    Open();
    auto& list = *Below("charm10").GetAbove<ScrollArea>();
    // Position 0 is the end of the list, where charm98 stands. Afterwards one amount changes and
    // another item vanishes; the label must follow, while the list may not jump back to its
    // beginning.
    list.SetPosition({0, 0});
    Rest();
    const auto shown = [] { return Below("charm98").GetBelow<ItemIcon>(Among::All)->amountText->Text(); };
    ASSERT_EQ(shown(), "3");
    Own("charm98", 4);
    Own("charm10", 0);
    Rest();
    EXPECT_EQ(shown(), "4");
    EXPECT_LT(list.Position().y, 0.1f);
}

TEST_F(BagUITest, AnItemIsUsedOnceAndAnotherOneIsNotClosedByItsAnswer) {
    Make("charm", ItemUseType::Buff, "none", "2");
    Make("room", ItemUseType::NonSelection);
    Own("charm", 5);
    Own("room", 1);
    Open();
    Tap("charm");
    Finger().Tap(*Below("ItemInfoPage").FindDeep("Use"));
    auto& page = Below("InfoUsePage");
    Finger().Tap(*page.FindDeep("Add"));
    // "Add" raises the amount from 1 to 2, and each charm counts for the 2 given in its second
    // value: 2 * 2 = 4.
    EXPECT_EQ(page.FindDeep("Gain")->GetBelow<Label>()->Text(), Text("item_buff_time", 4));
    server.TakeRequests();
    auto& use = *page.FindDeep("Buttons")->FindDeep("Use");
    // Two taps before the server can answer: one request for both.
    Finger().Tap(use);
    Finger().Tap(use);
    Step();
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SUse(charm, 2, [])"));

    Finger().Tap(*page.FindDeep("Cancel"));
    Tap("room");
    Finger().Tap(*Below("ItemInfoPage").FindDeep("Use"));
    Finger().Tap(use);
    Step();
    EXPECT_THAT(server.TakeRequests(), IsEmpty()) << "the server has not said yet what became of the other one";
    // This is the answer to the first use, 5 - 2 = 3. The same page now shows the other item, so
    // it has to stay open until that one is used up.
    Own("charm", 3);
    EXPECT_TRUE(page.IsActive());
    Own("room", 0);
    EXPECT_FALSE(page.IsActive());
}

TEST_F(BagUITest, MoreRoomIsPaidForOnce) {
    Player().mobi = 1000;
    Player().bagData->itemCapacity = 10;
    const auto wantMore = [] {
        CheckAddCapcity(BagData::Storage::Item);
        Rest();
        return UI().CheckIsShowing(UIType::ConfirmSpend);
    };
    const auto grow = [this](int room) {
        // Plays the server's answer, which brings the new capacity rather than a word about the
        // request.
        DataPacket::CPropShort packet;
        packet.propId = int(CPropShortType::ItemCapacity);
        packet.value = short(room);
        Receive(packet);
        Rest();
    };
    ASSERT_TRUE(wantMore());
    Finger().Tap("Confirm");
    Rest();
    EXPECT_FALSE(wantMore()) << "the server is still asked";
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SSet(5, [2])"));
    grow(20);
    ASSERT_TRUE(wantMore());
    // The room grows while the second question is still open. Confirming it then must not pay for
    // a growth that was offered for the old capacity.
    grow(30);
    Finger().Tap("Confirm");
    Rest();
    EXPECT_THAT(server.TakeRequests(), IsEmpty()) << "an earlier wish has come true meanwhile";
}

TEST_F(BagUITest, NobodySpendsMoreTicketsThanTheTimeThatIsLeft) {
    const struct {
        int owned, left, most;
    } cases[] = {{3, 1500, 3}, {3, 1100, 2}, {5, 600, 1}, {5, 601, 2}, {5, 0, 0}, {0, 600, 0}};
    for (const auto& [owned, left, most] : cases) {
        int used = 0;
        UI().Show(UIType::ComnUI_UseItem,
                  ComnUI_UseItemData{.itemGuid = "IT00910",
                                     .totalCount = owned,
                                     .nowTimer = left,
                                     .cdTimer = 600,
                                     .Action = [&](std::optional<int> count) { used += *count; }})
            .Forget();
        ASSERT_TRUE(Shows(UIType::ComnUI_UseItem));
        Step();
        Finger().Tap("Max");
        Finger().Tap("UseTickets");
        EXPECT_EQ(used, most) << owned << " for " << left << " seconds";
        UI().Close(UIType::ComnUI_UseItem);
    }
}

}  // namespace
}  // namespace client
