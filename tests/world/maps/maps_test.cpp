/*
 * Tests the adventure map as it is dragged, zoomed and moved aside for the panel of a place, and
 * the countdown to the weekly reset of the towers. The constructor sets up a camera, unlocks two
 * episodes and opens the map; most tests then use fingers or the wheel and let frames run. View
 * gives what is visible in map units, Seen gives a place in pixels and has to be asked again after
 * the camera has moved.
 */
#include "core/string_tool.h"
#include "core/time_tools.h"
#include "engine/device/screen.h"
#include "engine/physics/shape.h"
#include "engine/ui/image.h"
#include "game/stages/screens/stage_ui.h"
#include "net/mud_client_mgr.h"
#include "router/ui_arguments.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "world/maps/big_map_ui.h"
#include "world/maps/map_control.h"
#include "world/maps/tower_map.h"

namespace client {
namespace {

using glm::vec2;

/// The map of adventures is open, and all of its places can be visited.
class MapsTest : public PlayerStateTest {
 protected:
    MapsTest() {
        SceneObject::Make("Main Camera").Add<Camera>();
        for (const auto* episode : {"EP00101", "EP00103"}) {
            DataPacket::CEpisodeUnlock unlock;
            unlock.epType = EpisodeType::Adventure;
            unlock.epId = episode;
            unlock.stageId = Find<episode_data>(episode)->stage_id_1;
            Receive(unlock);
        }
        UI().Show(UIType::BigMapUI, MapArgs{MapType::Adventure}).Forget();
        EXPECT_TRUE(Shows(UIType::AdventureMap));
        Rest();
    }

    /// Until no glide goes on.
    static void Rest() { Pass(1); }
    MapControl& Map() { return *Scenes::FindAll<MapControl>().front(); }
    vec2 Seen(const char* place) {
        return vec2(Map().GetCamera().ToScreen(Scenes::Find(place)->GetTransform().Position()));
    }
    /// The part of the map that shows.
    Rectangle View() {
        // The size is half the height of the view, and the aspect turns it into half the width:
        // size 3 at 1280 by 720 shows about 10.7 by 6 units.
        const auto [middle, size] = Map().View();
        const vec2 half = vec2(Map().GetCamera().View().Aspect(), 1) * size;
        return Rectangle::Between(middle - half, middle + half);
    }
    void Visit(const char* place) {
        Finger().Tap(Seen(place));
        ASSERT_TRUE(Shows(UIType::StageUI)) << place;
    }
    void ExpectView(const Rectangle& expected) {
        EXPECT_LT(glm::distance(View().LowerLeft(), expected.LowerLeft()), 0.1f);
        EXPECT_LT(glm::distance(View().UpperRight(), expected.UpperRight()), 0.1f);
    }
};

TEST_F(MapsTest, TheCameraGlidesBesideThePanelAndBack) {
    const auto map = Scenes::FindAll<BoxShape>().front()->Bounds();
    // The panel may cover ground beyond the map's left edge, so just the uncovered part has to lie
    // within. With 0.6 covered and a view 10 wide, the view may begin 6 units left of the map.
    const auto isWithin = [&](float coveredPart) {
        const auto view = View();
        return view.x + coveredPart * view.width > map.x - 0.1f && view.y > map.y - 0.1f &&
               view.Right() < map.Right() + 0.1f && view.Top() < map.Top() + 0.1f;
    };
    for (const char* place : {"EP00101", "EP00103"}) {
        // Moves the view away from where it opened, so that coming back to it later is more than a
        // return to the default.
        Finger().Drag({640, 600}, {500, 500});
        const auto before = View();
        Visit(place);
        auto& panel = *UI().GetComponent<StageUI>(UIType::StageUI);
        vec2 last = Seen(place);
        for (int frame = 0; frame < 60; ++frame) {
            Step(1 / 60.0);
            EXPECT_TRUE(isWithin(panel.MapTransitionPanelRightFixedRatioX())) << place << ", frame " << frame;
            EXPECT_LT(glm::distance(Seen(place), last), 50) << place << " jumps in frame " << frame;
            last = Seen(place);
        }
        EXPECT_LT(glm::distance(last, vec2(1024, 360)), 1) << place;

        Finger().Press(Key::Escape);
        EXPECT_TRUE(StepUntil([] { return !UI().GetUI(UIType::StageUI); }));
        ExpectView(before);
    }
}

TEST_F(MapsTest, AFightLeadsBackToTheOldView) {
    const auto before = View();
    Visit("EP00101");
    Rest();
    EXPECT_LT(View().height, before.height);
    UI().HideNormalAll();
    // The map is told before the panel closes. No frame is stepped until the check, so the old
    // view has to be back at once, without a glide.
    Tell(&IStageMap::PrepareStageUiCloseForBattleReturn);
    UI().Close(UIType::StageUI);
    UI().Display(UIType::BigMapUI);
    ExpectView(before);
    Visit("EP00101");
    Rest();
}

TEST_F(MapsTest, AFingerThatDragsOpensNothing) {
    const auto start = Seen("EP00103");
    Finger().Drag(start, start - vec2(100, 0));
    Step(0.1);
    EXPECT_NEAR(Seen("EP00103").x, start.x - 100, 1);
    EXPECT_FALSE(UI().GetUI(UIType::StageUI));
    for (const int width : {1280, 1680}) {
        Screen::Set({.size = {width, 720}});
        Finger().Drag({640, 360}, {5000, 360}, 20);
        EXPECT_NEAR(View().x, Scenes::FindAll<BoxShape>().front()->Bounds().x, 0.1f) << "at the map's edge";
    }
}

TEST_F(MapsTest, TwoFingersZoom) {
    Finger one{.number = 0}, other{.number = 1};
    one.Down({600, 360});
    other.Down({680, 360});
    const float before = Map().View().size;
    other.Move({900, 360});
    const float nearer = Map().View().size;
    EXPECT_LT(nearer, before);
    // The fingers start 80 apart, go to 300 and come back to 200. As 200 is still more than 80,
    // the view keeps getting nearer: the distance is compared with the first one, not the last.
    other.Move({800, 360});
    EXPECT_LT(Map().View().size, nearer) << "still farther apart than at first";
    // From 20 to 26 the fingers spread a little, but they stay below the 80 they began with, so
    // these moves zoom out.
    for (const float x : {620.f, 622.f, 624.f, 626.f}) other.Move({x, 360});
    EXPECT_GT(Map().View().size, nearer);
}

TEST_F(MapsTest, TheWheelZooms) {
    const float before = Map().View().size;
    Finger::Wheel({640, 360}, {0, 1});
    EXPECT_LT(Map().View().size, before);
    Finger::Wheel({640, 360}, {0, -1});
    EXPECT_NEAR(Map().View().size, before, 0.1f);
}

TEST_F(MapsTest, AnotherDifficultyCoversTheMapOnlyWhileItLoads) {
    UI().GetComponent<BigMapUI>(UIType::BigMapUI)->DisplayLocked(false);
    const auto& cover = *Scenes::Find("Loading")->Get<CanvasGroup>();
    auto& catalog = SmallWorld::InstallWithTroubles();
    for (const bool isEndless : {false, true}) {
        const std::string picture = isEndless ? "endless" : "slow", address = "MapIcon/" + picture + ".png";
        auto episode = *Find<episode_data>(isEndless ? "EP00101" : "EP00201");
        episode.episode_icon = picture;
        Table<episode_data>().Alter(episode);
        // Held before the tap, or the picture could be there before the cover is checked.
        catalog.Hold(address);
        Finger().Tap(isEndless ? "Option0" : "Option1");
        Rest();
        EXPECT_EQ(cover.Alpha(), 1);
        EXPECT_TRUE(cover.BlocksPointers());
        // The slow picture is let through. The endless one is still held, and the cover has to
        // give way after ten more seconds.
        isEndless ? Pass(10) : catalog.Finish(address);
        Rest();
        EXPECT_EQ(cover.Alpha(), 0);
        EXPECT_FALSE(cover.BlocksPointers());
    }
    Finger().Tap("Option1");
    Rest();
    EXPECT_EQ(cover.Alpha(), 0) << "what is there already waits for nothing that was shown before";
    catalog.Finish("MapIcon/endless.png");
    Step();
}

TEST_F(MapsTest, APlaceThatDoesNotOpenLeavesTheMapAlone) {
    // Replaces the panel by one that does not open. The map must stay neither zoomed nor faded,
    // and it must still follow a drag.
    SmallWorld::InstallWithTroubles().files["UI/StageUI.json"] =
        R"({"name": "Broken", "rect": {}, "components": [{"type": "Image"}]})";
    const auto before = View();
    Finger().Tap(Seen("EP00101"));
    Rest();
    ExpectView(before);
    EXPECT_EQ(UI().GetUI(UIType::BigMapUI)->Object().Find("Group")->Get<CanvasGroup>()->Alpha(), 1);
    Finger().Drag({640, 600}, {500, 600});
    EXPECT_GT(View().x, before.x);
}

TEST_F(MapsTest, TowersBeginAnewAfterSaturday) {
    const auto at = [](int day, int hour, int minute, int second) {  // of January 2024, in Taipei
        // Milliseconds become seconds, and taking the offset away turns the clock of Taipei into
        // UTC.
        return DateTime::Of(2024, 1, day, hour, minute, second).milliseconds / 1000 - DateTool::taipeiOffset;
    };
    // The 6th is a Saturday: from 21:15:30 to midnight it is 02:44:30.
    EXPECT_EQ(TowerMap::TimeUntilReset(at(6, 21, 15, 30)), "02:44:30");
    EXPECT_EQ(TowerMap::TimeUntilReset(at(6, 0, 0, 1)), "23:59:59");
    // Before Saturday the text counts days: Sunday the 7th is 6 days before Saturday the 13th, and
    // Friday the 5th is 1 day before the 6th.
    EXPECT_EQ(TowerMap::TimeUntilReset(at(7, 0, 0, 0)), "6 " + Text("36"));
    EXPECT_EQ(TowerMap::TimeUntilReset(at(5, 23, 0, 0)), "1 " + Text("36"));
}

}  // namespace
}  // namespace client
