#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A kind of weather and the stage effect it brings.
struct weather_info {
    int weather_id = 0;
    std::string stage_effect_id, weather_icon, weather_content;

    RECORD(weather_info, weather_id, stage_effect_id, weather_icon, weather_content)
};

}  // namespace client
