#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A way to care for an egg.
struct egg_care_list {
    int care_id = 0;
    std::string action;

    RECORD(egg_care_list, care_id, action)
};

}  // namespace client
