/*
 * Checks two widgets on their own, without the screens around them: the board that shows a team
 * with its power, and the bar that orders pets or treasures. Each test gives the widget its data
 * directly and reads back what it shows or how it sorts.
 */
#include "game/stages/widgets/team_infos.h"

#include "engine/ui/label.h"
#include "game/pets/widgets/pet_order_bar.h"
#include "tests/support/player_state.h"
#include "tests/support/screens.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {
namespace {

TEST_F(PlayerStateTest, ATeamShowsItsPowerAndItsEmptySlots) {
    for (const char* guid : {"a", "b"}) AddPet(guid, "PT00001", 100);
    Team team;
    // Places count from 0, so 1 and 4 give "-a--b-".
    team.pets[1] = *Player().pets.Find("a");
    team.pets[4] = *Player().pets.Find("b");
    auto& board = MakeScreen<TeamCommonInfo>();
    board.SetUp(team, true);
    // Both pets have the same kind and power, so the sum is twice that of one.
    EXPECT_EQ(board.Object().FindDeep<Label>("teamPowerText")->Text(), std::to_string(2 * team.pets[1]->Power()));
    std::string slots;
    for (const auto& member : board.teamMemberInfos)
        slots += member->beastIcon->guid.empty() ? "-" : member->beastIcon->guid;
    EXPECT_EQ(slots, "-a--b-");
}

TEST_F(PlayerStateTest, PetsAndTreasuresKeepOrdersOfTheirOwn) {
    // The weak one is added first, so that "strong" in front proves the sorting.
    for (const auto& [guid, power] : {std::pair("weak", 10), {"strong", 90}}) AddPet(guid, "PT00001", power);
    auto& bar = MakeScreen<PetOrderBar>();
    auto& choice = *bar.Object().GetBelow<Dropdown>();
    const auto first = [&] {
        auto pets = Player().pets.Values();
        bar.Arrange(pets);
        return pets.front()->guid;
    };
    int changes = 0;
    bar.changed = [&] { ++changes; };
    EXPECT_EQ(first(), "strong");
    bar.SwitchTo(PetOrderBar::Kind::Treasure);
    EXPECT_EQ(choice.Options().size(), 3u);
    bar.SwitchTo(PetOrderBar::Kind::Pet);
    EXPECT_EQ(choice.Options().size(), 9u);
    // Switching between kinds swaps the options but must not report a choice by the player.
    EXPECT_EQ(changes, 0);
}

}  // namespace
}  // namespace client
