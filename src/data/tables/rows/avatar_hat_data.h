#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A hat that players wear; some hide the hair.
struct avatar_hat_data {
    std::string hat_id;
    int gender = 0, hide_hair = 0;
    std::string hide_hair_slot, spine_nid, skins;

    RECORD(avatar_hat_data, hat_id, gender, hide_hair, hide_hair_slot, spine_nid, skins)
};

}  // namespace client
