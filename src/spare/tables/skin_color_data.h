#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A colour of the skin. No table of it is loaded.
struct skin_color_data {
    int num = 0;
    std::string skin_color;

    RECORD(skin_color_data, num, skin_color)
};

}  // namespace client
