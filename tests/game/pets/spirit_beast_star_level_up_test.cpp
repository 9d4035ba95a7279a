/*
 * Shows the celebration of a new star and checks its stars, their colour and the gains that appear
 * after them. Celebrate opens the screen with a star and six gains and returns it while the gains
 * are still invisible. The screen refuses the stars 0 and 16, just outside its range, with one
 * logged error.
 */
#include "game/pets/screens/spirit_beast_star_level_up.h"

#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

class StarLevelUpTest : public PlayerStateTest {
 protected:
    static SceneObject& Celebrate(int star, std::vector<int> gains) {
        UI().Show(UIType::SpiritBeastStarLevelUp, SpiritBeastStarLevelUpArgs{star, std::move(gains)}).Forget();
        EXPECT_TRUE(Shows(UIType::SpiritBeastStarLevelUp));
        return UI().GetUI(UIType::SpiritBeastStarLevelUp)->Object();
    }
};

TEST_F(StarLevelUpTest, LightsTheStarsInTheirColourThenTellsTheGains) {
    // Three levels share a colour: 4 is the first of the second three, so one star is lit in
    // star_2, and 15 is the last of the fifth three, so all are lit in star_5.
    const struct {
        int level;
        std::vector<bool> lit;
        const char* colour;
    } cases[] = {
        {1, {true, false, false}, "star_1"}, {4, {true, false, false}, "star_2"}, {15, {true, true, true}, "star_5"}};
    for (const auto& [level, lit, colour] : cases) {
        auto& screen = Celebrate(level, {10, 0, 5, 0, 0, 3});
        for (size_t i = 0; i < lit.size(); ++i) {
            const auto* star = screen.FindDeep<Image>("Star_0" + std::to_string(i + 1));
            EXPECT_EQ(star->Object().IsSwitchedOn(), lit[i]) << level;
            // The unlit stars take the colour too.
            EXPECT_EQ(star->SpriteName(), colour);
        }
        const auto& gains = *screen.FindDeep<CanvasGroup>("PetAwakeData");
        EXPECT_EQ(gains.Alpha(), 0) << "also when it shows again before the gains are there";
        EXPECT_TRUE(StepUntil([&] { return gains.Alpha() == 1 && gains.GetTransform().LocalScale().x == 1; }));
    }
}

TEST_F(StarLevelUpTest, ClosesAtOnceForAStarThatDoesNotExist) {
    for (const int star : {0, 16}) {
        UI().Show(UIType::SpiritBeastStarLevelUp, SpiritBeastStarLevelUpArgs{star, {1, 1, 1, 1, 1, 1}}).Forget();
        EXPECT_TRUE(StepUntil([&] { return !log.errors.empty(); }));
        EXPECT_THAT(log.errors, testing::ElementsAre(testing::EndsWith("覺醒演出參數不正確：" + std::to_string(star))));
        // Cleared so that the wait for the next star does not end on this error.
        log.errors.clear();
        EXPECT_FALSE(UI().CheckIsShowing(UIType::SpiritBeastStarLevelUp));
    }
}

}  // namespace
}  // namespace client
