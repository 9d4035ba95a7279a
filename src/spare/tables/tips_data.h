#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A tip for players. No table of it is loaded.
struct tips_data {
    std::string tips_data_id, tips_content, US;

    RECORD(tips_data, tips_data_id, tips_content, US)
};

}  // namespace client
