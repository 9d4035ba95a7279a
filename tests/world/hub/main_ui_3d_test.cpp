/*
 * Checks the hub screen of the walkable scenes: hiding it and bringing it back, the button for
 * whoever stands near, the fold of the offers and the way back from the festival. Where a test
 * changes shared state, such as the scene name or Player().sceneNpcButton, it sends a notification
 * so that the screen looks again. Results are read from the objects that are active, from the
 * widths, from the recorded meetings and from the requests.
 */
#include "world/hub/main_ui_3d.h"

#include "app/config.h"
#include "data/tables/rows/npc_data.h"
#include "engine/device/screen.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "world/actors/neighbours.h"
#include "world/hub/second_group_fold.h"

namespace client {
namespace {

// Takes the place of the meeting logic: it records whom the button wants to meet and answers with
// canTalk, so that a test can refuse a talk first and allow it later.
struct FakeMeetings : IMeetings {
    bool Meet(const SceneNpcButton& who) override {
        met.push_back(who.npcID);
        return canTalk;
    }
    bool canTalk = true;
    std::vector<std::string> met;
};

struct MainUI3DTest : PlayerStateTest {
    MainUI3DTest() {
        CommonServices::curSceneName() = Config::SceneName::Plaza;
        UI().Show(UIType::MainUI3D).Forget();
        EXPECT_TRUE(Shows(UIType::MainUI3D));
        Step();
    }
    bool IsShown(const char* name) { return UI().GetUI(UIType::MainUI3D)->Object().FindDeep(name)->IsActive(); }
    // Row and list have to be ready before the notification, as that is what brings up the button.
    void Meet(const SceneNpcButton& who) {
        Table<npc_data>().Alter({.npc_id = who.npcID, .npc_icon_id = "house"});
        Player().sceneNpcButton = {who};
        Notify(NotifyKey::ShowSceneNPCButton);
    }
    // Adds up the matching requests over five frames: the request may go out some frames after the
    // tap, and a double one has to be counted too.
    int Looks(const std::string& id) {
        int looks = 0;
        for (int i = 0; i < 5; ++i) {
            looks += int(std::ranges::count(server.TakeRequests(), "SLook(" + id + ")"));
            Step();
        }
        return looks;
    }

    FakeMeetings people;
    Finger finger;
};

TEST_F(MainUI3DTest, ATapBringsBackWhatWasHiddenAndNobodyWalksForIt) {
    finger.Tap("Hide");
    Step();
    EXPECT_TRUE(IsShown("Show"));
    const glm::vec2 middle(Screen::Width() / 2, Screen::Height() / 2);
    finger.Down(middle);
    Step(1);
    EXPECT_TRUE(IsShown("Show")) << "the finger is still down";
    finger.Up(middle);
    EXPECT_TRUE(IsShown("Hide"));
    EXPECT_TRUE(IsShown("MoveBlocker")) << "the ground must not feel this tap";
    // The blocker outlasts the release of the finger and is gone two frames later.
    Step();
    Step();
    EXPECT_FALSE(IsShown("MoveBlocker"));
}

TEST_F(MainUI3DTest, WhoStandsNearHasAButtonToMeetHim) {
    Meet({.npcType = NpcType::ServerNpc, .npcID = "NC1", .oid = "oid-7"});
    people.canTalk = false;
    finger.Tap("Near");
    EXPECT_TRUE(IsShown("Near")) << "so that the player can try again";
    people.canTalk = true;
    finger.Tap("Near");
    EXPECT_THAT(people.met, testing::ElementsAre("NC1", "NC1"));
    EXPECT_FALSE(IsShown("Near"));
}

TEST_F(MainUI3DTest, AnArrowFoldsTheOffersAwayAndBringsThemBack) {
    auto& offers = *UI().GetUI(UIType::MainUI3D)->Object().FindDeep("SecondGroup");
    auto& fold = *offers.Get<MainUISecondGroupFoldController>();
    for (auto* offer : offers.Find("Viewport/Content")->Children()) offer->SetActive(true);
    Step();
    const float open = offers.Rect().Width();
    EXPECT_GT(open, 600) << "six of them";
    fold.ToggleFold();
    // A toggle during the movement is ignored; otherwise the second would undo the first, and the
    // width would not end at 134.
    fold.ToggleFold();  // it is still on its way
    Pass(0.5);
    EXPECT_FLOAT_EQ(offers.Rect().Width(), 134);
    fold.ToggleFold();
    Pass(0.5);
    EXPECT_FLOAT_EQ(offers.Rect().Width(), open);
}

TEST_F(MainUI3DTest, OneWayLeadsBackFromTheFestival) {
    EXPECT_TRUE(IsShown("MiniMap"));
    EXPECT_FALSE(IsShown("Return"));
    CommonServices::curSceneName() = Config::SceneName::MidAutumnFestival;
    Notify(NotifyKey::RefreshMainTopBar);
    EXPECT_FALSE(IsShown("MiniMap"));
    finger.Tap("Return");
    EXPECT_EQ(Looks("NC10000"), 1);
}

}  // namespace
}  // namespace client
