/*
 * Sends the player from area to area as the server would and checks in which scene he ends up.
 * That depends on the scene he is in, on whether he had asked to go and on the mode of the season;
 * the hub screen follows once no other screen lies over it. The last test takes a scene file away
 * to see the change undone.
 */
#include "game/stages/contests.h"
#include "tests/support/player_state.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/scene_loader.h"

namespace client {
namespace {

/// The server tells where the player is.
class AreasTest : public PlayerStateTest {
 protected:
    void Announce(const std::string& area) {
        DataPacket::CPropStr packet;
        packet.propId = int(CPropStrType::Area);
        packet.data = area;
        Receive(packet);
    }
};

TEST_F(AreasTest, LeadToTheirScenesOrKeepThePlayerInTheHub) {
    // Area 2 shows what the mode does: in the hard season it leads to Scene005, the scene of area
    // 5. Area 7 leads nowhere, even on request.
    const struct {
        const char *from, *area;
        bool isRequested, isHardSeason;
        const char* to;
    } cases[] = {{"LoginPage", "3", false, false, "MainScene"}, {"MainScene", "3", true, false, "Scene003"},
                 {"MainScene", "1", false, false, "Scene001"},  {"Scene001", "2", true, true, "Scene005"},
                 {"Scene001", "5", true, false, "Scene005"},    {"Scene001", "7", true, false, "Scene001"},
                 {"Scene001", "51", false, false, "Scene051"}};
    for (const auto& [from, area, isRequested, isHardSeason, to] : cases) {
        CommonServices::curSceneName() = from;
        Player().seasonData->SetRainbowMode(isHardSeason ? 2 : 1);
        if (isRequested) CommonServices::MarkEnterAreaRequested();
        Announce(area);
        EXPECT_TRUE(StepUntil([] { return !UI().IsSceneTransitionRunning(); }));
        Pass(0.1);
        EXPECT_EQ(CommonServices::curSceneName(), to) << from << " " << area;
        // The request must be used up by the announcement, also where the player stays, or it
        // would count for the next one.
        EXPECT_FALSE(CommonServices::ConsumeEnterAreaRequested());
    }
}

TEST_F(AreasTest, ANewCharactersDataIsCompleteWhileTheCurtainFalls) {
    DataPacket::CSignal dataComplete;
    dataComplete.signalId = 1;
    CommonServices::curSceneName() = "Scene000";
    Receive(dataComplete);
    // The signal gets no answer before an area is announced. Afterwards it gets one while the
    // scene is still changing, as no frame is stepped in between.
    EXPECT_THAT(server.TakeRequests(), testing::IsEmpty());
    Announce("1");
    Receive(dataComplete);
    EXPECT_THAT(server.TakeRequests(), testing::Contains("SSignal(2)"));
}

TEST_F(AreasTest, TheHubComesOnlyAfterAScreenThatOpensOnTheWay) {
    CommonServices::curSceneName() = "Scene001";
    UI().Show(UIType::MailUI).Forget();
    ASSERT_TRUE(Shows(UIType::MailUI));
    const auto arrival = SceneLoader::ShowSceneUI("Scene001");
    EXPECT_TRUE(StepUntil([&] { return arrival.IsDone(); }));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::MainUI3D));
    UI().Close(UIType::MailUI);
    EXPECT_TRUE(UI().CheckIsShowing(UIType::MainUI3D));
}

TEST_F(AreasTest, ASceneThatDoesNotLoadLeavesThePlayerWhereHeIs) {
    Lose("Scenes/Scene001.json");
    CommonServices::curSceneName() = Scenes::Open("MainScene").Name();
    CommonServices::MarkEnterAreaRequested();
    Announce("1");
    // The new name is set at once and taken back when the scene turns out not to load.
    EXPECT_EQ(CommonServices::curSceneName(), "Scene001");
    EXPECT_TRUE(StepUntil([] { return CommonServices::curSceneName() == "MainScene"; }));
}

}  // namespace
}  // namespace client
