#pragma once

#include "engine/base/describe.h"

namespace client {

/// The limits of one way of training.
struct training_restrict {
    int training_type = 0, uid = 0, lower_point = 0, restrict_point = 0;

    RECORD(training_restrict, training_type, uid, lower_point, restrict_point)
};

}  // namespace client
