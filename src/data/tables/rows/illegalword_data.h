#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A word that players may not use.
struct illegalword_data {
    std::string IW_ID, ILL_WORD;

    RECORD(illegalword_data, IW_ID, ILL_WORD)
};

}  // namespace client
