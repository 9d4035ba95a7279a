#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A title that players wear. Text id: `qq_id`.
struct title_data {
    std::string title_data_id, title_icon, qq_id, title_animation, title_source;

    RECORD(title_data, title_data_id, title_icon, qq_id, title_animation, title_source)
};

}  // namespace client
