#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A drop group: the rows of `drop_data` from `drop_id_min` to `drop_id_max`.
struct drop_group_data {
    std::string drop_group_id;
    int drop_id_min = 0, drop_id_max = 0;

    RECORD(drop_group_data, drop_group_id, drop_id_min, drop_id_max)
};

}  // namespace client
