/*
 * Checks the automatic choice of a team: the screen gets an empty Team, fills it once the choice
 * is confirmed, and closes. The same pets are offered for the main team and for the season's, so
 * the first round shows that only the season leaves one out.
 */
#include "game/stages/contests.h"
#include "game/stages/team.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

class TeamPreferenceUITest : public PlayerStateTest {};

TEST_F(TeamPreferenceUITest, TheSeasonsTeamHasNobodyWhoFoughtInIt) {
    AddPet("strong", "PT00001", 500);
    AddPet("weak", "PT00002", 100);
    // The list holds kinds, not guids: PT00001 rules out "strong" although its power is the higher
    // one.
    Player().seasonData->rainbowPets = {"PT00001"};
    for (const auto use : {TeamUse::Main, TeamUse::Season}) {
        const auto team = std::make_shared<Team>();
        team->type = use == TeamUse::Season ? Player().TeamNumberOf(use) : 1;
        UI().Show(UIType::TeamPreferenceUI, team).Forget();
        ASSERT_TRUE(Shows(UIType::TeamPreferenceUI));
        Step();
        Finger().Tap("CheckFormation");
        ASSERT_TRUE(Shows(UIType::ConfirmMessage));
        Step();
        Finger().Tap("Confirm");
        const auto isIn = [&](const std::string& guid) {
            return std::ranges::any_of(team->pets, [&](const auto& pet) { return pet && pet->guid == guid; });
        };
        EXPECT_TRUE(isIn("weak"));
        EXPECT_EQ(isIn("strong"), use == TeamUse::Main);
        EXPECT_FALSE(UI().CheckIsShowing(UIType::TeamPreferenceUI));
    }
}

}  // namespace
}  // namespace client
