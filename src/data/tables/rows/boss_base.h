/*
 * Holds one boss as a plain row of text keys, a size and whole-number stats, with each field named
 * again in RECORD.
 */
#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A boss to fight: the columns of `mob_base`, a last skill and all its hit points. Text id: `BO_name`.
struct boss_base {
    std::string bo_ID, BO_name, bt_ID, effect_id;
    float pet_size = 0;
    // The six grow values keep the stat order of the base values in beast_base: hp, patk, pdef,
    // matk, mdef, spd. The damage and weakness ratios each run physical, aqua, fire, wind.
    int grow_hp = 0, grow_patk = 0, grow_pdef = 0, grow_matk = 0, grow_mdef = 0, grow_spd = 0, base_crit = 0,
        base_dodge = 0, base_physical_DMGratio = 0, base_aqua_DMGratio = 0, base_fire_DMGratio = 0,
        base_wind_DMGratio = 0, base_physical_WEAKratio = 0, base_aqua_WEAKratio = 0, base_fire_WEAKratio = 0,
        base_wind_WEAKratio = 0, resist_paralysis = 0, resist_wince = 0, resist_blend = 0, resist_chaos = 0,
        resist_rage = 0;
    std::string default_skill, final_skill;
    int total_hp = 0;

    RECORD(boss_base, bo_ID, BO_name, bt_ID, effect_id, pet_size, grow_hp, grow_patk, grow_pdef, grow_matk, grow_mdef,
           grow_spd, base_crit, base_dodge, base_physical_DMGratio, base_aqua_DMGratio, base_fire_DMGratio,
           base_wind_DMGratio, base_physical_WEAKratio, base_aqua_WEAKratio, base_fire_WEAKratio, base_wind_WEAKratio,
           resist_paralysis, resist_wince, resist_blend, resist_chaos, resist_rage, default_skill, final_skill,
           total_hp)
};

}  // namespace client
