/*
 * Plays through the backpack's page of pets: parting with them, looking at one, and choosing one
 * for comparison. The fixture gives the player three pets and plays the server's part by handing
 * packets to the client, while the requests that the client sends are collected and compared. Taps
 * go through the real page, with time passing after them so that it can settle.
 */
#include "data/tables/rows/args.h"
#include "engine/ui/label.h"
#include "game/feeding/comparison_pets.h"
#include "game/pets/treasure.h"
#include "router/ui_arguments.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class BackpackUITest : public PlayerStateTest {
 protected:
    BackpackUITest() {
        // Parting is tied to step 10010 of the story, which must be in the table before the page
        // opens: with PL10009 reached it stays shut, with PL10011 it opens.
        args gate;
        gate.args_id = "releasebtn_plot";
        gate.args_value = 10010;
        Table<args>().Alter(gate);
        // "a" and "c" are of one kind and "b" of another, which the comparison relies on. The last
        // numbers fall from 300 to 100, in the order in which the list is expected to show the
        // pets.
        AddPet("a", "PT00001", 300);
        AddPet("b", "PT00002", 200);
        AddPet("c", "PT00001", 100);
    }
    void ReachStep(const char* id) {
        DataPacket::CStoryline packet;
        packet.type = 1;
        packet.plotId = id;
        packet.neededQty = 1;
        Receive(packet);
    }
    void Open(const Arg& shown = {}) {
        UI().Show(UIType::BackpackUI, shown).Forget();
        ASSERT_TRUE(Shows(UIType::BackpackUI));
        Step();
        // Throws away what opening the page has asked for, so that later checks see only the
        // requests caused by the test's own taps.
        server.TakeRequests();
    }
    static SceneObject& On(const char* path) { return *UI().GetUI(UIType::BackpackUI)->Object().Find(path); }
    static std::vector<BeastIcon*> Icons() { return On("Content/Pets/List").GetAllBelow<BeastIcon>(); }
    // Reads the icons in the order they stand on the page, so a check of it covers the order as
    // well as who is shown.
    static std::vector<std::string> Listed() {
        std::vector<std::string> guids;
        for (const auto* icon : Icons()) guids.push_back(icon->guid);
        return guids;
    }
    void TapPet(const char* guid) {
        const auto icons = Icons();
        const auto found = std::ranges::find(icons, guid, &BeastIcon::guid);
        ASSERT_NE(found, icons.end()) << guid;
        Finger().Tap((*found)->Object());
        Pass(0.4);
    }
    void Press(const char* path) {
        Finger().Tap(On(path));
        Pass(0.4);
    }
    void Answer(const char* button) {
        ASSERT_TRUE(Shows(UIType::ConfirmMessage));
        Pass(0.4);
        Finger().Tap(*UI().GetUI(UIType::ConfirmMessage)->Object().FindDeep(button));
        Pass(0.4);
    }
    void Mark(const char* guid, int tag) {
        DataPacket::CPetTag packet;
        packet.petGuid = guid;
        packet.tagIdx = uint8_t(tag);
        Receive(packet);
    }
    void TakeAway(const char* guids) {
        DataPacket::CPetDel packet;
        packet.guid = guids;
        Receive(packet);
    }
};

TEST_F(BackpackUITest, PartingWaitsForTheStory) {
    ReachStep("PL10009");
    Open();
    Press("Shelf/Tools/Release");
    EXPECT_FALSE(On("Parting").IsActive());
}

TEST_F(BackpackUITest, WhomThePlayerMarksHePartsWithOnce) {
    ReachStep("PL10011");
    Mark("b", 3);
    Open();
    EXPECT_THAT(Listed(), ElementsAre("a", "b", "c"));
    Press("Shelf/Tools/Release");
    EXPECT_THAT(Listed(), ElementsAre("a", "c")) << "marked ones are not offered";
    // Tapped as "c", then "a", yet the request below names them as "a,c": the order of the list
    // counts, not that of the taps.
    TapPet("c");
    TapPet("a");
    Press("Parting/Confirm");
    Answer("Cancel");
    EXPECT_THAT(server.TakeRequests(), IsEmpty());
    // Two taps without a pause may lead to one question only. After its answer a further tap must
    // stay without effect, as the request is still open.
    for (int tap = 0; tap < 2; ++tap) Finger().Tap(On("Parting/Confirm"));
    Answer("Confirm");
    Press("Parting/Confirm");
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ConfirmMessage)) << "the server is still asked";
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SPetDestroy(a,c)"));

    // An unanswered request does not block the button for good; after 20 it can be used again.
    // Once the pets are gone nobody is left to offer, since "b" is marked, and the button goes
    // dead.
    Pass(20);
    EXPECT_TRUE(On("Parting/Confirm").Get<Control>()->IsInteractable()) << "nobody has answered";
    TakeAway("a,c");
    Pass(0.4);
    EXPECT_THAT(Listed(), IsEmpty());
    EXPECT_FALSE(On("Parting/Confirm").Get<Control>()->IsInteractable());
    UI().Back();
    Pass(0.4);
    EXPECT_THAT(Listed(), ElementsAre("b"));
    EXPECT_TRUE(UI().CheckIsShowing(UIType::BackpackUI)) << "the first way back leads to all pets";
}

TEST_F(BackpackUITest, WhoIsMarkedAsAFavouriteWhileThePlayerIsAskedStays) {
    ReachStep("PL10011");
    Open();
    Press("Shelf/Tools/Release");
    const auto* areAllChosen = On("Parting/All").Get<Toggle>();
    Press("Parting/All");
    // Taking one pet out clears the mark for all, and putting it back sets it again, so the toggle
    // follows the choice in both directions.
    TapPet("b");
    EXPECT_FALSE(areAllChosen->IsOn());
    TapPet("b");
    EXPECT_TRUE(areAllChosen->IsOn());
    Press("Parting/Confirm");
    // Both changes arrive while the question is open. Of the three chosen, "a" is now a favourite
    // and "b" is gone, so the request is made up at the answer and names "c" alone.
    Mark("a", 1);
    TakeAway("b");
    Answer("Confirm");
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SPetDestroy(c)"));
}

TEST_F(BackpackUITest, ForgetsWhoIsGone) {
    Open();
    TapPet("b");
    EXPECT_TRUE(On("Content/Pets/Page").IsActive());
    TakeAway("b");
    Pass(0.4);
    EXPECT_FALSE(On("Content/Pets/Page").IsActive());
    // Three pets less the one taken away. The page about it has to close too, as it would
    // otherwise show a pet the player no longer has.
    EXPECT_EQ(On("Rooms/PetRoom/Count/Now").Get<Label>()->Text(), "2");
    Press("Kinds/Treasures");
    EXPECT_TRUE(On("Content/Empty").IsActive());
}

TEST_F(BackpackUITest, OffersOthersOfAKindForComparison) {
    AddPet("d", "PT00001", 50);
    std::vector<std::string> chosen;
    // Of four pets, "d" is left out as the one to compare with and "b" as another kind. "a" is
    // listed but is the current choice, so changing becomes possible only with "c".
    Open(BackpackPetComparisonSelectionArgs{
        .PetId = "PT00001",
        .ExcludedPetGuid = "d",
        .CurrentComparisonGuid = "a",
        .OnSelected = [&](const std::shared_ptr<Pet>& pet) { chosen.push_back(pet->guid); }});
    EXPECT_THAT(Listed(), ElementsAre("a", "c"));
    const auto* change = On("Change").Get<Control>();
    EXPECT_FALSE(change->IsInteractable()) << "that is who is compared now";
    TapPet("c");
    EXPECT_TRUE(change->IsInteractable());
    Press("Change");
    EXPECT_THAT(chosen, ElementsAre("c"));
    EXPECT_TRUE(StepUntil([] { return !UI().CheckIsShowing(UIType::BackpackUI); }));

    // Opened without arguments, the page must show all pets and the usual kinds again, with
    // nothing left over from the selection.
    Open();
    EXPECT_THAT(Listed(), ElementsAre("a", "b", "c", "d"));
    EXPECT_TRUE(On("Kinds").IsActive());
    EXPECT_FALSE(On("Change").IsActive());
}

}  // namespace
}  // namespace client
