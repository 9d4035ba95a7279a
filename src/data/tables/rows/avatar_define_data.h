#pragma once

#include <string>
#include <vector>

#include "engine/base/describe.h"

namespace client {

/// The names of an avatar slot.
struct avatar_define_data {
    int slot_id = 0;
    std::vector<std::string> slot_name;

    RECORD(avatar_define_data, slot_id, slot_name)
};

}  // namespace client
