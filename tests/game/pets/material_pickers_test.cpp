/*
 * Plays through the screen that picks materials for an awakening, and the last question before it.
 * The fixture builds the candidates for both pages, opens the picker and taps cells and buttons as
 * a player would. The picker hands its choice to the callback, where Confirm writes it down for
 * the test to compare. Several tests open the picker twice, since an answer, a mark or a choice
 * from the first opening must not reach the second.
 */
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "game/pets/screens/pet_choice_confirm_ui.h"
#include "game/pets/screens/pet_dual_choice_ui.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"
#include "ui/system/confirm_screens.h"
#include "ui/widgets/buttons/count_adjust.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Builds the picker from its template, running frames that take no time until it is loaded. The
// result lives under the test canvas, which is why a reference can be returned.
PetDualChoiceUI& MakePicker() {
    const auto made = BuildTemplate("Picker", {{"name", "Picker"}, {"template", "UI/Widgets/PetDualChoiceUI"}});
    while (!made.IsDone()) Frame::Run(0);
    return *made.Result()->Make(&TestCanvas()).Get<PetDualChoiceUI>();
}

/// An awakening that takes one copy of the pet and three others, or souls in their place.
class MaterialPickersTest : public PlayerStateTest {
 protected:
    MaterialPickersTest() {
        for (const char* twin : {"twin1", "twin2"}) AddPet(twin, "PT00001", 100);
        // The odd foxes get generation 2 and the even ones 1, which the filter for the first
        // generation relies on.
        for (int i = 1; i <= 5; ++i) AddPet("fox" + std::to_string(i), "PT00002", 100 * i, i % 2 + 1);
        DataPacket::CMaterialUpdate souls;
        souls.guid = "IT17000";
        souls.amount = 5;
        Receive(souls);
        for (const auto& pet : Player().pets.Values())
            (pet->data.Id() == "PT00001" ? need.OriginalMaterialCandidates : need.OtherMaterialCandidates)
                .push_back({.pet = pet});
        // Each soul is a candidate of its own. All share one item id, and only the ordinal tells
        // them apart.
        for (int i = 0; i < 5; ++i) need.OtherMaterialCandidates.push_back({.itemId = "IT17000", .itemOrdinal = i});
    }

    // Opens the picker for twin1, with the given guids already chosen on the page of other pets.
    // An item id here would choose every soul, as they share that value.
    void Open(const std::vector<std::string>& others = {}) {
        AwakeningMaterials chosen;
        for (const auto& material : need.OtherMaterialCandidates)
            if (std::ranges::count(others, material.PacketValue())) chosen.push_back(material);
        picker
            .ShowAsync(*Player().pets.Find("twin1"), need, {}, chosen,
                       [this](const auto& mine, const auto& rest) { return Confirm(mine, rest); })
            .Forget();
        EXPECT_TRUE(StepUntil([&] { return picker.GuideIsShowing(); }));
    }
    // Stands in for the slots that take the choice. It writes the choice down before it fails, so
    // a test can see what was tried. Being no coroutine, it throws right out of the call and not
    // through the task.
    Task<> Confirm(const AwakeningMaterials& mine, const AwakeningMaterials& rest) {
        confirmed.clear();
        for (const auto* list : {&mine, &rest})
            for (const auto& material : *list) confirmed.push_back(material.SelectionKey());
        if (isBroken) throw std::runtime_error("no slots");
        return {};
    }
    /// A candidate on the open page, by its guid or item.
    void Tap(const std::string& value) {
        auto& grid = *picker.Object().GetBelow<MaterialGrid>();
        const auto found = std::ranges::find(grid.Entries(), value, &AwakeningMaterialCandidate::PacketValue);
        ASSERT_NE(found, grid.Entries().end()) << value;
        const int place = int(found - grid.Entries().begin());
        // A cell may not exist for an entry that is out of sight, so the grid scrolls there before
        // the cell is asked for.
        grid.ScrollTo(place);
        ASSERT_NE(grid.CellOf(place), nullptr) << value;
        Press(grid.CellOf(place)->Get<MaterialIcon>()->button);
    }
    void Press(const char* button) { Press(picker.Object().FindDeep<Button>(button)); }
    // Calls the handler directly, without a pointer, so it tells nothing about whether the button
    // could be reached.
    static void Press(const Ref<Button>& button) { button->clicked(); }
    // Asks the entries and not the cells, so what is scrolled out of sight counts as well.
    bool Offers(const std::string& value) {
        return std::ranges::count(picker.Object().GetBelow<MaterialGrid>()->Entries(), value,
                                  &AwakeningMaterialCandidate::PacketValue) > 0;
    }
    void Agree() {
        ASSERT_TRUE(Shows(UIType::ConfirmMessage));
        const auto* question = UI().GetComponent<ConfirmMessageUI>(UIType::ConfirmMessage);
        Press(question->PlotGuideControl(PlotGuideTargetId::ConfirmMessageConfirm)->As<Button>());
    }
    // Presses confirm and returns what Confirm wrote down last. If the press doesn't lead there,
    // this is still the list from before.
    std::vector<std::string> Chosen() {
        Press("confirmButton");
        return confirmed;
    }

    AwakeningRequirement need{.OriginalCount = 1, .OtherPetElement = 2, .OtherPetRarity = 1, .OtherPetCount = 3};
    // Made before the constructor's body runs, so the picker exists before the player has any of
    // these pets.
    PetDualChoiceUI& picker = MakePicker();
    std::vector<std::string> confirmed;
    bool isBroken = false;
};

TEST_F(MaterialPickersTest, TheEarliestPetGivesWayOnceAllPlacesAreTaken) {
    Open({"fox1"});
    Tap("twin2");
    Press(picker.Object().FindDeep<Button>("confirmButton"));
    EXPECT_THAT(confirmed, ElementsAre("pet:twin2", "pet:fox1"));
    EXPECT_FALSE(picker.Object().IsActive());

    Open();
    picker.Object().FindDeep<Toggle>("otherToggle")->SetOn(true);
    // Only three fit: fox4 pushes out fox1, the earliest. The second tap on fox3 takes it back,
    // and the soul gets the place that this frees.
    for (const char* fox : {"fox1", "fox2", "fox3", "fox4"}) Tap(fox);
    Tap("fox3");
    Tap("IT17000");
    EXPECT_THAT(Chosen(), ElementsAre("pet:fox2", "pet:fox4", "item:IT17000:0"));
}

TEST_F(MaterialPickersTest, AnItemIsChosenInAnyNumberThatFits) {
    Open({"fox1"});
    picker.Object().FindDeep<Toggle>("otherToggle")->SetOn(true);
    auto& count = *picker.Object().GetBelow<CountAdjust>(Among::All);
    EXPECT_FALSE(count.Object().IsActive());
    Tap("IT17000");
    ASSERT_TRUE(count.Object().IsActive());
    EXPECT_EQ(count.Count(), 1);
    // Five souls are owned, but fox1 already holds one of the three places, so two is the most.
    count.Max();
    EXPECT_EQ(count.Count(), 2);
    count.Sub();
    EXPECT_EQ(count.Count(), 1);
    Tap("IT17000");
    EXPECT_FALSE(count.Object().IsActive());
    Tap("IT17000");
    count.Max();
    EXPECT_THAT(Chosen(), ElementsAre("pet:fox1", "item:IT17000:0", "item:IT17000:1"));
}

// The tag of 3 marks the pet, and so choosing it raises a question first. The number must be
// hidden as soon as that question shows, not only once it is answered.
TEST_F(MaterialPickersTest, TheNumberOfAnItemGoesAlsoWhileThePlayerIsAsked) {
    (*Player().pets.Find("fox1"))->tag = 3;
    Open();
    picker.Object().FindDeep<Toggle>("otherToggle")->SetOn(true);
    Tap("IT17000");
    Tap("fox1");
    ASSERT_TRUE(Shows(UIType::ConfirmMessage));
    EXPECT_FALSE(picker.Object().GetBelow<CountAdjust>(Among::All)->Object().IsActive());
}

TEST_F(MaterialPickersTest, AMarkedPetIsChosenOnceTheServerHasTakenItsMarkAway) {
    const auto twin = *Player().pets.Find("twin2");
    twin->tag = 3;
    Open();
    // Drops what was sent so far, so that the comparison below sees only the request to take the
    // mark away.
    server.TakeRequests();
    Tap("twin2");
    Agree();
    ASSERT_TRUE(StepUntil([&] { return server.TakeRequests() == std::vector<std::string>{"SPetTag(twin2, 0)"}; }));
    // This wait outlasts the picker's patience, while the single step in the second round doesn't.
    Step(1.1);
    Step();
    DataPacket::CPetTag untagged;
    untagged.petGuid = "twin2";
    Receive(untagged);
    Step();
    EXPECT_THAT(Chosen(), IsEmpty()) << "the answer came too late";

    // The late answer is processed too, so the pet has to be marked again for the second round.
    twin->tag = 3;
    Open();
    Tap("twin2");
    Agree();
    Step();
    Receive(untagged);
    Step();
    EXPECT_THAT(Chosen(), ElementsAre("pet:twin2"));
}

TEST_F(MaterialPickersTest, AsksBeforeTheLastOfAKindGoes) {
    // With two places for its own kind, the second twin would be the last to go, so only that tap
    // asks.
    need.OriginalCount = 2;
    Open();
    Tap("twin1");
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ConfirmMessage));
    Tap("twin2");
    ASSERT_TRUE(Shows(UIType::ConfirmMessage));
    picker.Close();
    Open();
    // The question outlives the picker that asked it, and its answer now meets a picker opened
    // anew.
    Agree();
    Step();
    EXPECT_THAT(Chosen(), IsEmpty()) << "the question belonged to what was open before";
}

TEST_F(MaterialPickersTest, HidesTheFirstGenerationForThatAccountAndWhatTheOtherPageTakes) {
    need.OriginalMaterialCandidates.push_back(need.OtherMaterialCandidates[0]);  // fox1, which fits both
    Open();
    Tap("fox1");
    picker.Object().FindDeep<Toggle>("otherToggle")->SetOn(true);
    EXPECT_FALSE(Offers("fox1"));
    EXPECT_TRUE(Offers("fox2"));
    picker.Object().FindDeep<Toggle>("excludeFirstGenerationToggle")->SetOn(true);
    EXPECT_FALSE(Offers("fox2"));
    picker.Close();
    Open();
    // The filter outlasts closing, so fox2 stays hidden. The choice of fox1 doesn't, so fox1 is
    // offered here again.
    picker.Object().FindDeep<Toggle>("otherToggle")->SetOn(true);
    EXPECT_FALSE(Offers("fox2"));
    EXPECT_TRUE(Offers("fox1"));
}

TEST_F(MaterialPickersTest, StaysUsableWhenItsChoiceCannotBePutIntoTheSlots) {
    Open();
    isBroken = true;
    Tap("twin2");
    // The callback fails, so the picker must stay open and keep its choice for the second try.
    EXPECT_THAT(Chosen(), ElementsAre("pet:twin2"));
    EXPECT_TRUE(picker.GuideIsShowing());
    isBroken = false;
    EXPECT_THAT(Chosen(), ElementsAre("pet:twin2"));
    EXPECT_FALSE(picker.Object().IsActive());
}

TEST_F(MaterialPickersTest, TheLastQuestionIsAnsweredOnce) {
    auto& question = MakeScreen<PetChoiceConfirmUI>();
    int awakened = 0;
    question.ShowAsync(need.OriginalMaterialCandidates, 1500, false, [&] { ++awakened; }).Forget();
    // Closes before loading is done. The steps after it give the load time to end, which must not
    // bring the screen back.
    question.Close();
    Step(3);
    EXPECT_FALSE(question.Object().IsActive()) << "closed while it loaded";
    question.ShowAsync(need.OriginalMaterialCandidates, 1500, false, [&] { ++awakened; }).Forget();
    ASSERT_TRUE(StepUntil([&] { return question.GuideIsShowing(); }));
    EXPECT_EQ(question.Object().FindDeep<Label>("coinCostText")->Text(), "1.5K");
    // The second tap comes before the screen can have gone, and must not awaken again.
    for (int i = 0; i < 2; ++i) Finger().Tap(question.GuideConfirmButton()->Object());
    EXPECT_EQ(awakened, 1);
}

}  // namespace
}  // namespace client
