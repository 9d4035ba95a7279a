#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// How a fight shows a buff or debuff: when it is added, when it works, and whom it comes from. `effect_icon` lists
/// icons separated by commas. Text id: `effect__desc`.
struct effect_info {
    std::string effect_id, effect__desc, effect_icon;
    int show_timing_add = 0, work_timing_add = 0, effect_area = 0;

    RECORD(effect_info, effect_id, effect__desc, effect_icon, show_timing_add, work_timing_add, effect_area)
};

}  // namespace client
