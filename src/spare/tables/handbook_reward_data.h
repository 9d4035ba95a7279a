#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What points in the collection book give. No table of it is loaded.
struct handbook_reward_data {
    std::string handbook_id, handbook_group;
    int handbook_type = 0, handbook_action = 0, handbook_pts = 0, rw_id = 0;

    RECORD(handbook_reward_data, handbook_id, handbook_group, handbook_type, handbook_action, handbook_pts, rw_id)
};

}  // namespace client
