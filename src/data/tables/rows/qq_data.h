#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A text in the game's languages.
struct qq_data {
    std::string QQ_ID, TW, US;

    RECORD(qq_data, QQ_ID, TW, US)
};

}  // namespace client
