/*
 * Fills the player's pets one by one and checks which of them is offered by default for comparison
 * with a freshly trained pet.
 */
#include "game/feeding/comparison_pets.h"

#include "game/pets/pet.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

class ComparisonPetsTest : public PlayerStateTest {
 protected:
    std::string Default() const {
        const auto pet = ResolveDefaultComparisonPet(result);
        return pet ? pet->guid : "";
    }

    Pet result = [] {
        Pet pet("PT00001", 1);
        pet.guid = "trained";
        return pet;
    }();
};

TEST_F(ComparisonPetsTest, PrefersMarkedThenStrongThenTheOneThatThePlayerChose) {
    AddPet("trained", "PT00001", 5000);
    EXPECT_EQ(Default(), "") << "nobody is compared with himself";
    AddPet("other kind", "PT00002", 5000);
    EXPECT_EQ(Default(), "");

    AddPet("a", "PT00001", 900);
    AddPet("b", "PT00001", 1200);
    AddPet("c", "PT00001", 900);
    AddPet("d", "PT00001", 900);
    EXPECT_EQ(Default(), "b");
    // Now c and d are both marked with 900 each: the mark outweighs b's 1200, and c wins between
    // the two equals.
    for (const char* marked : {"c", "d"}) (*Player().pets.Find(marked))->tag = 1;
    EXPECT_EQ(Default(), "c");

    SaveRecordedComparisonPet(**Player().pets.Find("a"));
    EXPECT_EQ(Default(), "a");
    // The recorded choice is gone with its pet, so the mark decides again.
    Player().pets.Remove("a");
    EXPECT_EQ(Default(), "c");
}

}  // namespace
}  // namespace client
