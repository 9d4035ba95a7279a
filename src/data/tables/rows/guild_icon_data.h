#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A part of a guild's emblem: `type` 1 is the sign, 2 its frame.
struct guild_icon_data {
    int guild_id = 0;
    std::string guild_file;
    int type = 0, guild_level = 0;

    RECORD(guild_icon_data, guild_id, guild_file, type, guild_level)
};

}  // namespace client
