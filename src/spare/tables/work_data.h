#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Work for pets. No table of it is loaded.
struct work_data {
    std::string work_id;
    int work_type = 0;
    std::string work_name, work_icon, work_drop, work_lv, work_info;
    int work_time = 0;
    std::string work_mat_1, work_mat_2, work_mat_3;
    int mat_num_1 = 0, mat_num_2 = 0, mat_num_3 = 0;

    RECORD(work_data, work_id, work_type, work_name, work_icon, work_drop, work_lv, work_info, work_time, work_mat_1,
           mat_num_1, work_mat_2, mat_num_2, work_mat_3, mat_num_3)
};

}  // namespace client
