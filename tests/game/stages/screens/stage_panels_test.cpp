/*
 * Checks the two panels that list a stage's enemies and its rewards. Both tests alter rows in the
 * tables first, build a Stage from them and show it, then reduce the widgets on the panel to a
 * plain list that can be compared. The reward test fills the same panel three times, so rows left
 * over from an earlier call would fail it too.
 */
#include "game/fight/screens/fight_result_info.h"
#include "game/stages/screens/stage_enemies.h"
#include "game/stages/screens/stage_rewards.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

class StagePanelsTest : public PlayerStateTest {
 protected:
    static std::shared_ptr<Stage> Make(const std::function<void(stage_data&)>& change = {}) {
        auto row = *Find<stage_data>("SG101001");
        // The default is an empty function, and calling that would throw std::bad_function_call.
        if (change) change(row);
        Table<stage_data>().Alter(row);
        return std::make_shared<Stage>("SG101001");
    }
};

TEST_F(StagePanelsTest, OneUnknownEnemyDoesNotHideTheOthers) {
    // The second wave is a copy of BF0011 that differs in its id, its wave number and positions 4
    // and 6. Its unknown MO99999 may cost one button, while the other two must still respond.
    auto wave = *Find<battlefield_data>("BF0011");
    wave.id = "BF0012";
    wave.battle_wave = 2;
    wave.mob_position4 = "MO99999";
    wave.mob_position6 = "MO00001";
    Table<battlefield_data>().Alter(wave);
    auto& panel = MakeScreen<StageEnemies>();
    const auto shown = [&panel] {
        std::vector<bool> live;
        for (const auto* icon : panel.Object().GetAllBelow<BeastIcon>(Among::All))
            live.push_back(icon->button->IsInteractable());
        return live;
    };
    panel.Show(Make([](stage_data& row) { row.max_wave = 2; })->data).Forget();
    EXPECT_THAT(shown(), ElementsAre(true, true, false));
    Finger().Tap("SetNextWave");
    EXPECT_THAT(shown(), ElementsAre(false, true, true));
}

TEST_F(StagePanelsTest, OnlyWhatCanStillBeWonIsListed) {
    auto& panel = MakeScreen<StageRewards>();
    const auto amounts = [&panel](const std::shared_ptr<Stage>& stage) {
        panel.Show(*stage).Forget();
        std::vector<int> shown;
        for (const auto* row : panel.Object().GetAllBelow<RewardInfo>())
            shown.push_back(row->itemIcon->amount * (row->bonus->IsSwitchedOn() ? -1 : 1));
        return shown;
    };
    const auto stage = Make([](stage_data& row) {
        std::swap(row.stage_challenge_01, row.stage_challenge_02);  // the first column is empty
        row.challenge_reward_01_id = "";
        row.challenge_reward_02_id = "RW003";
    });
    EXPECT_THAT(amounts(stage), UnorderedElementsAre(100, 2, -3, -300));
    // With both missions done their rewards, -3 and -300, drop out and the other two stay.
    stage->missionsCompleted = {0, 1};
    EXPECT_THAT(amounts(stage), UnorderedElementsAre(100, 2));
    stage->clear = true;
    EXPECT_THAT(amounts(stage), UnorderedElementsAre(30, 1)) << "the most that may drop";
}

}  // namespace
}  // namespace client
