#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// An ornament for a player's face.
struct avatar_face_decor_data {
    std::string fd_id, spine_nid, skins;

    RECORD(avatar_face_decor_data, fd_id, spine_nid, skins)
};

}  // namespace client
