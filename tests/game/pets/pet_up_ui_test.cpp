/*
 * Opens the whole awakening screen for a player who owns several kinds and checks the order of the
 * list, the pins, and which kind is shown. Own feeds packets in, Open waits until the screen has
 * faded in, and the helpers read ids and texts back from the live screen. Loading and fading take
 * frames, so a test must Settle before it reads what a tap or press has changed.
 */
#include "data/tables/rows/item_data.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "game/pets/pet_spirit.h"
#include "game/pets/widgets/pet_grid.h"
#include "meta/inventory/item.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PetUpUITest : public PlayerStateTest {
 protected:
    PetUpUITest() {
        PlayerSetting::Login::guid = "player-1";
        for (int kind = 1; kind <= 6; ++kind) {
            // Gives the six kinds an egg, built on the first row of the table so that the columns
            // not set here hold real values. A kind with a second egg cannot be shown, which a
            // test below makes use of.
            item_data egg = *Rows<item_data>().front();
            egg.IT_ID = Format("IT6000{0}", kind);
            egg.IT_CATEGORY = ItemCategory::PetEgg;
            egg.IT_ATTR01 = KindId(kind);
            Table<item_data>().Alter(egg);
        }
    }
    static std::string KindId(int kind) { return Format("PT0000{0}", kind); }

    void Own(int kind, int star, int birthday = 0) {
        DataPacket::CSoulBeastAdd packet;
        packet.beastId = KindId(kind);
        packet.level = decltype(packet.level)(star);
        packet.intimacyLv = 1;
        packet.birthday = birthday;
        Receive(packet);
    }
    void Open() {
        UI().Show(UIType::PetUpUI).Forget();
        ASSERT_TRUE(Shows(UIType::PetUpUI));
        Settle();
    }
    void Close() {
        UI().Close(UIType::PetUpUI);
        Step();
    }
    static SceneObject& Screen() { return UI().GetUI(UIType::PetUpUI)->Object(); }
    /// Until the chosen kind and the list have faded in.
    static void Settle() {
        EXPECT_TRUE(StepUntil([] {
            return Screen().FindDeep<CanvasGroup>("Pages")->IsInteractable() &&
                   Screen().FindDeep<CanvasGroup>("beastScroll")->Alpha() >= 1;
        }));
    }

    static std::vector<std::string> Listed() {
        std::vector<std::string> ids;
        for (const auto& kind : Screen().GetBelow<PetGrid>()->Entries()) ids.push_back(kind->data.Id());
        return ids;
    }
    static std::vector<std::string> Pinned() {
        std::vector<std::string> ids;
        for (auto* icon : Screen().FindDeep("pinItemGroup")->GetAllBelow<BeastIcon>()) ids.push_back(icon->id);
        return ids;
    }
    static std::string Read(const char* label) { return Screen().FindDeep<Label>(label)->Text(); }
    static void Press(const char* button) { Screen().FindDeep<Button>(button)->clicked(); }
};

TEST_F(PetUpUITest, WhatCanAwakenComesFirstAndTheRestAsThePlayerLikes) {
    Own(1, 2, 30);
    Own(2, 5, 10);
    Own(3, 5, 20);
    Own(4, 0, 40);  // its first star costs coins alone
    // Enough for the first star of kind 4, which therefore leads the list however the rest is
    // sorted.
    Player().coin = 500;
    Open();
    // By stars from the top, 5, 5, 2, and among equals the later birthday first: 20 before 10.
    EXPECT_THAT(Listed(), ElementsAre("PT00004", "PT00003", "PT00002", "PT00001"));
    Press("orderButton");
    Settle();
    // Turned round, but only below kind 4: stars 2, 5, 5, and birthday 10 before 20.
    EXPECT_THAT(Listed(), ElementsAre("PT00004", "PT00001", "PT00002", "PT00003"));
    Screen().FindDeep<Dropdown>("orderDropdown")->SetValue(1);
    Settle();
    // By birthday now, still upwards: 10, 20, 30.
    EXPECT_THAT(Listed(), ElementsAre("PT00004", "PT00002", "PT00003", "PT00001"));
}

TEST_F(PetUpUITest, PinsStandAboveTheListAndOutliveTheScreen) {
    for (int kind : {1, 2, 3}) Own(kind, kind);
    Open();
    EXPECT_EQ(Read("roleStarNowText"), "3/15");
    Press("pinButton");
    Settle();
    EXPECT_THAT(Pinned(), ElementsAre("PT00003"));
    // A pinned kind leaves the list; it does not stand in both places.
    EXPECT_THAT(Listed(), ElementsAre("PT00002", "PT00001"));
    Close();

    // With nine stars this would come before the pinned kind if stars alone decided.
    Own(4, 9);
    Open();
    EXPECT_THAT(Pinned(), ElementsAre("PT00003"));
    EXPECT_EQ(Read("roleStarNowText"), "3/15") << "what he pinned is chosen first";
    Press("pinButton");
    Settle();
    EXPECT_THAT(Pinned(), IsEmpty());
    Close();
}

TEST_F(PetUpUITest, ShowsTheKindThatWasTappedLastAndNothingOfOneThatFails) {
    for (int kind : {1, 2, 3}) Own(kind, kind);
    Open();
    auto& grid = *Screen().GetBelow<PetGrid>();
    // The list runs by stars, 3, 2, 1, so these are kinds 2 and 1. No frame passes between the two
    // taps, and the first must not overwrite the second: 1/15 is expected.
    grid.tapped(grid.Entries()[1]);
    grid.tapped(grid.Entries()[2]);
    auto* pages = Screen().FindDeep<CanvasGroup>("Pages");
    EXPECT_FALSE(pages->IsInteractable()) << "nobody pays for a kind that he does not see";
    Settle();
    EXPECT_EQ(Read("roleStarNowText"), "1/15");
    EXPECT_TRUE(pages->IsInteractable());

    Table<item_data>().Alter([] {
        item_data second = *Find<item_data>("IT60002");
        second.IT_ID = "IT60099";
        return second;
    }());
    grid.tapped(grid.Entries()[1]);  // which has two eggs now
    Settle();
    // The pages fade in even though the kind failed, but without its star button.
    EXPECT_EQ(pages->Alpha(), 1);
    EXPECT_FALSE(Screen().FindDeep("roleStarInfoButton")->IsActive());
}

TEST_F(PetUpUITest, AFirstKindThatComesWhileItIsOpenIsChosen) {
    Open();
    EXPECT_TRUE(Screen().FindDeep("emptyInfo")->IsActive());
    Own(2, 4);
    Settle();
    EXPECT_FALSE(Screen().FindDeep("emptyInfo")->IsActive());
    EXPECT_EQ(Read("roleStarNowText"), "4/15");
}

}  // namespace
}  // namespace client
