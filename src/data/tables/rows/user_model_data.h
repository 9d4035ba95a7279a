/*
 * Keeps one row as plain values, which RECORD names again for code that handles rows of any class.
 */
#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// How a player of one gender and race looks and strikes.
struct user_model_data {
    std::string id;
    int gender = 0, race = 0;
    std::string path, model, anim_controller, de_skin, de_wea_aid;
    std::string atk_anim_01, atk_anim_02, atk_anim_03, atk_anim_04;
    float atk_anim_offset_x_01 = 0, atk_anim_offset_x_02 = 0, atk_anim_offset_x_03 = 0, atk_anim_offset_x_04 = 0;

    // Each animation is listed next to the offset of the same number, though the struct declares
    // them apart.
    RECORD(user_model_data, id, gender, race, path, model, anim_controller, de_skin, de_wea_aid, atk_anim_01,
           atk_anim_offset_x_01, atk_anim_02, atk_anim_offset_x_02, atk_anim_03, atk_anim_offset_x_03, atk_anim_04,
           atk_anim_offset_x_04)
};

}  // namespace client
