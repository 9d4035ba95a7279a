#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Something that players can do with a thing in the world.
struct interaction {
    int interact_num = 0;
    std::string interact_ID;
    int interact_type = 0;
    std::string interact_effect;

    RECORD(interaction, interact_num, interact_ID, interact_type, interact_effect)
};

}  // namespace client
