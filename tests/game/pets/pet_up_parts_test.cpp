/*
 * Runs the slots and the feeding page of the awakening screen for a player made up of packets, and
 * checks what they send and show. The base fixture builds the screen, gives the player two copies
 * of one kind, food and coins, and hands a snapshot of the kind to the parts. Presses lead to
 * requests, which a test takes from the server, and Answer plays the reply. Neither part sends its
 * request a second time when the wait for an answer runs out.
 */
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "game/pets/screens/pet_choice_confirm_ui.h"
#include "game/pets/screens/pet_dual_choice_ui.h"
#include "game/pets/screens/pet_up_feeding.h"
#include "game/pets/screens/pet_up_result.h"
#include "game/pets/screens/pet_up_slots.h"
#include "game/pets/widgets/intimacy_joy.h"
#include "meta/inventory/owned_amounts.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"
#include "tests/support/stepped_time.h"
#include "ui/widgets/buttons/count_adjust.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

SceneObject& MakeAwakeningScreen() {
    const auto made = BuildTemplate("PetUpUI", {{"name", "PetUpUI"}, {"template", "UI/PetUpUI"}});
    while (!made.IsDone()) Frame::Run(0);
    return made.Result()->Make(&TestCanvas());
}

/// The parts of the awakening screen, which show a kind with two stars. Its third one takes another copy.
class PetUpPartsTest : public PlayerStateTest {
 protected:
    PetUpPartsTest() {
        time.Install();
        for (const char* twin : {"twin1", "twin2"}) AddPet(twin, "PT00001", 100);
        for (const char* kind : {"PT00001", "PT00002"}) {
            DataPacket::CSoulBeastAdd beast;
            beast.beastId = kind;
            beast.level = 2;
            beast.intimacyLv = 1;
            beast.intimacyExp = 40;
            Receive(beast);
        }
        DataPacket::CMaterialUpdate food;
        food.guid = "IT00500";
        food.amount = 20;
        Receive(food);
        Player().coin = 5000;
        Show("PT00001");
        // What the setup has sent is dropped here, so that ElementsAre and IsEmpty in the tests
        // see the player's own requests alone.
        server.TakeRequests();
    }
    // Packs the state of the moment into a kind and gives the same one to the parts. It is a
    // snapshot, so a test that changes the star must call this again. The id has to be a kind that
    // the player owns and whose star still has a requirement, since both lookups are dereferenced
    // at once.
    void Show(const std::string& id) {
        const auto& spirit = **Player().petSpirits.Find(id);
        const auto kind = std::make_shared<const PetUpKind>(
            PetUpKind{.pet = std::make_shared<Pet>(id, 1),
                      .spirit = spirit.data,
                      .star = spirit.level,
                      .intimacy = {spirit.intimacyLv, spirit.intimacyExp},
                      .requirement = *spirit.data.TryGetAwakeningRequirement(spirit.level)});
        for (auto* part : screen.GetAllBelow<PetUpPart>(Among::All)) part->Show(kind).Forget();
    }
    // Plays the server's answer. Command 1 belongs to awakening, and its data holds the new star;
    // command 2 belongs to feeding, and its data holds the new level and the progress in it.
    void Answer(int command, const std::string& kind, boost::json::array data) {
        DataPacket::CSoulBeast answer;
        answer.cmd = uint8_t(command);
        answer.beastId = kind;
        answer.data = std::move(data);
        Receive(answer);
    }

    template <class T>
    T& Find(const char* name) {
        return *screen.FindDeep<T>(name);
    }
    std::string Read(const char* label) { return Find<Label>(label).Text(); }
    void Press(const char* button) { Find<Button>(button).clicked(); }

    static inline SteppedTime time;
    // Made before the constructor's body runs, which is why Show can reach the parts there.
    SceneObject& screen = MakeAwakeningScreen();
};

class PetUpSlotsTest : public PetUpPartsTest {
 protected:
    /// Fills the only slot, and leads to the last question.
    void Fill() {
        // The picker is looked for among the inactive objects too, as it stays hidden until the
        // slot is clicked.
        auto& picker = *screen.GetBelow<PetDualChoiceUI>(Among::All);
        dynamic_cast<Button&>(*slots.GuideControl(PlotGuideTargetId::PetUpOriginalSlot)).clicked();
        ASSERT_TRUE(StepUntil([&] { return picker.GuideIsShowing(); }));
        picker.GuideOriginalCandidateButton()->clicked();
        picker.GuideConfirmButton()->clicked();
        ASSERT_TRUE(StepUntil([&] { return !picker.Object().IsActive(); }));
    }
    // Goes from the filled slot through the question to the request, and leaves it to the test
    // when, or whether, the answer follows.
    void Awaken() {
        Fill();
        Press("awakeningConfirmButton");
        auto& question = *screen.GetBelow<PetChoiceConfirmUI>(Among::All);
        ASSERT_TRUE(StepUntil([&] { return question.GuideIsShowing(); }));
        question.GuideConfirmButton()->clicked();
        EXPECT_THAT(server.TakeRequests(), ElementsAre(R"(SSoulBeast(1, PT00001, ["twin1"]))"));
        // The reward arrives before the answer and is held back until the celebration has been
        // closed, the wait has run out or the screen is gone.
        DataPacket::CReward egg;
        egg.data = {"IT00700", 1};
        Receive(egg);
    }
    bool CanAwaken() { return Find<Button>("awakeningConfirmButton").IsInteractable(); }
    bool Celebrates() { return screen.FindDeep("awakeningLevelUpAnimation")->IsActive(); }

    PetUpSlots& slots = *screen.GetBelow<PetUpSlots>();
};

TEST_F(PetUpSlotsTest, WhatANewStarBringsWaitsUntilThePlayerHasSeenIt) {
    EXPECT_FALSE(CanAwaken());
    Awaken();
    EXPECT_FALSE(CanAwaken()) << "before the server has answered";
    Answer(1, "PT00002", {3});
    Step();
    EXPECT_FALSE(Celebrates()) << "another kind's star";
    Answer(1, "PT00001", {3});
    ASSERT_TRUE(StepUntil([&] { return Celebrates(); }));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ComnUI_Reward));
    screen.FindDeep("awakeningLevelUpAnimation")->FindDeep<Button>("Close")->clicked();
    EXPECT_TRUE(Shows(UIType::ComnUI_Reward));
}

TEST_F(PetUpSlotsTest, WithoutAnAnswerThePlayerCanTryAgain) {
    Awaken();
    // Long enough for the wait to run out; the reward is then shown without a celebration.
    time.Pass(1.1);
    ASSERT_TRUE(Shows(UIType::ComnUI_Reward));
    EXPECT_FALSE(CanAwaken()) << "before he has seen what came of it";
    UI().Close(UIType::ComnUI_Reward);
    EXPECT_TRUE(StepUntil([&] { return CanAwaken(); }));
    // No attempt is waiting now, so the answer finds nothing to celebrate. In the next test a
    // second press is waiting, and the same answer does count.
    Answer(1, "PT00001", {3});
    Step(3);
    EXPECT_FALSE(Celebrates()) << "too late";
}

TEST_F(PetUpSlotsTest, AwakensOnceHoweverLateTheAnswerIs) {
    Awaken();
    time.Pass(1.1);
    ASSERT_TRUE(Shows(UIType::ComnUI_Reward));
    UI().Close(UIType::ComnUI_Reward);
    ASSERT_TRUE(StepUntil([&] { return CanAwaken(); }));
    Press("awakeningConfirmButton");
    auto& question = *screen.GetBelow<PetChoiceConfirmUI>(Among::All);
    ASSERT_TRUE(StepUntil([&] { return question.GuideIsShowing(); }));
    question.GuideConfirmButton()->clicked();
    EXPECT_THAT(server.TakeRequests(), IsEmpty()) << "he waits for the first answer";
    Answer(1, "PT00001", {3});
    EXPECT_TRUE(StepUntil([&] { return Celebrates(); }));
}

TEST_F(PetUpSlotsTest, WhoLeavesStillGetsHisRewards) {
    Awaken();
    const auto leave = [](Ref<SceneObject> left) -> Task<> {
        co_await EndOfFrame();  // what waits on the screen goes on only after it is gone
        for (auto* part : left->GetAllBelow<PetUpPart>(Among::All)) part->Leave();
        left->Destroy();
    };
    // After this the fixture's screen is gone, so only UI() may be asked about the reward.
    leave(&screen).Forget();
    EXPECT_TRUE(Shows(UIType::ComnUI_Reward));
}

TEST_F(PetUpSlotsTest, ASlotLosesWhatThePlayerHasMarkedSince) {
    Fill();
    EXPECT_EQ(Read("awakeningRequirementNowText"), "1");
    EXPECT_TRUE(CanAwaken());
    // The tag is written straight into the pets and nothing announces it, so the press itself must
    // find the slot out of date. The count falls from 1 to 0 and the question stays closed.
    for (const auto& pet : Player().pets.Values()) pet->tag = 3;
    Press("awakeningConfirmButton");
    EXPECT_EQ(Read("awakeningRequirementNowText"), "0");
    EXPECT_FALSE(CanAwaken());
    EXPECT_FALSE(screen.GetBelow<PetChoiceConfirmUI>(Among::All)->Object().IsActive());
}

TEST_F(PetUpSlotsTest, ASlotCanBeFilledAnewWhenWhatWasInItHasGone) {
    Fill();
    for (const auto& pet : Player().pets.Values()) pet->isMating = true;
    // Setting isMating by hand tells nobody, so the change is announced here before the slot is
    // clicked.
    amountsChanged();
    screen.GetBelow<PetUpSlot>()->icon->button->clicked();
    const auto& picker = *screen.GetBelow<PetDualChoiceUI>(Among::All);
    EXPECT_TRUE(StepUntil([&] { return picker.Object().IsActive(); }));
    EXPECT_EQ(Read("awakeningRequirementNowText"), "0");
}

TEST_F(PetUpSlotsTest, WhatIsWonMeanwhileCanBeChosenAndNothingLeavesTheSlots) {
    const auto own = [this](int amount) {
        DataPacket::CMaterialUpdate soul;
        soul.guid = "IT17000";
        soul.amount = amount;
        Receive(soul);
    };
    Fill();
    own(1);
    EXPECT_TRUE(CanAwaken());

    own(0);
    (*Player().petSpirits.Find("PT00001"))->level = 3;  // the next star takes another pet, too, or its soul
    // Neither twin can fill a slot now, so the notice on the second slot depends on the soul
    // alone: off with none, on with one.
    for (const auto& pet : Player().pets.Values()) pet->isMating = true;
    Show("PT00001");
    const auto& notice = *screen.GetAllBelow<PetUpSlot>()[1]->noticeItem;
    EXPECT_FALSE(notice.IsSwitchedOn());
    own(1);
    EXPECT_TRUE(notice.IsSwitchedOn());
}

class PetUpFeedingTest : public PetUpPartsTest {
 protected:
    PetUpFeedingTest() {
        page.SetActive(true);
        screen.GetBelow<PetUpFeeding>()->ShowFoods().Forget();
    }
    /// The player holds out so much food, each of which is worth 30.
    void Offer(int amount) {
        screen.FindDeep("feedItemGroup")->GetBelow<ItemIcon>()->button->clicked();
        // The click before this sets the count back to zero, so an offer does not add to the one
        // before: Offer(1) and then Offer(3) make 3, not 4.
        for (int i = 0; i < amount; ++i) count.Add();
    }
    /// The level, and how far it has come there.
    std::string Shown() {
        const auto read = [this](const char* label) { return page.FindDeep<Label>(label)->Text(); };
        return read("Level") + ": " + read("Now") + "/" + read("Next");
    }
    bool IsGlad() { return screen.GetBelow<IntimacyJoy>(Among::All)->Object().IsActive(); }

    SceneObject& page = *screen.FindDeep("feedPage");
    CountAdjust& count = *page.GetBelow<CountAdjust>(Among::All);
};

TEST_F(PetUpFeedingTest, TellsWhatAMealWouldDoBeforeItIsGiven) {
    Offer(1);
    // 40 so far + 30 = 70 of the 100 that the first level takes.
    EXPECT_EQ(Shown(), "1: 70/100");
    Offer(3);
    // 40 + 3 * 30 = 130, which fills the first level with 100 and leaves 30 of the next one's 200.
    EXPECT_EQ(Shown(), "2: 30/200");
    count.Min();
    // Min goes down to no food at all, so the state without a meal is back.
    EXPECT_EQ(Shown(), "1: 40/100");
    EXPECT_THAT(server.TakeRequests(), IsEmpty());
}

TEST_F(PetUpFeedingTest, OnlyTheFedPetIsGlad) {
    Answer(2, "PT00002", {2, 0});
    EXPECT_FALSE(IsGlad());
    Offer(2);
    Press("feedButton");
    Press("feedButton");
    EXPECT_THAT(server.TakeRequests(), ElementsAre(R"(SSoulBeast(2, PT00001, ["IT00500",2]))"));
    // The answer fits the offer: 40 + 2 * 30 = 100, which is level 2 with 0 left over.
    Answer(2, "PT00001", {2, 0});
    EXPECT_TRUE(IsGlad());
    EXPECT_EQ(count.Count(), 0);
}

TEST_F(PetUpFeedingTest, FeedsOnceHoweverLateTheAnswerIs) {
    Offer(2);
    Press("feedButton");
    // Past the wait the first request still counts as open: the next press sends nothing, and a
    // new offer goes out only after the answer.
    time.Pass(1.1);
    Step(3);
    EXPECT_EQ(count.Count(), 2) << "he need not choose it again";
    Press("feedButton");
    EXPECT_THAT(server.TakeRequests(), ElementsAre(R"(SSoulBeast(2, PT00001, ["IT00500",2]))"));
    Answer(2, "PT00001", {2, 0});
    EXPECT_TRUE(IsGlad());
    Offer(1);
    Press("feedButton");
    EXPECT_THAT(server.TakeRequests(), ElementsAre(R"(SSoulBeast(2, PT00001, ["IT00500",1]))"));
}

TEST_F(PetUpFeedingTest, WhoComesBackMayFeedAgain) {
    Offer(2);
    Press("feedButton");
    EXPECT_FALSE(page.FindDeep<Button>("feedButton")->IsInteractable());
    // Leaving ends the wait, so the button is free at once although no answer came.
    screen.GetBelow<PetUpFeeding>()->Leave();
    EXPECT_TRUE(page.FindDeep<Button>("feedButton")->IsInteractable());
}

}  // namespace
}  // namespace client
