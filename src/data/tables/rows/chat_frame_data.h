#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A frame for what a player says in the chat. The last three signs of its id are its place among them. Text id:
/// `qq_id`.
struct chat_frame_data {
    std::string chat_frame_id, qq_id;

    RECORD(chat_frame_data, chat_frame_id, qq_id)
};

}  // namespace client
