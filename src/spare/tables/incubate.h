#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Waiting times of egg care and training, what ends them early, and the ranges of three states. No table of it is
/// loaded.
struct Incubate {
    std::string id;
    int care_cd = 0, care_cd_reset_item = 0, care_cd_reset_item_count = 0, training_cd = 0, training_cd_item = 0,
        training_cd_reset_item_count = 0, care_advertise_max_time = 0, training_advertise_max_time = 0;
    std::string advertise;
    int state_type1_min = 0, state_type2_min = 0, state_type3_min = 0, state_type1_max = 0, state_type2_max = 0,
        state_type3_max = 0;

    RECORD(Incubate, id, care_cd, care_cd_reset_item, care_cd_reset_item_count, training_cd, training_cd_item,
           training_cd_reset_item_count, care_advertise_max_time, training_advertise_max_time, advertise,
           state_type1_min, state_type1_max, state_type2_min, state_type2_max, state_type3_min, state_type3_max)
};

}  // namespace client
