#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A text with hints for its writers. No table of it is loaded.
struct qq_data2 {
    std::string QQ_ID, QQ_MSG, US, help01, help02;

    RECORD(qq_data2, QQ_ID, QQ_MSG, US, help01, help02)
};

}  // namespace client
