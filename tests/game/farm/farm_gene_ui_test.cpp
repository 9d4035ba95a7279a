#include "game/farm/offspring.h"
#include "game/farm/pet_gene.h"
#include "game/pets/pet.h"
#include "net/mud_server_mgr.h"
#include "standin/domains/hatchery.h"
#include "tests/support/standin_test.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;
using testing::IsEmpty;

/// In the first place a pair waits for its egg, the second one is free, and the third one locked.
class FarmGeneUITest : public StandinTest {
 protected:
    // The requests made while the screen opens are cleared last, so the counts in the tests start
    // at zero.
    FarmGeneUITest() : StandinTest(UIType::FarmGeneUI) {
        game.Welcome(account);
        Wait(3);
        UI().Show(UIType::FarmGeneUI).Forget();
        EXPECT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::FarmGeneUI); }));
        Wait();
        requests.clear();
    }

    int Requests() { return requests[DataPacket::SPetGene().Id()]; }
    static const PetGene::PetGeneMateData* PairAt(int place) { return Player().petGene->PairAt(place); }

    /// Those that can be paired, as the player sees them.
    static std::vector<BeastIcon*> Offered() {
        // Icons of the same type may stand elsewhere, so only active ones two levels below "Pets"
        // are kept.
        auto icons = Scenes::FindAll<BeastIcon>();
        std::erase_if(icons, [](BeastIcon* icon) {
            return !icon->Object().IsActive() || icon->Object().Parent()->Parent()->Name() != "Pets";
        });
        return icons;
    }
    void Tap(const std::string& guid) {
        const auto icons = Offered();
        const auto icon = std::ranges::find(icons, guid, &BeastIcon::guid);
        ASSERT_NE(icon, icons.end()) << guid;
        Finger().Tap((*icon)->Object());
        Wait(0.5);
    }
    // The guids come in the order in which the icons are found, not in the order of the taps.
    static std::vector<std::string> Chosen() {
        std::vector<std::string> guids;
        for (const auto* icon : Offered())
            if (icon->select->IsActive()) guids.push_back(icon->guid);
        return guids;
    }
    /// Two who can be paired stand in the second place.
    void ChooseTwo() {
        // Slots are numbered from zero, so Slot1 is the second place.
        Press("Slot1");
        Wait();
        for (const auto& guid : {account.pets[0].guid, account.pets[1].guid}) Tap(guid);
        ASSERT_TRUE(CanPress("Start"));
    }
    /// The button of a way to make it faster.
    static SceneObject& Use(const char* id) { return *Scenes::Find(id)->FindDeep("Use"); }
    void SpendOne(const char* ticket);
    static bool IsFree() { return !UI().IsSceneTransitionRunning(); }
};

TEST_F(FarmGeneUITest, BeginsOnceHoweverQuicklyItIsPressed) {
    ChooseTwo();
    // The answer takes a second, so the three quick taps come before it.
    lateness = 1;
    for (int tap = 0; tap < 3; ++tap) Finger().Tap("Start");
    ASSERT_TRUE(PlayUntil([] { return PairAt(1) && IsFree(); }));
    EXPECT_EQ(Requests(), 1);
    EXPECT_EQ(PairAt(1)->guid01, account.pets[0].guid);
    EXPECT_TRUE(Use("IT00001").IsActive()) << "now it can be made faster";
}

TEST_F(FarmGeneUITest, KeepsThePairWhenNoAnswerComesOrTheServerRefuses) {
    ChooseTwo();
    isDeaf = true;
    Press("Start");
    // This is longer than the client waits for an answer. After it the curtain has to be gone and
    // the pair still chosen.
    Wait(17);
    EXPECT_TRUE(IsFree() && CanPress("Start"));
    isDeaf = false;
    // Only the server's record changes, so the client still thinks the pair is free and asks. With
    // the unanswered request that makes two.
    account.pets[0].status = Pet::Mating;  // the server knows better
    Press("Start");
    ASSERT_TRUE(PlayUntil([this] { return Requests() == 2 && IsFree(); }));
    EXPECT_TRUE(CanPress("Start"));
    EXPECT_EQ(Chosen().size(), 2u);
}

TEST_F(FarmGeneUITest, FinishesAtOnceForOnePrice) {
    // Brings the stock to exactly 150, whatever the account began with. One price of 50 leaves
    // 100, and a second one would leave 50.
    account.Add("IT00001", 150 - account.Has("IT00001"));
    lateness = 1;
    for (int tap = 0; tap < 2; ++tap) Finger().Tap(Use("IT00001"));
    Press("Confirm");
    ASSERT_TRUE(PlayUntil([] { return CanPress("Button") && IsFree(); }));
    EXPECT_EQ(account.Has("IT00001"), 100);
    EXPECT_EQ(Requests(), 1);
}

// The last tap looks for "Use" below the dialog, because the rows of the screen have buttons of
// that name too. ASSERT_TRUE needs a function that returns void, and when it fails it leaves this
// function but not the test.
void FarmGeneUITest::SpendOne(const char* ticket) {
    Finger().Tap(Use(ticket));
    ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::ComnUI_UseItem); }));
    Wait(0.2);
    Finger().Tap(*UI().GetUI(UIType::ComnUI_UseItem)->Object().FindDeep("Use"));
}

TEST_F(FarmGeneUITest, SpendsTicketsOnceAndStaysUsableWhenTheServerIsSilent) {
    const char* ticket = "IT00301";
    account.Add(ticket, 5 - account.Has(ticket));
    // Without an answer only the ticket's own button is blocked, and it comes back after the wait.
    // The silent server took no ticket, and the second try must not take one either.
    isDeaf = true;
    SpendOne(ticket);
    Wait();
    EXPECT_FALSE(Use(ticket).Get<Control>()->IsInteractable());
    EXPECT_TRUE(CanPress("Slot1"));
    Wait(16);
    EXPECT_TRUE(Use(ticket).Get<Control>()->IsInteractable());
    isDeaf = false;
    SpendOne(ticket);
    Wait();
    EXPECT_EQ(account.Has(ticket), 5) << "the first one may still be spent";
}

TEST_F(FarmGeneUITest, OpensAnotherPlaceForOnePrice) {
    const char* key = "IT00018";
    // Five keys at a price of two leave three. The cancelled question costs nothing, nor does the
    // press half a second after Confirm, when the answer is still on its way.
    account.Add(key, 5 - account.Has(key));
    lateness = 1;
    Press("Slot2");
    Press("Cancel");
    Press("Slot2");
    Press("Confirm");
    Wait(0.5);
    Press("Slot2");
    ASSERT_TRUE(PlayUntil([] { return Player().petGene->unlock[2] == PetGene::Open; }));
    EXPECT_EQ(account.Has(key), 3);
    Wait(0.2);
    Press("Slot2");
    Wait(0.2);
    EXPECT_FALSE(Offered().empty()) << "the new place is free";

    Press("Slot3");
    ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::ConfirmSpend); }));
    // The server opens the last place while the question is on the screen, so Confirm no longer
    // has anything to buy.
    account.Send<DataPacket::CPetGene>(3, boost::json::array{1, 1, 1, 1});
    Press("Confirm");
    Wait(2);
    EXPECT_EQ(account.Has(key), 3) << "an earlier wish has opened it";

    // Locks the last place again, so that the question can be asked once more.
    account.Send<DataPacket::CPetGene>(3, boost::json::array{1, 1, 1, 0});
    Press("Slot3");
    ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::ConfirmSpend); }));
    UI().CloseNormalAll();  // whatever has done that, the question goes nowhere now
    Press("Confirm");
    Wait(2);
    EXPECT_EQ(account.Has(key), 3);
}

TEST_F(FarmGeneUITest, BringsTheEggOnceAndOnlyWhereThereIsRoom) {
    auto& boxes = account.Of<standin::Hatchery>().boxes;
    Finger().Tap(Use("IT00001"));
    Press("Confirm");
    ASSERT_TRUE(PlayUntil([] { return CanPress("Button") && IsFree(); }));

    // try_emplace leaves boxes that are in use as they are and fills the others, so all eight are
    // taken. The client learns of it only through TellBox.
    for (int number = 1; number <= 8; ++number) boxes.try_emplace(number, standin::Box{.egg = "IT60001"});
    for (int number = 1; number <= 8; ++number) standin::TellBox(account, number);
    Wait(0.2);
    requests.clear();
    Press("Button");
    Press("Cancel");
    EXPECT_EQ(Requests(), 0) << "there is no room for it";

    // Frees one box on the server and tells the client. The egg can go nowhere else, which is why
    // box 1 is looked at below.
    boxes.erase(1);
    standin::TellBox(account, 1);
    lateness = 1;
    Wait(0.2);
    for (int tap = 0; tap < 2; ++tap) Finger().Tap("Button");
    ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::MateGetEggAnimation) && IsFree(); }));
    EXPECT_EQ(Requests(), 1);
    Finger::Press(Key::Escape);
    ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::FarmUI_EggLevelUp) && IsFree(); }));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::MateGetEggAnimation));
    EXPECT_TRUE(boxes.contains(1));
    EXPECT_FALSE(PairAt(0));
}

TEST_F(FarmGeneUITest, WhoeverIsSentAwayIsNotPaired) {
    ChooseTwo();
    // The choice must follow the loss of a pet at once: one guid is left, and one cannot start.
    account.Send<DataPacket::CPetDel>(account.pets[0].guid);
    Wait();
    EXPECT_THAT(Chosen(), ElementsAre(account.pets[1].guid));
    EXPECT_FALSE(CanPress("Start"));
}

TEST_F(FarmGeneUITest, AThirdPetTakesTheSecondPlaceAndWhoIsTappedAgainLeaves) {
    ChooseTwo();
    const auto& pets = account.pets;
    // From 0 and 1 the choice becomes 0 and 5. When 0 leaves, 5 stays on the right and does not
    // move up, so a tap on RightPlace empties the choice.
    Tap(pets[5].guid);
    EXPECT_THAT(Chosen(), ElementsAre(pets[0].guid, pets[5].guid));
    Tap(pets[0].guid);
    EXPECT_THAT(Chosen(), ElementsAre(pets[5].guid));
    EXPECT_FALSE(CanPress("Start"));
    Finger().Tap("RightPlace");
    EXPECT_THAT(Chosen(), IsEmpty());
}

}  // namespace
}  // namespace client
