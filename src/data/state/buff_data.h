#pragma once

#include <string>

#include "core/deadline.h"

namespace client {

struct buff_base;

/// Something that strengthens the player for a while.
struct BuffData {
    std::string buff_id;
    Deadline end;
    const client::buff_base* buff_base = nullptr;  ///< null when the tables lack it
};

}  // namespace client
