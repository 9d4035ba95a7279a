#pragma once

#include <cstdint>

namespace client {

namespace AvatarTool {

/// Whether an item category is one of fashion.
constexpr bool IsSuitType(int category) {
    return category >= 21 && category <= 30;
}

}  // namespace AvatarTool

namespace WeatherTool {

/// Whether stages of an episode type show the weather that the world has.
constexpr bool IsWeatherEffectToWorld(int type) {
    constexpr uint32_t types = 1u << 1 | 1u << 2 | 1u << 3 | 1u << 5 | 1u << 6 | 1u << 7 | 1u << 8 | 1u << 31;
    return type >= 0 && type < 32 && (types >> type & 1);
}

}  // namespace WeatherTool

}  // namespace client
