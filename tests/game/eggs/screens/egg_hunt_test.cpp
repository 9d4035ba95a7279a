/*
 * Tests how bait raises the chances of an egg search, and plays searches on the zone screen
 * against scripted server answers. Zone() builds the table row that the tests share. The fixture
 * alters the table before it shows the screen, hands out ten bait and drops the requests sent so
 * far, so a test sees just what its own taps cause. The server's part is played by Receive, so an
 * answer comes when the test feeds it in.
 */
#include "data/tables/rows/egg_zone_base.h"
#include "data/tables/rows/episode_data.h"
#include "data/tables/table.h"
#include "game/eggs/screens/egg_chances.h"
#include "game/eggs/screens/egg_zone_ui.h"
#include "net/mud_client_mgr.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "world/maps/explore_mendal_state.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;
using testing::IsEmpty;

// Two mobs come from mob_group and a third from weather_tag02. The 0 after it counts as no mob,
// since three sightings complete the zone further down.
egg_zone_base Zone(const char* chances, int ratio, const char* highest) {
    egg_zone_base zone;
    zone.zone_id = "EZ001";
    zone.mob_attr_w = chances;
    zone.ratio = ratio;
    zone.mob_attr_max_r = highest;
    zone.mob_group = "PT00001,PT00002";
    zone.weather_tag02 = "PT00003,0";
    zone.weather_2 = 2;
    return zone;
}

TEST(EggChancesTest, BaitRaisesAChanceUpToItsLimit) {
    // With a ratio of 3, three bait add one percent: 8 bait give 10 + 2 = 12, and 100 bait would
    // take 7.5 past the limit of 15. The most that helps is (15 - 10) * 3 = 15. Another 2 are let
    // through because they add no whole percent, but 18 would make 16.
    const EggChances chances(Zone("10,7.5,x", 3, "15"));
    EXPECT_EQ(chances.TextOf(0, 8), "12%");
    EXPECT_EQ(chances.TextOf(1, 100), "15%");
    EXPECT_EQ(chances.TextOf(2), "N/A");
    EXPECT_EQ(chances.MostBait(0), 15);
    EXPECT_FALSE(chances.IsTooMuch(0, 17));
    EXPECT_TRUE(chances.IsTooMuch(0, 18));
    // A ratio of 0 means that bait has no effect, so nothing may be divided by it.
    const EggChances useless(Zone("10,20,30", 0, "90"));
    EXPECT_EQ(useless.TextOf(0, 50), "10%");
    EXPECT_EQ(useless.MostBait(0), 0);
}

class EggHuntTest : public PlayerStateTest {
 protected:
    EggHuntTest() {
        Table<egg_zone_base>().Alter(Zone("30,30,40", 2, "90"));
        Receive<DataPacket::CEggHatch>(3, {1, 1});
        Bait(10);
        UI().Show(UIType::EggZoneUI, "EZ001").Forget();
        EXPECT_TRUE(Shows(UIType::EggZoneUI));
        Step();
        server.TakeRequests();
    }
    void Bait(int amount) {
        DataPacket::CMaterialUpdate bait;
        bait.guid = "IT40007";
        bait.amount = amount;
        Receive(bait);
    }
    std::vector<std::string> Requests() {
        Pass(0.1);
        return server.TakeRequests();
    }
};

TEST_F(EggHuntTest, BaitGoesIntoOneSearchOnly) {
    Finger().Tap("BaitBtn");
    Finger().Tap(*Scenes::Find("Genus")->Find("Fire"));
    // The chances would take (90 - 30) * 2 = 120 bait, but the player has ten, and so ten are
    // sent.
    Finger().Tap("Max");
    Finger().Tap("Apply");
    Finger().Tap("searchBtn");
    EXPECT_THAT(Requests(), ElementsAre("SEggHunt(EZ001, 2, [\"IT40007\",10])")) << "it waits for the answer";
    Bait(0);
    Receive<DataPacket::CEggHunt>(3, {"IT00900", "EZ001", 4});
    EXPECT_EQ(Player().GetExplorationTimes("EZ001"), 4);
    ASSERT_TRUE(Shows(UIType::ComnUI_GetEgg));
    UI().Close(UIType::ComnUI_GetEgg);
    Step();
    Finger().Tap("searchBtn");
    EXPECT_THAT(Requests(), ElementsAre("SEggHunt(EZ001, 0, [\"\"])"));
    // A "0" in the place of the egg means that nothing was found. The visit still counts, but no
    // animation may start.
    Receive<DataPacket::CEggHunt>(3, {"0", "EZ001", 5});
    Step();
    EXPECT_FALSE(UI().CheckIsShowing(UIType::EggFound_Animation)) << "there is nothing to show";
}

TEST_F(EggHuntTest, AFullHatcheryFindsNothing) {
    // The fixture opened two boxes, and both are filled here. The client has to notice that
    // itself, without asking the server.
    Receive<DataPacket::CEggHatch>(1, Rows({{1, "IT00900", 1, 1}, {2, "IT00900", 1, 1}}));
    Finger().Tap("searchBtn");
    EXPECT_TRUE(Shows(UIType::ConfirmMessage));
    EXPECT_THAT(Requests(), IsEmpty());
}

TEST_F(EggHuntTest, ThePanelComesAndGoesWithTheMap) {
    auto& screen = *UI().GetComponent<EggZoneUI>(UIType::EggZoneUI);
    const float home = screen.MapTransitionPanelRightFixedRatioX();
    EXPECT_NEAR(home, 0.5, 0.1);
    // While this is set, Show leaves the panel beyond the edge, at a negative ratio, so that the
    // transition can bring it in.
    MapSidePanel::isEnterPending = true;
    screen.Show("EZ001");
    EXPECT_LT(screen.MapTransitionPanelRightFixedRatioX(), 0);
    const auto coming = screen.PlayMapEnterTransitionAsync(0.3f);
    Step(0.1);
    // The way in takes 0.3 seconds and is cut off after 0.1. Both tasks must still end, or whoever
    // awaits them would hang, and the later one decides where the panel stays.
    const auto going = screen.PlayMapExitTransitionAsync(0.3f);  // the player turns back at once
    EXPECT_TRUE(StepUntil([&] { return coming.IsDone() && going.IsDone(); }));
    EXPECT_LT(screen.MapTransitionPanelRightFixedRatioX(), 0);
    screen.Show("EZ001");
    EXPECT_FLOAT_EQ(screen.MapTransitionPanelRightFixedRatioX(), home);
}

TEST_F(EggHuntTest, WhoHasSightedAllGetsTheBadge) {
    // The badge looks at both stages of the area: EZ001 alone gives Day, and EZ002 on top of it
    // gives AllDay.
    Table<episode_data>().Alter([] {
        episode_data area;
        area.episode_id = "EP03101";
        area.episode_type = 31;
        area.stage_id_1 = "EZ001";
        area.stage_id_2 = "EZ002";
        return area;
    }());
    using enum ExploreMendalStateType;
    Receive<DataPacket::CEggHunt>(2, {"EZ001", "PT00001", "PT00002"});
    EXPECT_EQ(ExploreMendalState::GetEggZoneMendalState("EZ001"), Empty) << "the rare guest is missing";
    Receive<DataPacket::CEggHunt>(2, {"EZ001", "PT00001", "PT00002", "PT00003"});
    EXPECT_EQ(ExploreMendalState::GetEggZoneMendalState("EZ001"), Day);
    auto night = Zone("30,30,40", 2, "90");
    night.zone_id = "EZ002";
    Table<egg_zone_base>().Alter(night);
    Receive<DataPacket::CEggHunt>(2, {"EZ002", "PT00001", "PT00002", "PT00003"});
    EXPECT_EQ(ExploreMendalState::GetEggZoneMendalState("EZ002"), AllDay);
}

}  // namespace
}  // namespace client
