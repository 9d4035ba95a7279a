#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A test fight during the training: the combat power it asks for, and the points for passing and failing.
struct pet_battle_test {
    std::string uid;
    int training_type = 0, training_count = 0, pet_property = 0, pet_rank = 0;
    std::string cp_range, pass_point_1, pass_point_2, pass_point_3, fail_point_1, fail_point_2, fail_point_3;

    RECORD(pet_battle_test, uid, training_type, training_count, pet_property, pet_rank, cp_range, pass_point_1,
           pass_point_2, pass_point_3, fail_point_1, fail_point_2, fail_point_3)
};

}  // namespace client
