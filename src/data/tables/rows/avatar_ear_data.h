#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A player's ears.
struct avatar_ear_data {
    std::string ep_id, spine_nid, skins;

    RECORD(avatar_ear_data, ep_id, spine_nid, skins)
};

}  // namespace client
