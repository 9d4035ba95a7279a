#include <deque>

#include "engine/ui/control.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "net/mud_server_mgr.h"
#include "standin/domains/hatchery.h"
#include "standin/game.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

/// A player who trains a creature, and a server that takes its time.
class TrainingTest : public PlayerStateTest {
 protected:
    TrainingTest() : PlayerStateTest(&PlaceOf) {
        account.send = [this](ByteView frame) { server.SendFrame(frame); };
    }
    static std::string PlaceOf(const std::string& address) {
        return address.starts_with("Scenes/") ? SmallWorld::PlaceOf(address) : "catalog/" + address;
    }

    /// Opens the screen for a creature that has not been trained yet.
    void Open() {
        box = {};
        box.creature = account.NewPet("PT00001");
        standin::TellBox(account, 1);
        UI().ShowFirst(UIType::NewTrainingUI, 1).Forget();
        ASSERT_TRUE(PlayUntil([] { return CanPress("nextRoundBtn"); }));
    }
    void TrainByItself() {
        Open();
        Press("autoBtn");
        ASSERT_TRUE(PlayUntil([] {
            return UI().CheckIsShowing(UIType::EggTrainingUI) && !UI().IsSceneTransitionRunning();
        })) << "round "
            << box.rounds;
        EXPECT_EQ(box.rounds, standin::mostRounds);
    }
    static bool CanPress(std::string_view name) {
        const auto* object = Scenes::Find(name);
        return object && object->IsActive() && object->Get<Control>()->IsInteractable();
    }
    void Press(std::string_view name) {
        ASSERT_TRUE(PlayUntil([name] { return CanPress(name); })) << name;
        Finger().Tap(name);
    }

    /// Frames with what the server answers, until the condition holds.
    template <class Condition>
    bool PlayUntil(Condition condition, int atMost = 10000) {
        for (int i = 0; i < atMost; ++i) {
            if (condition()) return true;
            const bool isLoading = !UI().CheckIsShowing(UIType::NewTrainingUI) || UI().IsSceneTransitionRunning();
            if (isLoading) std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Step(isLoading ? 0.002 : 0.1);
            for (const auto& request : server.ReadRequests())
                if (!isDeaf) asked.push_back({Clock::Time() + lateness, request});
            while (!asked.empty() && asked.front().first <= Clock::Time()) {
                game.Answer(account, asked.front().second);
                asked.pop_front();
            }
        }
        return false;
    }

    standin::Game game;
    standin::Player& account = game.PlayerOf("user-settled");
    standin::Box& box = account.Of<standin::Hatchery>().boxes[1];
    std::deque<std::pair<double, standin::Request>> asked;
    double lateness = 0.3;
    bool isDeaf = false;
};

TEST_F(TrainingTest, RunsToItsEndByItselfAndLeavesNothingBehind) {
    std::vector<std::pair<int, size_t>> left;  // tasks and assets
    for (int training = 0; training < 3; ++training) {
        lateness = 0.9 * training;
        TrainByItself();
        left.emplace_back(PromiseBase::Count(), Assets::Held().size());
    }
    EXPECT_EQ(left[1], left[2]);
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
    EXPECT_EQ(box.results[size_t(rounds)].at(6), 2) << "the first one counts: he has fought and won";

    isDeaf = true;
    Press("confirmBtn");
    ASSERT_TRUE(PlayUntil([] { return !CanPress("confirmBtn"); }));
    ASSERT_TRUE(PlayUntil([] { return CanPress("confirmBtn"); })) << "the same choice is offered again";
    isDeaf = false;
    Press("confirmBtn");
    EXPECT_TRUE(PlayUntil([&] { return box.rounds > 5; }));
}

TEST_F(TrainingTest, GoesOnAfterANewLogin) {
    Open();
    Press("nextRoundBtn");
    ASSERT_TRUE(PlayUntil([&] { return box.rounds == 1; }));
    game.Welcome(account);
    Press("nextRoundBtn");
    ASSERT_TRUE(PlayUntil([&] { return box.rounds == 2; }));
    EXPECT_TRUE(PlayUntil([] { return Player().mobEggFactoryData->GetHatchData(1)->RoundResults.size() == 2; }))
        << "the diary has all its days";
}

}  // namespace
}  // namespace client
