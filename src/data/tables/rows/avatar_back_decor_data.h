#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Something that players wear on their back.
struct avatar_back_decor_data {
    std::string bd_id, spine_nid, skins;

    RECORD(avatar_back_decor_data, bd_id, spine_nid, skins)
};

}  // namespace client
