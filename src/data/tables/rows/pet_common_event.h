#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// An event of a training round that ends in a general, small or super success; each point is an attribute with its
/// gain for the three.
struct pet_common_event {
    std::string uid;
    int group_id = 0, custom_type = 0, pet_condition1 = 0, pet_condition2 = 0, event_weight = 0,
        general_success__weight = 0, small_success__weight = 0, super_success__weight = 0;
    std::string train_story;
    int point_1_type = 0;
    std::string general_success_value_1, general_success_value_2, small_success_value_1, small_success_value_2,
        super_success_value_1, super_success_value_2;
    int point_2 = 0, point_3 = 0;
    std::string general_success_value_3, small_success_value_3, super_success_value_3;

    RECORD(pet_common_event, uid, group_id, custom_type, pet_condition1, pet_condition2, event_weight,
           general_success__weight, small_success__weight, super_success__weight, train_story, point_1_type,
           general_success_value_1, small_success_value_1, super_success_value_1, point_2, general_success_value_2,
           small_success_value_2, super_success_value_2, point_3, general_success_value_3, small_success_value_3,
           super_success_value_3)
};

}  // namespace client
