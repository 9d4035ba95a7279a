#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Something that players hold in the right hand.
struct avatar_R_handobject_data {
    std::string rh_id, spine_nid, skins;

    RECORD(avatar_R_handobject_data, rh_id, spine_nid, skins)
};

}  // namespace client
