#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Which elements the melee event favours, and by how much. Text ids: `ele_name_QQ`, `ele_discrib_QQ`.
struct melee_preference_info {
    std::string ELM_NONE, ele_name_QQ;
    std::string ele_01_icon, ele_02_icon, ele_03_icon, ele_04_icon, ele_05_icon, ele_06_icon, ele_01_QQ, ele_02_QQ,
        ele_03_QQ, ele_04_QQ, ele_05_QQ, ele_06_QQ, ele_01_value, ele_02_value, ele_03_value, ele_04_value,
        ele_05_value, ele_06_value;
    std::string ele_discrib_QQ;

    RECORD(melee_preference_info, ELM_NONE, ele_name_QQ, ele_01_icon, ele_01_QQ, ele_01_value, ele_02_icon, ele_02_QQ,
           ele_02_value, ele_03_icon, ele_03_QQ, ele_03_value, ele_04_icon, ele_04_QQ, ele_04_value, ele_05_icon,
           ele_05_QQ, ele_05_value, ele_06_icon, ele_06_QQ, ele_06_value, ele_discrib_QQ)
};

}  // namespace client
