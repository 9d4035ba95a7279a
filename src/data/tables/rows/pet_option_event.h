#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// An event of a training round that lets the player choose.
struct pet_option_event {
    std::string uid;
    int groupid = 0, second_group = 0, custom_type = 0, pet_condition1 = 0, pet_condition2 = 0, event_condition = 0;
    std::string condition_value1, condition_value2;
    int event_weight = 0, event_type = 0;
    std::string type_value, event_story;

    RECORD(pet_option_event, uid, groupid, second_group, custom_type, pet_condition1, pet_condition2, event_condition,
           condition_value1, condition_value2, event_weight, event_type, type_value, event_story)
};

}  // namespace client
