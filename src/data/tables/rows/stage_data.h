#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A stage to fight on. Its three effects are weather, terrain and a special one; `repeat_drop_id` lists drops
/// separated by commas. Text id: `stage_name`.
struct stage_data {
    std::string stage_id, stage_next, fight_bg_id, fight_bg_id_steam, stage_bgm, stage_name;
    int repeat_entry = 0, round_end = 0;
    std::string stage_res_type, stage_res_variable, stage_effect_1, stage_effect_2, stage_effect_3, stage_challenge_01,
        stage_challenge_02, challenge_reward_01_id, challenge_reward_02_id, first_reward_id, battleground_id;
    int max_wave = 0;
    std::string repeat_drop_id;

    RECORD(stage_data, stage_id, stage_next, fight_bg_id, fight_bg_id_steam, stage_bgm, stage_name, repeat_entry,
           round_end, stage_res_type, stage_res_variable, stage_effect_1, stage_effect_2, stage_effect_3,
           stage_challenge_01, stage_challenge_02, challenge_reward_01_id, challenge_reward_02_id, first_reward_id,
           battleground_id, max_wave, repeat_drop_id)
};

}  // namespace client
