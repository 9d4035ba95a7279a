/*
 * Checks how intimacy grows with food and how much food is still of use, from plain level and exp
 * pairs.
 */
#include "game/pets/intimacy.h"

#include "tests/support/player_state.h"

namespace client {
namespace {

// Level 1 needs 100, level 2 needs 200, and so on; 10 is the highest.
class IntimacyTest : public PlayerStateTest {};

TEST_F(IntimacyTest, FoodLeadsOverSeveralLevelsAndNotBeyondTheHighest) {
    // From level 1 with 40, a gain of 300 makes 340: 100 and 200 pay for two levels and 40 stay.
    // At level 10 what is left over is dropped.
    const struct {
        Intimacy before;
        int gain;
        Intimacy after;
    } cases[] = {
        {{1, 40}, 59, {1, 99}},  {{1, 40}, 60, {2, 0}},   {{1, 40}, 300, {3, 40}},
        {{9, 0}, 899, {9, 899}}, {{9, 0}, 5000, {10, 0}}, {{10, 0}, 30, {10, 0}},
    };
    for (const auto& [before, gain, after] : cases) {
        const auto reached = before.After(gain);
        EXPECT_EQ(std::pair(reached.level, reached.exp), std::pair(after.level, after.exp)) << before.level << gain;
    }
}

TEST_F(IntimacyTest, NoMoreFoodIsUsefulThanLeadsToTheHighestLevel) {
    const Intimacy almost{9, 850};
    EXPECT_EQ(almost.Missing(), 50);
    // The 50 missing need two foods of 30, as a part of one is rounded up; the number at hand
    // limits this too.
    EXPECT_EQ(almost.MostFood(10, 30), 2);
    EXPECT_EQ(almost.MostFood(1, 30), 1);
    EXPECT_EQ(almost.MostFood(10, 0), 0) << "what is no food";
    EXPECT_EQ((Intimacy{8, 100}.Missing()), 700 + 900);
    EXPECT_EQ((Intimacy{10, 0}.MostFood(10, 30)), 0);
    EXPECT_EQ((Intimacy{77, 0}.MostFood(10, 30)), 0) << "a level that the tables don't know";
}

}  // namespace
}  // namespace client
