#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Something that players hold in the left hand.
struct avatar_L_handobject_data {
    std::string lh_id, spine_nid, skins;

    RECORD(avatar_L_handobject_data, lh_id, spine_nid, skins)
};

}  // namespace client
