/*
 * Holds one table row as plain values, with no methods of its own. The fields are declared in
 * groups, and the RECORD line names them once more for code that handles rows of any class.
 */
#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What a fable book changes: a tag and a text for each attribute, fate, special effect and skill. Text id:
/// `fable_from`.
struct user_fable_detail {
    std::string uid;
    // The zeros give a row made without values definite numbers; the strings start empty by
    // themselves.
    int fb_type = 0, fb_type02 = 0, fb_rank = 0;
    // Names go in pairs: fb_hp_tag with fb_hp_qq, and for fates fb_fate_atk with fb_fate_qq_atk.
    std::string fb_photo, fb_hp_tag, fb_hp_qq, fb_atk_tag, fb_atk_qq, fb_def_tag, fb_def_qq, fb_matk_tag, fb_matk_qq,
        fb_mdef_tag, fb_mdef_qq, fb_spd_tag, fb_spd_qq, fb_fate_atk, fb_fate_qq_atk, fb_fate_water, fb_fate_qq_water,
        fb_fate_fire, fb_fate_qq_fire, fb_fate_wind, fb_fate_qq_wind, fb_fate_datk, fb_fate_qq_datk, fb_fate_dwater,
        fb_fate_qq_dwater, fb_fate_dfire, fb_fate_qq_dfire, fb_fate_dwind, fb_fate_qq_dwind, fb_fate_choas,
        fb_fate_qq_choas, fb_fate_rage, fb_fate_qq_rage, fb_fate_para, fb_fate_qq_para, fb_fate_blind, fb_fate_qq_blind,
        fb_fate_flinch, fb_fate_qq_flinch, fb_fate_cri, fb_fate_qq_cri, fb_fate_dod, fb_fate_qq_dod;
    std::string fb_sp_01, fb_sp_02, fb_sp_03, fb_sp_04, fb_sp_qq_01, fb_sp_qq_02, fb_sp_qq_03, fb_sp_qq_04;
    std::string fb_skill_01, fb_skill_02, fb_skill_text_01, fb_skill_text_02;
    std::string skill_id, learnable_pet_qq, fable_from;

    // The order differs from the declarations: here each effect or skill is followed by its text,
    // as fb_sp_01 by fb_sp_qq_01, while the struct declares the four effects first.
    RECORD(user_fable_detail, uid, fb_type, fb_type02, fb_rank, fb_photo, fb_hp_tag, fb_hp_qq, fb_atk_tag, fb_atk_qq,
           fb_def_tag, fb_def_qq, fb_matk_tag, fb_matk_qq, fb_mdef_tag, fb_mdef_qq, fb_spd_tag, fb_spd_qq, fb_fate_atk,
           fb_fate_qq_atk, fb_fate_water, fb_fate_qq_water, fb_fate_fire, fb_fate_qq_fire, fb_fate_wind,
           fb_fate_qq_wind, fb_fate_datk, fb_fate_qq_datk, fb_fate_dwater, fb_fate_qq_dwater, fb_fate_dfire,
           fb_fate_qq_dfire, fb_fate_dwind, fb_fate_qq_dwind, fb_fate_choas, fb_fate_qq_choas, fb_fate_rage,
           fb_fate_qq_rage, fb_fate_para, fb_fate_qq_para, fb_fate_blind, fb_fate_qq_blind, fb_fate_flinch,
           fb_fate_qq_flinch, fb_fate_cri, fb_fate_qq_cri, fb_fate_dod, fb_fate_qq_dod, fb_sp_01, fb_sp_qq_01, fb_sp_02,
           fb_sp_qq_02, fb_sp_03, fb_sp_qq_03, fb_sp_04, fb_sp_qq_04, fb_skill_01, fb_skill_text_01, fb_skill_02,
           fb_skill_text_02, skill_id, learnable_pet_qq, fable_from)
};

}  // namespace client
