/*
 * Looks up the fixed table of world bosses and joins it with the player's activities, in which a
 * boss is found by his episode id, to tell which one is open by the server's time.
 */
#include "world/maps/world_bosses.h"

#include <algorithm>

#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "story/events/activity_data.h"

namespace client {

const WorldBoss* FindWorldBoss(const std::string& episodeId) {
    const auto* found = std::ranges::find(worldBosses, episodeId, &WorldBoss::episodeId);
    return found == worldBosses.end() ? nullptr : found;
}

bool IsWorldBossActivityOpen(const std::string& episodeId) {
    const auto activity = Player().activityData->GetActivityById(episodeId);
    const int64_t now = TimeHelper::GetCurrentServerTimestamp();
    // Both ends count as open; an episode without an activity is closed.
    return activity && activity->timeStampActivityStart <= now && now <= activity->timeStampActivityEnd;
}

const WorldBoss* OpenWorldBoss() {
    // When several run at once, the order of the table decides.
    const auto found = std::ranges::find_if(worldBosses, IsWorldBossActivityOpen, &WorldBoss::episodeId);
    return found == worldBosses.end() ? nullptr : &*found;
}

}  // namespace client
