#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// The skills that a pet can learn with their weights in the draw, and one that comes with intimacy.
struct pet_skill_pool {
    std::string skillpool_id;
    std::string skill_01, skill_02, skill_03, skill_04, skill_05, skill_06, skill_07;
    int weight_01 = 0, weight_02 = 0, weight_03 = 0, weight_04 = 0, weight_05 = 0, weight_06 = 0, weight_07 = 0;
    std::string intimacy_skill_01;
    int learn_intimacy_level_01 = 0;

    RECORD(pet_skill_pool, skillpool_id, skill_01, weight_01, skill_02, weight_02, skill_03, weight_03, skill_04,
           weight_04, skill_05, weight_05, skill_06, weight_06, skill_07, weight_07, intimacy_skill_01,
           learn_intimacy_level_01)
};

}  // namespace client
