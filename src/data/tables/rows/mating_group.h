#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Puts one pet into a group of pets that can breed.
struct mating_group {
    int uid = 0;
    std::string groupid, pt_id;

    RECORD(mating_group, uid, groupid, pt_id)
};

}  // namespace client
