#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A buff that the player has for some time. Text ids: `buff_name`, `buff_desc`.
struct buff_base {
    std::string buff_id, buff_name;
    int duration_type = 0, buff_duration = 0;
    std::string buff_coeff, buff_desc, buff_icon;

    RECORD(buff_base, buff_id, buff_name, duration_type, buff_duration, buff_coeff, buff_desc, buff_icon)
};

}  // namespace client
