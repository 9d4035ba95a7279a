#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A value that tunes the game.
struct args {
    std::string args_id;
    int args_value = 0;

    RECORD(args, args_id, args_value)
};

}  // namespace client
