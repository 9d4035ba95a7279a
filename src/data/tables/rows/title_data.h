#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A title that players wear. Text id: `qq_id`.
struct title_data {
    std::string title_data_id, title_icon, qq_id, title_animation, title_source;
    int TLE_TYPE = 0;                  ///< its kind, from 1 on
    std::string TLE_FRAME, TLE_COLOR;  ///< the portrait frame that goes with it, and the colour of its name

    RECORD(title_data, title_data_id, title_icon, qq_id, title_animation, title_source, TLE_TYPE, TLE_FRAME, TLE_COLOR)
};

}  // namespace client
