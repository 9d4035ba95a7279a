#pragma once

#include "engine/base/describe.h"

namespace client {

/// What a level of intimacy needs and gives. From the first level with `named` 1 on, the pet may have a nickname.
struct pet_intimacy {
    int level = 0, req_exp = 0, named = 0, add_attribute = 0, add_value = 0, add_hp = 0, add_atk = 0, add_def = 0,
        add_matk = 0, add_mdef = 0, add_spd = 0, medal = 0;

    RECORD(pet_intimacy, level, req_exp, named, add_attribute, add_value, add_hp, add_atk, add_def, add_matk, add_mdef,
           add_spd, medal)
};

}  // namespace client
