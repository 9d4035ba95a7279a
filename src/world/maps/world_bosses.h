#pragma once

#include <array>
#include <string>

#include "game/stages/episode.h"

namespace client {

/// A boss whom the whole server fights for a time. His episode is an activity, too.
struct WorldBoss {
    const char *episodeId, *bossId, *npcId;
    BossStagePresentationType presentation;
};
inline constexpr std::array<WorldBoss, 3> worldBosses{
    {{"EP02001", "BO99001", "NC00021", BossStagePresentationType::DarkWitch},
     {"EP02002", "BO99002", "NC00022", BossStagePresentationType::SleepySheep},
     {"EP02003", "BO99004", "NC00034", BossStagePresentationType::AuntTiger}}};

/// Null when that episode is not one of theirs.
const WorldBoss* FindWorldBoss(const std::string& episodeId);

/// Whether it runs now, by the server's time.
bool IsWorldBossActivityOpen(const std::string& episodeId);
/// The first one who can be fought now; null when there is none.
const WorldBoss* OpenWorldBoss();

}  // namespace client
