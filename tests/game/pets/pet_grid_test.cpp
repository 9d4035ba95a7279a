/*
 * Checks that a grid of many pets scrolls to one, marks it and reports a tap on it, even if the
 * handler replaces what the grid shows.
 */
#include "game/pets/widgets/pet_grid.h"

#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"

namespace client {
namespace {

struct PetShelf : Component {
    DESCRIBE(PetShelf, Component, FIELDS(pets, ROW(petIcon)))
    Ref<PetGrid> pets;
    Ref<BeastIcon> petIcon;
};
REGISTER(PetShelf)

TEST_F(PlayerStateTest, APetThatWasTappedIsToldWhateverTheGridShowsThen) {
    for (int i = 0; i < 200; ++i) AddPet("pet" + std::to_string(i), "PT00001", 100 + i);
    auto& screen = MakeScreen<PetShelf>().Object();
    auto& grid = *screen.Get<PetShelf>()->pets;
    // The grid is filled and marked while hidden, and both must still show once it becomes active.
    screen.SetActive(false);
    std::string tapped;
    // Empties the grid before it reads the pet, so the reference must not depend on the cell or
    // the list just dropped.
    grid.tapped = [&](const std::shared_ptr<Pet>& pet) {
        grid.Show({});
        tapped = pet->guid;
    };
    grid.Show(Player().pets.Values());
    grid.Mark("pet150");
    screen.SetActive(true);
    Step();

    grid.Focus("pet150");
    const auto inSight = grid.CellsInSight();
    const auto found =
        std::ranges::find(inSight, "pet150", [](auto* cell) { return cell->template Get<BeastIcon>()->guid; });
    ASSERT_NE(found, inSight.end());
    EXPECT_TRUE((*found)->Get<BeastIcon>()->select->IsActive());
    Finger().Tap(**found);
    EXPECT_EQ(tapped, "pet150");
    EXPECT_TRUE(grid.CellsInSight().empty());
}

}  // namespace
}  // namespace client
