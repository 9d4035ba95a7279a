#pragma once

namespace client {

/// Back in the scene of the season's cup, after a victory over one of its bosses, the player can send in his record.
void CheckSeasonRecord();

}  // namespace client
