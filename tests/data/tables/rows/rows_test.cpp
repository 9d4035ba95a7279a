/*
 * Checks that numbered members of a table row are gathered into one list by prefix, type and,
 * where given, suffix, in the order of their numbers and with unset ones kept as empty places.
 */
#include <gmock/gmock.h>

#include "data/tables/numbered_fields.h"
#include "data/tables/rows/melee_preference_info.h"
#include "data/tables/rows/pet_skill_pool.h"

namespace client {
namespace {

using testing::ElementsAre;

TEST(RowsTest, NumberedFieldsComeInOrderAndOfOneType) {
    pet_skill_pool pool;
    pool.skill_01 = "a";
    pool.skill_07 = "g";
    pool.weight_02 = 5;
    // Contains "skill_01" but does not begin with it, so it must stay out of the list.
    pool.intimacy_skill_01 = "x";
    EXPECT_THAT(NumberedFields<std::string>(pool, "skill_"), ElementsAre("a", "", "", "", "", "", "g"));
    EXPECT_THAT(NumberedFields<int>(pool, "weight_"), ElementsAre(0, 5, 0, 0, 0, 0, 0));
    melee_preference_info info;
    info.ele_06_icon = "last";
    EXPECT_THAT(NumberedFields<std::string>(info, "ele_", "_icon"), ElementsAre("", "", "", "", "", "last"));
}

}  // namespace
}  // namespace client
