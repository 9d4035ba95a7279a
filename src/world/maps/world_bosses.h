#pragma once

#include <array>
#include <string>

namespace client {

/// A boss whom the whole server fights for a time. His episode is an activity, too.
struct WorldBoss {
    const char *episodeId, *bossId, *npcId;
};
inline constexpr std::array<WorldBoss, 3> worldBosses{
    {{"EP02001", "BO99001", "NC00021"}, {"EP02002", "BO99002", "NC00022"}, {"EP02003", "BO99004", "NC00034"}}};

/// Whether it runs now, by the server's time.
bool IsWorldBossActivityOpen(const std::string& episodeId);
/// The first one who can be fought now; null when there is none.
const WorldBoss* OpenWorldBoss();

}  // namespace client
