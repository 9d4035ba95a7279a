#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A suit that players wear.
struct avatar_suit_data {
    std::string su_id, spine_nid, skins;

    RECORD(avatar_suit_data, su_id, spine_nid, skins)
};

}  // namespace client
