#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Something that floats beside a player.
struct avatar_floating_part_data {
    std::string fl_id, spine_nid, skins;

    RECORD(avatar_floating_part_data, fl_id, spine_nid, skins)
};

}  // namespace client
