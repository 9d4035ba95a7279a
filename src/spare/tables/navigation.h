#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A way to a character of the game. No table of it is loaded.
struct navigation {
    int id = 0;
    std::string navigation_group, navigation_name, npc_id, npc_pos;
    int type = 0;

    RECORD(navigation, id, navigation_group, navigation_name, npc_id, npc_pos, type)
};

}  // namespace client
