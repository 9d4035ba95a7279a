#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// An area of the world and its scene. Text id: `area_name`.
struct area_base {
    std::string area_id, area_Scene, area_name, area_scope, area_msg;
    int area_fight = 0, area_auto = 0;
    std::string area_bgm;

    RECORD(area_base, area_id, area_Scene, area_name, area_scope, area_msg, area_fight, area_auto, area_bgm)
};

}  // namespace client
