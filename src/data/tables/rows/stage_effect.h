#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What weather, terrain or something special does to a stage. Text ids: `stage_effect_name`, `stage_effect_desc`.
struct stage_effect {
    std::string stage_effect_id, stage_effect_name;
    int stage_effect_type = 0;
    std::string stage_effect_1, stage_effect_2, stage_effect_3, con_desc1, con_desc2, con_desc3;
    int stage_effect_target1 = 0, stage_effect_target2 = 0, stage_effect_target3 = 0;
    std::string stage_effect_desc, stage_effect_icon;

    RECORD(stage_effect, stage_effect_id, stage_effect_name, stage_effect_type, stage_effect_1, stage_effect_target1,
           con_desc1, stage_effect_2, stage_effect_target2, con_desc2, stage_effect_3, stage_effect_target3, con_desc3,
           stage_effect_desc, stage_effect_icon)
};

}  // namespace client
