#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A line that someone on the plaza says. `speaker_args_0` lists arguments separated by commas. Text ids:
/// `speaker_name`, `content`.
struct dialogue_square {
    std::string txt_id;
    int autorun_first_event = 0;
    std::string event_options, speaker_name, speaker_args_0, content;

    RECORD(dialogue_square, txt_id, autorun_first_event, event_options, speaker_name, speaker_args_0, content)
};

}  // namespace client
