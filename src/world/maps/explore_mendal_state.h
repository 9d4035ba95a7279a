#pragma once

#include <string>

namespace client {

struct episode_data;

/// The badge of those who have sighted every beast that there is in an area: by day, by night, or at any time.
enum class ExploreMendalStateType { Empty = 0, Day = 1, Night = 2, AllDay = 3 };

namespace ExploreMendalState {

/// Of a whole area, as its place on the map shows it now.
ExploreMendalStateType GetMapClearState(const episode_data& area, bool isDay);
/// Of one of its zones.
ExploreMendalStateType GetEggZoneMendalState(const std::string& zoneId);

}  // namespace ExploreMendalState

}  // namespace client
