#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// During an event, this pair of pets may get a certain young. The file is called event_mating.json.
struct EVENT_mating {
    int num = 0;
    std::string EVENT_ID, mating_pet_01, mating_pet_02, mating_target;
    int target_probability = 0;

    RECORD(EVENT_mating, num, EVENT_ID, mating_pet_01, mating_pet_02, mating_target, target_probability)
};

}  // namespace client
