#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A portrait that players choose. Text ids: `qq_id`, `src_qq`.
struct picture_data {
    int picture_id = 0;
    std::string picture_icon, qq_id;
    int default_turn = 0;
    std::string src_qq;

    RECORD(picture_data, picture_id, picture_icon, qq_id, default_turn, src_qq)
};

}  // namespace client
