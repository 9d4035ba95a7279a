#pragma once

#include "engine/base/describe.h"

namespace client {

/// How likely each grade is when pets breed.
struct mating_probability {
    int uid = 0, C_Probability = 0, B_Probability = 0, A_Probability = 0, S_Probability = 0, SS_Probability = 0;

    RECORD(mating_probability, uid, C_Probability, B_Probability, A_Probability, S_Probability, SS_Probability)
};

}  // namespace client
