/*
 * Decides which full-sighting badge an explore area or one of its zones shows. A zone counts as
 * full when its quest is completed or when the kinds listed for it have all been sighted. The
 * results for an area's day zone and night zone are then merged with the time asked about, and a
 * lookup by zone finds the area first and takes the same path.
 */
#include "world/maps/explore_mendal_state.h"

#include <algorithm>

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/rows/egg_zone_base.h"
#include "data/tables/rows/episode_data.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "game/stages/episode.h"
#include "world/maps/world_state.h"

namespace client::ExploreMendalState {

namespace {

bool IsZoneFullySighted(const std::string& zoneId) {
    const auto& known = *Player().exploreData;
    if (known.IsQuestZoneCompleted(zoneId)) return true;
    const auto* sighted = known.TryGetZoneBeasts(zoneId);
    const auto* zone = Find<egg_zone_base>(zoneId);
    if (!sighted || !zone) return false;
    // A zone whose lists name no valid kind stays false, so an empty table entry earns no badge.
    bool livesAnyone = false;
    for (const auto* list : {&zone->mob_group, &zone->weather_tag01, &zone->weather_tag02})
        for (const auto& kind : Split(*list, ','))
            if (IsValid(kind)) {
                livesAnyone = true;
                if (std::ranges::find(*sighted, kind) == sighted->end()) return false;
            }
    return livesAnyone;
}

// Both halves give AllDay whatever the time. Otherwise the half asked about decides: day full,
// night not, and isDay false gives Empty.
ExploreMendalStateType StateOf(bool day, bool night, bool isDay) {
    if (day && night) return ExploreMendalStateType::AllDay;
    if (isDay) return day ? ExploreMendalStateType::Day : ExploreMendalStateType::Empty;
    return night ? ExploreMendalStateType::Night : ExploreMendalStateType::Empty;
}

}  // namespace

ExploreMendalStateType GetMapClearState(const episode_data& area, bool isDay) {
    if (IsInvalid(area.stage_id_1) || IsInvalid(area.stage_id_2)) {
        Log::Error("[ExploreMendalState] episode 缺少日夜 stageIds，無法判斷全目擊徽章：{}", area.episode_id);
        return ExploreMendalStateType::Empty;
    }
    return StateOf(IsZoneFullySighted(area.stage_id_1), IsZoneFullySighted(area.stage_id_2), isDay);
}

// The column that holds the zone tells day from night, stage_id_1 being the day. A zone in no
// explore area gives Empty.
ExploreMendalStateType GetEggZoneMendalState(const std::string& zoneId) {
    for (const auto* area : Rows<episode_data>())
        if (area->episode_type == EpisodeType::Explore && (area->stage_id_1 == zoneId || area->stage_id_2 == zoneId))
            return GetMapClearState(*area, area->stage_id_1 == zoneId);
    return ExploreMendalStateType::Empty;
}

}  // namespace client::ExploreMendalState
