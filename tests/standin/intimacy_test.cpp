/*
 * Feeds one creature from level 1 to 10, where it stops.
 */
#include "standin/intimacy.h"

#include <gtest/gtest.h>

namespace standin {
namespace {

TEST(StandInIntimacyTest, FoodCountsUntilTheHighestLevel) {
    // 140 and 30 make 170, and the 150 for level 1 leave 20.
    Intimacy creature{1, 140};
    EXPECT_TRUE(creature.Feed("IT00500", 1)) << "a fruit gives 30, and level 1 needs 150";
    EXPECT_EQ(creature.level, 2);
    EXPECT_EQ(creature.exp, 20);
    EXPECT_FALSE(creature.Feed("IT00002", 100)) << "no food";
    EXPECT_FALSE(creature.Feed("IT00500", -1));
    // Far more than needed: the surplus is dropped at the highest level.
    EXPECT_TRUE(creature.Feed("IT00506", 1000));
    EXPECT_EQ(creature.level, 10);
    EXPECT_EQ(creature.exp, 0);
    EXPECT_FALSE(creature.Feed("IT00500", 1)) << "it cannot grow fonder";
}

}  // namespace
}  // namespace standin
