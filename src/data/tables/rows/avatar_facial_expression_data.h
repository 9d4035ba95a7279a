#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// An expression of a player's face.
struct avatar_facial_expression_data {
    std::string fd_id, spine_nid, skins;

    RECORD(avatar_facial_expression_data, fd_id, spine_nid, skins)
};

}  // namespace client
