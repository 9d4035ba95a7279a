#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A frame for the portrait. Text ids: `qq_id`, `src_qq`.
struct frame_data {
    int frame_id = 0;
    std::string frame_icon, qq_id;
    int default_turn = 0;
    std::string src_qq;

    RECORD(frame_data, frame_id, frame_icon, qq_id, default_turn, src_qq)
};

}  // namespace client
