#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A picture for the background. Text id: `qq_id`. No table of it is loaded.
struct bg_data {
    int bg_id = 0;
    std::string image, qq_id;

    RECORD(bg_data, bg_id, image, qq_id)
};

}  // namespace client
