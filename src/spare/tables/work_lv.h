#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A level of such work. No table of it is loaded.
struct work_lv {
    int id = 0, work_type = 0, work_growth = 0, lv_need = 0;
    std::string work_area, work_mat_1, work_mat_2, work_mat_3, craft_unlock, sup_unlock, nur_unlock;

    RECORD(work_lv, id, work_type, work_growth, lv_need, work_area, work_mat_1, work_mat_2, work_mat_3, craft_unlock,
           sup_unlock, nur_unlock)
};

}  // namespace client
