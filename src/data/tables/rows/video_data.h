#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A video that the story's history lists: the address of its page, or "film:" and the name of one of the game's own.
struct video_data {
    int video_id = 0;
    std::string video_name, video_unlock, video_web;

    RECORD(video_data, video_id, video_name, video_unlock, video_web)
};

}  // namespace client
