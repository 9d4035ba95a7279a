#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Something to achieve on a stage besides winning.
struct stage_challenge {
    std::string challenge_id;
    int challenge_action = 0, challenge_target = 0, challenge_require = 0;
    std::string challenge_con_desc;

    RECORD(stage_challenge, challenge_id, challenge_action, challenge_target, challenge_require, challenge_con_desc)
};

}  // namespace client
