#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A line of a dialogue. `speaker_args_0` lists arguments separated by commas. Text ids: `speaker_name`, `content`.
struct dialogue_txt_data {
    std::string txt_id, speaker_name, cam_effect, background, speaker_args_0, speaker_args_1, speaker_args_2,
        transition_effect_args, content;

    RECORD(dialogue_txt_data, txt_id, speaker_name, cam_effect, background, speaker_args_0, speaker_args_1,
           speaker_args_2, transition_effect_args, content)
};

}  // namespace client
