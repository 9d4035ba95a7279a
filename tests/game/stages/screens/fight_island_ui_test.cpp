/*
 * Follows the player to the fight island: searching for others, leaving the harbour, editing the
 * team, and the battlefield's clock and ranking. The search goes out as SMelee requests, 1 to
 * begin and 2 to call it off, and CMelee packets bring the server's side. Requests are taken away
 * when a screen has opened, so that the checks see what the player's own steps have sent.
 */
#include "engine/ui/label.h"
#include "game/stages/team.h"
#include "net/mud_client_mgr.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using boost::json::array;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

struct FightIslandTest : PlayerStateTest {
    FightIslandTest() {
        AddPet("a", "PT00001", 100);
        // Fifteen places: the team's number first, then a pet, and the team's name in the last.
        array team(15, "0");
        team[0] = 1;
        team[1] = "a";
        team[14] = "";
        Receive<DataPacket::CPetParty>(2, team);
    }
    void Open(UIType type) {
        UI().Show(type).Forget();
        EXPECT_TRUE(Shows(type));
        Step();
        server.TakeRequests();
    }
    void Tap(const char* path) {
        Finger().Tap(path);
        Step();
    }
    static std::string Read(UIType screen, const char* path) {
        return UI().GetUI(screen)->Object().Find(path)->Get<Label>()->Text();
    }
};

TEST_F(FightIslandTest, WaitsForOthersUntilThePlayerHasEnough) {
    Open(UIType::FightIslandUI);
    Tap("Search");
    // The team goes out before the search does, and ElementsAre holds them to that order.
    EXPECT_THAT(server.TakeRequests(), ElementsAre(HasSubstr("SPetParty(1, 1"), "SMelee(1, 0)"));
    Receive<DataPacket::CMelee>(1, {30, 2, 4});
    EXPECT_EQ(Read(UIType::FightIslandUI, "Match/Room/Time"), "00:30");
    Tap("Search");
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SMelee(2, 0)"));
    // The search has been called off, so a packet still under way must not start the clock again.
    Receive<DataPacket::CMelee>(1, {20, 3, 4});  // was on its way
    EXPECT_EQ(Read(UIType::FightIslandUI, "Match/Room/Time"), "00:00");
}

TEST_F(FightIslandTest, ASearchOfWhichTheServerDoesNotKnowEnds) {
    Open(UIType::FightIslandUI);
    const auto idle = Read(UIType::FightIslandUI, "Match/Search/Face/Text");
    Tap("Search");
    EXPECT_NE(Read(UIType::FightIslandUI, "Match/Search/Face/Text"), idle);
    // Nothing comes from the server in these 17 seconds, so the search gives up by itself and
    // tells the server so.
    for (int i = 0; i < 17; ++i) Step(1);
    EXPECT_EQ(Read(UIType::FightIslandUI, "Match/Search/Face/Text"), idle);
    EXPECT_THAT(server.TakeRequests(), Contains("SMelee(2, 0)"));
}

TEST_F(FightIslandTest, WhoLeavesTheHarbourWaitsNoLonger) {
    Open(UIType::FightIslandUI);
    Tap("Search");
    Receive<DataPacket::CMelee>(1, {0, 4, 4});
    server.TakeRequests();
    Tap("Search");
    UI().Close(UIType::FightIslandUI);
    Step();
    EXPECT_THAT(server.TakeRequests(), Contains("SMelee(2, 0)"));

    // Without a search there is nothing to call off.
    Open(UIType::FightIslandUI);
    UI().Close(UIType::FightIslandUI);
    Step();
    EXPECT_THAT(server.TakeRequests(), Not(Contains(HasSubstr("SMelee"))));

    Open(UIType::FightIslandUI);
    Tap("Search");
    server.TakeRequests();
    // The search has led somewhere here, so closing the harbour must not call it off.
    Player().area = "4";  // the others are there
    UI().Close(UIType::FightIslandUI);
    Step();
    EXPECT_THAT(server.TakeRequests(), Not(Contains(HasSubstr("SMelee"))));
}

TEST_F(FightIslandTest, TheChosenTeamIsEdited) {
    array team(15, "0");
    team[0] = 2;
    team[14] = "Second";
    Receive<DataPacket::CPetParty>(2, team);
    Open(UIType::FightIslandUI);
    Tap("Team2");
    Tap("Edit");
    ASSERT_TRUE(Shows(UIType::TeamUI));
    EXPECT_TRUE(StepUntil([] { return Read(UIType::TeamUI, "Board/Name") == "Second"; }));
}

TEST_F(FightIslandTest, TheRankingLeavesThePlayerOutAndHidesEmptyRows) {
    CommonServices::curSceneName() = "Scene004";
    Open(UIType::FightIslandBattleUI);
    // 125 seconds are 2 * 60 + 5, shown as 02:05.
    Receive<DataPacket::CMelee>(3, {125});
    // Yan comes second in the packet but stands first on the screen, so the order of arrival does
    // not count. Two players leave the third row hidden.
    Receive<DataPacket::CMelee>(9, {array{"x", "Xu", "1", "1", 3, 10, 1}, array{"y", "Yan", "1", "1", 1, 90, 3}});
    Step();
    EXPECT_EQ(Read(UIType::FightIslandBattleUI, "Clock/Time"), "02:05");
    EXPECT_EQ(Read(UIType::FightIslandBattleUI, "Ranking/Other1/Name"), "Yan");
    const auto& ranking = *UI().GetUI(UIType::FightIslandBattleUI)->Object().Find("Ranking");
    EXPECT_TRUE(ranking.Find("Other2")->IsActive());
    EXPECT_FALSE(ranking.Find("Other3")->IsActive());
}

TEST_F(FightIslandTest, TheBackKeyOnTheBattlefieldAsksWhetherToLeave) {
    CommonServices::curSceneName() = "Scene004";
    Open(UIType::FightIslandBattleUI);
    UI().TryHandleEscape();
    Step();
    EXPECT_TRUE(Shows(UIType::ConfirmMessage));
    EXPECT_TRUE(Shows(UIType::FightIslandBattleUI));
}

}  // namespace
}  // namespace client
