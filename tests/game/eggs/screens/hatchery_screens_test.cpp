/*
 * Plays the screens of the hatchery, from buying a box through care, hatching and training to
 * letting a creature go. The fixture fills the boxes by server messages, opens the main screen and
 * waits until no transition runs, because taps have to reach the screen. The tests then tap,
 * compare the requests that go out and feed in the answers with Hatch. Many of them send an answer
 * for another box or tap twice, since a screen may react only to its own box and ask only once.
 */
#include "data/tables/rows/args.h"
#include "data/tables/rows/beast_base.h"
#include "data/tables/rows/egg_hatch_data.h"
#include "data/tables/table.h"
#include "engine/ui/image.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/eggs/screens/egg_detail.h"
#include "game/eggs/screens/egg_factory_detail_ui.h"
#include "game/eggs/screens/egg_transform_mob_ui.h"
#include "game/pets/beast_data.h"
#include "net/mud_client_mgr.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;
using testing::IsEmpty;

/// The hatchery as a player sees it: an egg in box 1, a creature in box 2, and three open boxes of eight.
class HatcheryScreensTest : public PlayerStateTest {
 protected:
    // The open boxes are told before their contents. Show may be done at once or need time to
    // load, so either outcome is accepted, and what opening the screen has sent is dropped at the
    // end.
    HatcheryScreensTest() {
        Hatch(3, {1, 1, 1, 0, 0, 0, 0, 0});
        Hatch(1, Rows({egg, Creature(2)}));
        EXPECT_TRUE(UI().Show(UIType::EggFactoryDetailUI).IsDone() || Shows(UIType::EggFactoryDetailUI));
        Rest();
        server.TakeRequests();
    }

    // Lets a running transition end while the player and the server still exist, because the base
    // class is destroyed after this body.
    ~HatcheryScreensTest() override { Rest(); }

    // Builds the long form of a box record: 13 fields and then 21 numbers, of which the first six
    // are 200. An egg has just four fields.
    static array Creature(int box) {
        array record = {box, "PT00002", 0, 10, 0, 5, 0, 1, 900, "SK100001", "0", "0", "0"};
        for (int i = 0; i < 21; ++i) record.push_back(i < 6 ? 200 : 0);
        return record;
    }
    void Hatch(int cmd, array data) { Receive<DataPacket::CEggHatch>(cmd, std::move(data)); }
    /// At the pace of real time: on a busy machine large screens would miss the ten seconds that they have to load.
    static bool Shows(UIType type) {
        // Hides the version of the base class. Each round sleeps for a millisecond and plays a
        // millisecond, so loading gets up to 30 seconds.
        for (int i = 0; i < 30000 && !UI().CheckIsShowing(type); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Step(0.001);
        }
        return UI().CheckIsShowing(type);
    }
    /// Until no curtain is in the way.
    static void Rest() {
        EXPECT_TRUE(StepUntil([] { return !UI().IsSceneTransitionRunning(); }));
        Step();
    }
    static bool IsSeen(const char* name) {
        const auto* object = Scenes::Find(name);
        return object && object->IsActive();
    }
    /// What the client sends next.
    std::vector<std::string> Requests() {
        // Returns the first batch that is not empty. What is sent after it is left for the next
        // call.
        std::vector<std::string> sent;
        EXPECT_TRUE(StepUntil([&] { return !(sent = server.TakeRequests()).empty(); }));
        return sent;
    }

    const array egg{1, "IT00900", 1, 1};
};

TEST_F(HatcheryScreensTest, TheNextBoxIsSoldAndItsLockFallsOffFirst) {
    DataPacket::CPropLong coins;
    coins.propId = int16_t(CPropLongType::HatchCoin);
    coins.value = 40;
    Receive(coins);
    // The player taps the fifth slot, but the request names box 4: boxes are sold in order, and
    // three are open.
    Finger().Tap("Slot_05");
    Finger().Tap("Comn_Btn");
    ASSERT_TRUE(Shows(UIType::ConfirmSpend));
    Step();
    Finger().Tap("Confirm");
    EXPECT_THAT(Requests(), ElementsAre("SEggHatch(5, 4, [2])"));

    Finger().Tap("Slot_04");
    // Box 4 opens while it is selected. The button to buy it has to go at once, even though the
    // lock is still falling.
    Hatch(3, {1, 1, 1, 1, 0, 0, 0, 0});
    EXPECT_FALSE(IsSeen("Comn_Btn"));
    Step(1);
    Finger().Tap("Slot_03");
    Finger().Tap("Slot_04");
    EXPECT_TRUE(IsSeen("Farm_Empty")) << "who has looked elsewhere sees it open at once";
}

TEST_F(HatcheryScreensTest, CareWaitsForTheServerAndOpensOnlyForAnEgg) {
    for (int tap = 0; tap < 2; ++tap) Finger().Tap("Comn_Btn");
    EXPECT_THAT(Requests(), ElementsAre("SClick(egg_hatch_main, 0)"));
    // While the client waits for its answer, the egg in box 1 turns into a creature, so there is
    // nothing left to care for.
    auto hatched = Creature(1);
    Hatch(1, Rows({hatched}));
    Rest();
    EXPECT_FALSE(UI().CheckIsShowing(UIType::EggCareUI));

    Hatch(1, Rows({egg}));
    Finger().Tap("Comn_Btn");
    EXPECT_THAT(Requests(), ElementsAre("SClick(egg_hatch_main, 0)"));
    Hatch(1, Rows({egg}));
    EXPECT_TRUE(Shows(UIType::EggCareUI));
}

TEST_F(HatcheryScreensTest, AnEggThatHasAllItWantsHatches) {
    // The egg asks for two IT40007 and the player has none yet, so the first tap on careBtn may
    // send nothing.
    Table<egg_hatch_data>().Alter({.egg_item_id = "IT00900", .care_item_01 = "IT40007", .care_item_count_01 = 2});
    UI().ShowNext(UIType::EggCareUI, 1).Forget();
    ASSERT_TRUE(Shows(UIType::EggCareUI));
    Step();
    Finger().Tap("careBtn");
    Pass(0.5);
    EXPECT_THAT(server.TakeRequests(), IsEmpty()) << "it still lacks two things";

    DataPacket::CMaterialUpdate food;
    food.guid = "IT40007";
    food.amount = 2;
    Receive(food);
    Finger().Tap("careBtn");
    EXPECT_THAT(Requests(), ElementsAre("SEggHatch(2, 1, [\"\"])"));
    // Only the answer for box 1, which was asked for, may start the hatching.
    Hatch(2, Creature(2));  // another box
    Hatch(2, Creature(1));
    ASSERT_TRUE(Shows(UIType::EggTransformMobUI));
    EXPECT_FALSE(IsSeen("PopupBG")) << "the player sees it hatch first";
    EXPECT_TRUE(StepUntil([] { return IsSeen("PopupBG"); }));
    Finger().Press(Key::Escape);
    EXPECT_TRUE(Shows(UIType::EggFactoryDetailUI));
    EXPECT_FALSE(UI().GetUI(UIType::EggCareUI)) << "the way back leads past it";
}

TEST_F(HatcheryScreensTest, WhoHasHatchedGoesOnToTrainingUnderOneCurtain) {
    // The creature has to be in box 1 first, because the pet handed to the screen is read from
    // there.
    Hatch(2, Creature(1));
    const auto pet = Player().mobEggFactoryData->GetHatchData(1)->pet;
    UI().ShowNext(UIType::EggTransformMobUI, HatchResult{pet, 1, true}).Forget();
    ASSERT_TRUE(StepUntil([] { return IsSeen("continueBtn"); }));
    EXPECT_TRUE(StepUntil([] { return !IsSeen("EggHatchingAnimation"); }));
    for (int tap = 0; tap < 2; ++tap) Finger().Tap("continueBtn");
    std::vector<std::string> sent;
    // Requests are gathered over the steps, so that a second one from the double tap in the same
    // batch would be seen.
    EXPECT_TRUE(StepUntil([&] {
        for (const auto& request : server.TakeRequests()) sent.push_back(request);
        return !sent.empty();
    }));
    EXPECT_THAT(sent, ElementsAre("SEggHatch(9, 1, [])"));
    Hatch(5, {1, array{}});
    EXPECT_TRUE(Shows(UIType::NewTrainingUI));
    EXPECT_FALSE(UI().GetUI(UIType::EggTransformMobUI));
}

TEST_F(HatcheryScreensTest, ACreatureWithoutAnElementFitsOnACard) {
    // Alters a copy of the kind that lives in box 2. Physics has no picture for the button, so
    // Init must leave the old one in place.
    auto kind = *PetData("PT00002").beastBase;
    kind.pet_tag = int(ElementType::Physics);
    Table<beast_base>().Alter(kind);
    const auto load = Assets::Instantiate("UI/Widgets/EggDetail", nullptr);
    ASSERT_TRUE(StepUntil([&] { return load.IsDone(); }));
    auto& card = *load.Result()->Get<EggDetail>();
    const auto* button = card.Object().FindDeep("buttonCare")->Get<Image>();
    const auto before = button->SpriteName();
    card.Init(2);
    Step();
    EXPECT_EQ(button->SpriteName(), before);
}

TEST_F(HatcheryScreensTest, LettingGoBeginsWithTheStory) {
    // Ties the button to plot 10003. Until the story is reported to be past it, here at PL10004,
    // the tap brings no question.
    Table<args>().Alter({"releasebtn_plot", 10003});
    Finger().Tap("Slot_02");
    Finger().Tap("Comn_Btn_Red");
    Step();
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ConfirmMessage));
    DataPacket::CStoryline story;
    story.type = 1;
    story.plotId = "PL10004";
    Receive(story);
    Finger().Tap("Comn_Btn_Red");
    ASSERT_TRUE(Shows(UIType::ConfirmMessage));
    Step();
    Finger().Tap("Confirm");
    EXPECT_THAT(Requests(), ElementsAre("SEggHatch(6, 2, [])"));
}

TEST_F(HatcheryScreensTest, TrainingOpensForTheCreatureThatWasChosen) {
    Finger().Tap("Slot_02");
    Finger().Tap("Comn_Btn");
    EXPECT_THAT(Requests(), ElementsAre("SEggHatch(9, 2, [])")) << "there are no books to choose from";
    // Box 3 gets a creature and its own answer, but the player chose box 2, so training must stay
    // shut until that one is answered.
    Hatch(2, Creature(3));
    Hatch(5, {3, array{}});
    Step();
    EXPECT_FALSE(UI().GetUI(UIType::NewTrainingUI));
    Hatch(5, {2, array{}});
    EXPECT_TRUE(Shows(UIType::NewTrainingUI));
}

}  // namespace
}  // namespace client
