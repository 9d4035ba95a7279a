/*
 * Feeds the exploration map with zone states, beasts, counts, sky and an activity, and checks what
 * its areas show. The constructor writes the table rows first, then sets noon and opens the map,
 * so the tests start with an open map that has received no zone states. SetSky decides which zone
 * of an area the badge, the mark and the text on the cloud go by.
 */
#include "world/maps/explore_map.h"

#include "core/time_tools.h"
#include "data/tables/rows/activity_group.h"
#include "data/tables/rows/egg_zone_base.h"
#include "engine/ui/label.h"
#include "tests/support/player_state.h"
#include "world/maps/explore_guest.h"
#include "world/maps/world_state.h"

namespace client {
namespace {

/// Two areas, each with a zone for the day, one for the night and a hidden one.
struct ExploreMapTest : PlayerStateTest {
    enum { Midnight = 1, Noon, Dusk };

    ExploreMapTest() {
        for (const std::string area : {"0", "1"}) {
            for (const std::string zone : {"1", "2", "3"}) {
                egg_zone_base row;
                row.zone_id = "EZ0" + area + zone;
                row.unlock_txt = "opens " + row.zone_id;
                row.mob_group = "PT00001";
                row.weather_1 = 1;
                // Zone 1 names PT00002 here and zone 2 has "0", so the Mark shows by day and not
                // by night.
                row.weather_tag01 = zone == "1" ? "PT00002" : "0";
                Table<egg_zone_base>().Alter(row);
            }
            episode_data row;
            row.episode_id = area == "0" ? "EP03101" : "EP03102";
            row.episode_type = EpisodeType::Explore;
            // The ids are put together: area 0 gets EZ001 for the day and EZ002 for the night.
            // Zone 3 has a row but is left out of the episode.
            row.stage_id_1 = "EZ0" + area + "1";
            row.stage_id_2 = "EZ0" + area + "2";
            Table<episode_data>().Alter(row);
        }
        SetSky(Noon);
        UI().Show(UIType::ExploreMap).Forget();
        EXPECT_TRUE(Shows(UIType::ExploreMap));
    }
    void SetSky(int color, int weather = 1) {
        DataPacket::CDayTime packet;
        packet.skycolor = uint8_t(color);
        packet.weather = uint8_t(weather);
        Receive(packet);
    }
    SceneObject& Find(const std::string& name) { return *UI().GetUI(UIType::ExploreMap)->Object().FindDeep(name); }
    bool IsShown(const std::string& name) { return Find(name).IsActive(); }
    bool HasBadge(const std::string& area) { return Find(area).FindDeep("Clear")->IsActive(); }
    std::string TextOn(const std::string& place, const char* label) {
        return Find(place).FindDeep(label)->Get<Label>()->Text();
    }
};

TEST_F(ExploreMapTest, OneOpenZoneLiftsTheCloudOfItsArea) {
    EXPECT_FALSE(IsShown("EP03101")) << "the server has not told yet";
    // Three states cover the first area alone. The open one is EZ002, the zone of the night, and
    // that is enough at noon as well.
    Receive<DataPacket::CEggHunt>(int(CEggHuntCmd::ZoneStates), {0, 1, 0});
    EXPECT_TRUE(IsShown("EP03101"));
    EXPECT_FALSE(IsShown("Cloud_EZ00"));
    EXPECT_FALSE(IsShown("EP03102")) << "nothing was said of it";
    EXPECT_TRUE(IsShown("Cloud_EZ01"));
    EXPECT_THAT(TextOn("Cloud_EZ01", "Title"), testing::HasSubstr("EZ011"));
    SetSky(Dusk);
    EXPECT_THAT(TextOn("Cloud_EZ01", "Title"), testing::HasSubstr("EZ012"));
}

TEST_F(ExploreMapTest, BadgesAndWeatherGoWithTheZoneOfTheHour) {
    Receive<DataPacket::CEggHunt>(int(CEggHuntCmd::ZoneStates), {1, 1, 0, 1, 1, 0});
    // PT00001 and PT00002 match the mob_group and the weather tag of EZ001, so the badge of the
    // day is there. EZ002 has no tag and gets its badge further down with PT00001 alone.
    Receive<DataPacket::CEggHunt>(int(CEggHuntCmd::ZoneBeasts), {"EZ001", "PT00001", "PT00002"});
    EXPECT_TRUE(HasBadge("EP03101"));
    EXPECT_FALSE(HasBadge("EP03102"));
    EXPECT_TRUE(Find("EP03101").FindDeep("Mark")->IsActive());
    SetSky(Dusk);
    EXPECT_TRUE(IsShown("Night"));
    EXPECT_FALSE(HasBadge("EP03101")) << "its night is not known";
    EXPECT_FALSE(Find("EP03101").FindDeep("Mark")->IsActive());
    Receive<DataPacket::CEggHunt>(int(CEggHuntCmd::ZoneBeasts), {"EZ002", "PT00001"});
    EXPECT_TRUE(HasBadge("EP03101"));
    SetSky(Noon);
    SetSky(Midnight);
    EXPECT_TRUE(IsShown("Day")) << "midnight changes nothing here";
}

TEST_F(ExploreMapTest, ShowsTheCountThatCameLastForEitherZone) {
    // The list holds pairs of zone and count. EZ002 comes after EZ001, so 7 is shown although it
    // is noon. EZ999, no zone of this fixture, and EZ011 without a count must not disturb that.
    Receive<DataPacket::CEggHunt>(int(CEggHuntCmd::ZoneTimes), {"EZ001", 4, "EZ002", 7, "EZ999", 1, "EZ011"});
    EXPECT_THAT(TextOn("EP03101", "Count"), testing::HasSubstr("7"));
    Receive<DataPacket::CEggHunt>(int(CEggHuntCmd::Result), {"IT60001", "EZ001", 5});
    EXPECT_THAT(TextOn("EP03101", "Count"), testing::HasSubstr("5"));
    EXPECT_EQ(Player().GetExplorationTimes("EZ002"), 7);
    // A result without zone and count leaves the number as it was.
    Receive<DataPacket::CEggHunt>(int(CEggHuntCmd::Result), {"IT60001"});
    EXPECT_THAT(TextOn("EP03101", "Count"), testing::HasSubstr("5"));
}

TEST_F(ExploreMapTest, AGuestComesToTheAreaOfAnyOfItsZones) {
    // The name is qualified because the fixture's own Find hides the one of the namespace. EZ013
    // joins the episode so that the hidden zone belongs to an area.
    auto area = *client::Find<episode_data>("EP03102");
    area.stage_id_3 = "EZ013";
    Table<episode_data>().Alter(area);
    // The first entry names the zone and the third the guest, so EZ013 leads to EP03102 and
    // PT00001 becomes the petId.
    Table<activity_group>().Alter({.activity_id = "EVENT108", .activity_coefficient = "EZ013, none, PT00001, 5"});
    const auto now = TimeHelper::GetCurrentServerTimestamp();
    Receive<DataPacket::CActivityCtl>(1, {"EVENT108", 1, now, now + 50, now + 50, boost::json::array{}});
    const auto invited = ExploreGuest::Invited();
    ASSERT_TRUE(invited);
    EXPECT_EQ(invited->areaId, "EP03102");
    EXPECT_EQ(invited->petId, "PT00001");
    SetSky(Noon);
    const auto* guest = UI().GetUI(UIType::ExploreMap)->Object().GetBelow<ExploreGuest>(Among::All);
    EXPECT_TRUE(guest->Object().IsBelow(Find("EP03102")));
}

}  // namespace
}  // namespace client
