/*
 * Plays trainings through the real screen against a server inside the test, then compares what the
 * client shows and keeps with the server's own box. Open() puts a new creature into box 1 and
 * waits for the first button; from there the tests press buttons by name and step until a
 * condition holds. The member box refers to the server's state, so a test can read its rounds or
 * change its offer in mid-training. How late the answers come, or whether they come at all, is set
 * by lateness and isDeaf.
 */
#include "data/tables/rows/args.h"
#include "data/tables/table.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "net/mud_server_mgr.h"
#include "standin/domains/hatchery.h"
#include "tests/support/standin_test.h"

namespace client {
namespace {

/// A player who trains a creature.
class TrainingTest : public StandinTest {
 protected:
    TrainingTest() : StandinTest(UIType::NewTrainingUI) {}

    /// Opens the screen for a creature that has not been trained yet.
    void Open() {
        // This resets the server's box itself, as box is a reference. Without it a second Open()
        // in the same test would go on with the rounds and results of the first.
        box = {};
        box.creature = account.NewPet("PT00001");
        standin::TellBox(account, 1);
        UI().ShowFirst(UIType::NewTrainingUI, 1).Forget();
        ASSERT_TRUE(PlayUntil([] { return CanPress("nextRoundBtn"); }));
    }
    void TrainByItself() {
        Open();
        Press("autoBtn");
        // The end screen can already be showing while the curtain still moves. Waiting for both
        // keeps the transition out of the next training and out of the counts taken after it.
        ASSERT_TRUE(PlayUntil([] {
            return UI().CheckIsShowing(UIType::EggTrainingUI) && !UI().IsSceneTransitionRunning();
        })) << "round "
            << box.rounds;
        EXPECT_EQ(box.rounds, standin::mostRounds);
    }
    // The index is the box id that Open() gives to TellBox() and ShowFirst(); the three must
    // agree.
    standin::Box& box = account.Of<standin::Hatchery>().boxes[1];
};

TEST_F(TrainingTest, ClosesForABoxWithoutACreature) {
    // Box 8 gets no creature here. The promise must still end, or whoever waits for the screen
    // would wait forever.
    const auto show = UI().ShowNext(UIType::NewTrainingUI, 8);
    EXPECT_TRUE(PlayUntil([&] { return show.IsDone(); }));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::NewTrainingUI));
}

TEST_F(TrainingTest, RunsToItsEndByItselfAndLeavesNothingBehind) {
    std::vector<std::pair<int, size_t>> left;  // tasks and assets
    for (int training = 0; training < 3; ++training) {
        lateness = 0.9 * training;
        TrainByItself();
        left.emplace_back(PromiseBase::Count(), Assets::Held().size());
    }
    // The first training is left out, so what is loaded once and then kept does not count. Growth
    // from the second to the third is a leak.
    EXPECT_EQ(left[1], left[2]);
}

TEST_F(TrainingTest, LosesAndAsksNothingTwiceHoweverLateTheAnswers) {
    // A reference, so that setting it to 0 before each training resets the server's count itself.
    int& asked = requests[DataPacket::SEggHatch().Id()];
    constexpr int decisions = 5;  // in a whole training
    for (int training = 0; training < 5; ++training) {
        asked = 0;
        lateness = 0.7 * training;
        TrainByItself();
        // One request for each round and one for each decision. A client that asks again because
        // an answer is late, here by up to 2.8, would exceed the sum.
        EXPECT_EQ(asked, standin::mostRounds + decisions) << lateness;
        const auto known = Player().mobEggFactoryData->GetHatchData(1);
        // A lost answer would leave the client fewer results than the server has, and one applied
        // twice would give it more results or higher gains.
        EXPECT_EQ(known->RoundResults.size(), box.results.size()) << lateness;
        EXPECT_EQ(known->TrainingAttributes.ToAttr21(), box.gains) << lateness;
    }
}

TEST_F(TrainingTest, GoesOnWithoutWhatCannotBeLoaded) {
    Assets::GetCatalog().RewritePaths([](const std::string& address) {
        const bool isLost = address.starts_with("BeastModel/") || address.starts_with("BeastIcon/");
        return isLost ? "missing" : PlaceOf(address);
    });
    TrainByItself();
}

TEST_F(TrainingTest, SendsOneAnswerAndAsksAnewWhenNoneComes) {
    Open();
    Press("ToggleSkip");
    Press("acceptBettleBtn");
    const int rounds = box.rounds;
    Finger().Tap("rejectRoundBtn");
    Finger().Tap("acceptBettleBtn");
    ASSERT_TRUE(PlayUntil([&] { return CanPress("confirmBtn"); }));
    EXPECT_FLOAT_EQ(Scenes::Find("Item3")->GetTransform().LocalScale().x, 1) << "all cards lie there";
    EXPECT_EQ(box.results[size_t(rounds)].at(6), 2) << "the first one counts: he has fought and won";

    isDeaf = true;
    Press("confirmBtn");
    // The button has to go before its return means anything; without this wait the next one could
    // be met by the button that was just pressed.
    ASSERT_TRUE(PlayUntil([] { return !CanPress("confirmBtn"); }));
    ASSERT_TRUE(PlayUntil([] { return CanPress("confirmBtn"); })) << "the same choice is offered again";
    isDeaf = false;
    Press("confirmBtn");
    EXPECT_TRUE(PlayUntil([&] { return box.rounds > 5; }));
}

TEST_F(TrainingTest, OffersWhatHasNoStoryAndStopsWhenThereIsNothingToOffer) {
    enum { Things = 3 };
    Open();
    Press("autoBtn");
    ASSERT_TRUE(PlayUntil([&] { return box.rounds == 4; }));
    box.offer = {Things, "unknown", 8, 30, "unknown", 0, 4, "unknown", 9, 30};
    ASSERT_TRUE(PlayUntil([&] { return box.rounds == 6; }));
    box.offer = {Things, "unknown", 0, 99, "", 0, 0, "", 0, 0};
    ASSERT_TRUE(PlayUntil([] { return !CanPress("autoPanelBtn"); }));
    // Counted only after the automatic play has stopped. The count must then stand still through
    // the whole wait, so the client does not keep asking for a choice it cannot make.
    const int asked = requests[DataPacket::SEggHatch().Id()];
    Wait(20);
    EXPECT_EQ(requests[DataPacket::SEggHatch().Id()], asked);
}

TEST_F(TrainingTest, QuickTrainingIsLockedUntilTheStoryIsThatFar) {
    Table<args>().Alter({"newbie_training_boost", 10099});
    Open();
    EXPECT_TRUE(Scenes::Find("ToggleSkip")->Find("Lock")->IsActive());
    Press("ToggleSkip");
    Wait(5);
    EXPECT_EQ(box.rounds, 0);

    UI().Close(UIType::NewTrainingUI);
    // The old toggle must be gone first, or the search after the second Open() could find it with
    // its lock still on.
    ASSERT_TRUE(PlayUntil([] { return !Scenes::Find("ToggleSkip"); }));
    Table<args>().Alter({"newbie_training_boost", 0});
    Open();
    EXPECT_FALSE(Scenes::Find("ToggleSkip")->Find("Lock")->IsActive());
    Press("ToggleSkip");
    EXPECT_TRUE(PlayUntil([&] { return box.rounds > 1; }));
}

TEST_F(TrainingTest, GoesOnWhenAllBoxesComeAnew) {
    Open();
    Press("nextRoundBtn");
    ASSERT_TRUE(PlayUntil([&] { return box.rounds == 1; }));
    DataPacket::SClick boxes;
    boxes.uiId = "egg_hatch_main";
    game.Answer(account, boxes);  // which all come, as with a new login
    Press("nextRoundBtn");
    ASSERT_TRUE(PlayUntil([&] { return box.rounds == 2; }));
    // Two is exact: if the new boxes wiped the first day there would be one result, and if they
    // doubled it, three.
    EXPECT_TRUE(PlayUntil([] { return Player().mobEggFactoryData->GetHatchData(1)->RoundResults.size() == 2; }))
        << "the diary has all its days";
}

}  // namespace
}  // namespace client
