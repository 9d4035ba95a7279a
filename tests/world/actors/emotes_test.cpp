/*
 * Lights fireworks for the player and for others and follows their number in Player() up to its
 * limit and back to zero.
 */
#include "world/actors/emotes.h"

#include "engine/asset/assets.h"
#include "render/spine_md.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

using FireworkTest = PlayerStateTest;

TEST_F(FireworkTest, WhileTheSkyIsFullOnlyThePlayersOwnGoUp) {
    const auto load = Assets::Instantiate("Character/Person", nullptr);
    ASSERT_TRUE(StepUntil([&] { return load.IsDone(); }));
    auto& person = *load.Result();
    const auto light = [&person](bool isOwn) {
        LightFirework(person.GetBelow<SpineMD>(Among::All), "Firework_Peony", isOwn);
        // The firework goes up on this callback of the animation, which is called here directly.
        person.GetBelow<AnimEvent>(Among::All)->fireworkCallback();
    };
    // Two of the seven are dropped at the limit of 5. The player's own still goes up as the sixth.
    for (int i = 0; i < 7; ++i) light(false);
    ASSERT_TRUE(StepUntil([] { return Player().FireWorkCount > 0; }));
    EXPECT_EQ(Player().FireWorkCount, 5);
    light(true);
    EXPECT_TRUE(StepUntil([] { return Player().FireWorkCount == 6; }));
    EXPECT_TRUE(StepUntil([] { return Player().FireWorkCount == 0; })) << "they go out by themselves";
}

}  // namespace
}  // namespace client
