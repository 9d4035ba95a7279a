/*
 * Checks whom the radar marks and where. The tables and the faked world are filled before the
 * radar is made from its template; the test then moves the player, lets time pass and reads the
 * positions of the active marks.
 */
#include "world/maps/mini_radar_ui.h"

#include "app/const.h"
#include "data/tables/rows/area_base.h"
#include "data/tables/rows/npc_data.h"
#include "engine/asset/borrow.h"
#include "engine/scene/rect_transform.h"
#include "tests/support/fake_world.h"
#include "tests/support/player_state.h"
#include "tests/support/screens.h"

namespace client {
namespace {

struct MiniRadarUITest : PlayerStateTest {
    MiniRadarUITest() {
        CommonServices::curSceneName() = "Meadow";
        Table<area_base>().Alter({.area_id = "7", .area_Scene = "Meadow", .area_scope = "128,96"});
        // They share one position, so that area, type and presence alone tell them apart. NC_SHY
        // drops out by type 0, NC_ELSEWHERE by area 8, and NC_AWAY because the world does not have
        // him yet.
        const auto add = [](const char* id, const char* area, int type) {
            Table<npc_data>().Alter({.npc_id = id, .area_id = area, .npc_position = "50,0,10", .npc_type = type});
        };
        add("NC_HERE", "7", 1);
        add("NC_AWAY", "7", 1);
        add("NC_SHY", "7", 0);
        add("NC_ELSEWHERE", "8", 1);
        world.npcs = {"NC_HERE", "NC_SHY", "NC_ELSEWHERE"};
        const auto loading = Borrow<Template>("UI/Widgets/MiniRadar");
        EXPECT_TRUE(StepUntil([&] { return loading.IsDone(); }));
        radar = &loading.Result()->Make(&TestCanvas());
    }
    std::vector<glm::vec3> Marks() {
        std::vector<glm::vec3> places;
        for (const auto* mark : radar->Find("Window/Marks")->Children())
            if (mark->IsActive()) places.push_back(mark->GetTransform().Position());
        return places;
    }

    FakeWorld world;
    Ref<SceneObject> radar;
};

TEST_F(MiniRadarUITest, WhoLivesHereIsMarkedWhereHeStandsFromThePlayer) {
    Const::Get().playerPos = {44, 0, 10};
    Step();
    const auto middle = radar->Find("Window")->GetTransform().Position();
    ASSERT_EQ(Marks().size(), 1);
    EXPECT_NEAR(Marks()[0].x - middle.x, 18, 0.01) << "six units to the right, three times as large";
    // The player and NC_HERE both have a z of 10, hence no difference in height on the radar.
    EXPECT_NEAR(Marks()[0].y - middle.y, 0, 0.01);

    world.npcs.insert("NC_AWAY");
    // Nothing is reopened or announced: the radar has to notice the newcomer by itself within 1.5
    // seconds.
    Pass(1.5);
    EXPECT_EQ(Marks().size(), 2) << "he has come back";
}

}  // namespace
}  // namespace client
