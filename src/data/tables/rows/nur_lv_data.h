#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What an effect of a treasure is worth: (`base_value` + level × `level_value`) / 10.
struct nur_lv_data {
    std::string effect_id;
    int base_value = 0, level_value = 0, max_level = 0;

    RECORD(nur_lv_data, effect_id, base_value, level_value, max_level)
};

}  // namespace client
