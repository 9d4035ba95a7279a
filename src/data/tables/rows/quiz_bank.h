#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A question of the quiz and its answer.
struct quiz_bank {
    int qz_num = 0;
    std::string qz_des;
    int qz_ans = 0;

    RECORD(quiz_bank, qz_num, qz_des, qz_ans)
};

}  // namespace client
