#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A first name to propose to new players.
struct firstname_data {
    int FN_ID = 0;
    std::string FN_WORD;

    RECORD(firstname_data, FN_ID, FN_WORD)
};

}  // namespace client
