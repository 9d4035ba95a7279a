#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What new characters of a gender wear. No table of it is loaded.
struct new_char {
    int gender = 0;
    std::string avatar_item;

    RECORD(new_char, gender, avatar_item)
};

}  // namespace client
