#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Hair that players wear.
struct avatar_hair_data {
    std::string hair_id, spine_nid, skins;

    RECORD(avatar_hair_data, hair_id, spine_nid, skins)
};

}  // namespace client
