#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A last name to propose to new players.
struct lastname_data {
    int LN_ID = 0, LN_WORD_COUNT = 0;
    std::string LN_WORD;

    RECORD(lastname_data, LN_ID, LN_WORD_COUNT, LN_WORD)
};

}  // namespace client
