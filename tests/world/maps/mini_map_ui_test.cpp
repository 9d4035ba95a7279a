/*
 * Opens the small map in a faked world and checks what a tap on a place does, on foot or in
 * flight, and which places carry a mark. A choice shows in world.walk, in the auto-walk fields of
 * Const or in the requests to the server. Marks follow the CMiniMap packets and, for the
 * tournament, a day kept in PlayerSetting.
 */
#include "world/maps/mini_map_ui.h"

#include "app/const.h"
#include "core/settings/player_setting.h"
#include "tests/support/fake_world.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "world/maps/world_state.h"

namespace client {
namespace {

struct MiniMapUITest : PlayerStateTest {
    MiniMapUITest() { world.AddPlace("Museum", "NC00006", {9, 0, 0}); }

    void Open() {
        UI().Show(UIType::MiniMapUI).Forget();
        EXPECT_TRUE(Shows(UIType::MiniMapUI));
        Step();
    }
    static SceneObject& Find(const std::string& path) { return *UI().GetUI(UIType::MiniMapUI)->Object().Find(path); }
    static bool IsShown(const char* path) { return Find(path).IsSwitchedOn(); }
    void Flag(int place, int flag) {
        DataPacket::CMiniMap packet;
        packet.cmd = uint8_t(place);
        packet.flag = uint8_t(flag);
        Receive(packet);
    }

    FakeWorld world;
    Finger finger;
};

TEST_F(MiniMapUITest, ThePlayerWalksToThePlaceThatHeChooses) {
    world.npcs = {"NC00006"};
    Open();
    finger.Tap(Find("Map/Places/Museum"));
    Step();
    EXPECT_EQ(world.walk, glm::vec3(1, 2, 1)) << "where its keeper can be talked to, on the ground";
    EXPECT_EQ(Const::Get().AutoWalkByNpcID, "NC00006");
    EXPECT_TRUE(Const::Get().isAutoWalkByMiniMapMode);
    EXPECT_FALSE(UI().CheckIsShowing(UIType::MiniMapUI));
}

TEST_F(MiniMapUITest, WhereNoWayLeadsNobodyWaitsForHim) {
    // Without a way no trace of the choice may remain, or a keeper would be recorded for a walk
    // that does not start.
    world.hasWay = false;
    Open();
    finger.Tap(Find("Map/Places/Museum"));
    Step();
    EXPECT_EQ(Const::Get().autoWalk, AutoWalkMode::none);
    EXPECT_EQ(Const::Get().AutoWalkByNpcID, "");
}

TEST_F(MiniMapUITest, HeFliesWhileHisSwitchIsOnAlsoTheNextTime) {
    Open();
    finger.Tap("Switch");
    // Closing the map and opening it again shows that the switch outlives the screen.
    UI().Back();
    Step();
    Open();
    finger.Tap(Find("Map/Places/Museum"));
    std::vector<std::string> requests;
    EXPECT_TRUE(StepUntil([&] {
        requests = server.TakeRequests();
        return std::ranges::count(requests, "SClick(lobby_map, NC00006)") > 0;
    }));
    EXPECT_FALSE(world.walk);
}

TEST_F(MiniMapUITest, OneOfTheTwoBossesIsMarked) {
    constexpr auto first = "Map/Places/Boss/Here", second = "Map/Places/Boss02/Here";
    // The first boss keeps its flag of 1 to the end; once the second has one too, the mark moves
    // to the second alone. That happens while the map is open, without showing it anew.
    Flag(MiniMap::UnlimitedHealthBoss1, 1);
    Flag(MiniMap::UnlimitedHealthBoss2, 0);
    Open();
    EXPECT_TRUE(IsShown(first) && !IsShown(second));
    Flag(MiniMap::UnlimitedHealthBoss2, 1);
    EXPECT_TRUE(!IsShown(first) && IsShown(second));
    Flag(MiniMap::Incubator, 1);
    EXPECT_TRUE(IsShown("Map/Places/Incubator/Dot"));
}

TEST_F(MiniMapUITest, TheCupIsMarkedUntilHeGoesThereAndAgainTheNextDay) {
    // Leaves the map closed, so that each look opens it afresh.
    const auto isMarked = [this] {
        Open();
        const bool isOn = IsShown("Map/Places/Tournament/Here");
        UI().Back();
        Step();
        return isOn;
    };
    EXPECT_TRUE(isMarked());
    Open();
    finger.Tap("GoToSeason");
    Step();
    EXPECT_FALSE(isMarked());
    // Any day of a month becomes a different one: 5 gives 6, 28 gives 1 and 31 gives 4. The mark
    // is back because the stored day has changed.
    PlayerSetting::Display::RainbowClickDay.Set(PlayerSetting::Display::RainbowClickDay() % 28 + 1);  // another one
    EXPECT_TRUE(isMarked());
}

}  // namespace
}  // namespace client
