#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A body that players dress.
struct avatar_data {
    std::string id, aid;
    int gender = 0;
    std::string skel_aid;

    RECORD(avatar_data, id, aid, gender, skel_aid)
};

}  // namespace client
