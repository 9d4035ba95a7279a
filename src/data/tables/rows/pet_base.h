#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A kind of pet that players can own. `default_skill` lists skill ids, `mating_time` the breeding times by generation
/// and `resolve` pairs of item and amount that a release gives, all separated by commas. Text ids: `pt_name`,
/// `tag_sub`, `abilityname_id`, `pt_source`.
struct pet_base {
    std::string pt_ID, pt_name, bt_ID;
    int pt_rank = 0, tag_mean = 0;
    std::string tag_sub, abilityname_id, pet_character_lv_item;
    int pet_character_lv_item_count = 0, base_crit = 0, base_dodge = 0, base_physical_DMGratio = 0,
        base_aqua_DMGratio = 0, base_fire_DMGratio = 0, base_wind_DMGratio = 0, base_physical_WEAKratio = 0,
        base_aqua_WEAKratio = 0, base_fire_WEAKratio = 0, base_wind_WEAKratio = 0, resist_paralysis = 0,
        resist_wince = 0, resist_blend = 0, resist_chaos = 0, resist_rage = 0;
    std::string skillpool_id, default_skill, mating_time, resolve;
    int cost_point_1 = 0;
    std::string pt_source;
    int training_count = 0;
    std::string pet_event_0, pet_event_1, pet_event_2, pet_event_3;
    std::string mating_group, mating_sp1, mating_sp2;
    int gacha_pet = 0, training_round = 0, skill_event_weight = 0;
    std::string medal_effect_1, medal_effect_2, medal_effect_3, medal_effect_4;
    std::string awaken_id;

    RECORD(pet_base, pt_ID, pt_name, bt_ID, pt_rank, tag_mean, tag_sub, abilityname_id, pet_character_lv_item,
           pet_character_lv_item_count, base_crit, base_dodge, base_physical_DMGratio, base_aqua_DMGratio,
           base_fire_DMGratio, base_wind_DMGratio, base_physical_WEAKratio, base_aqua_WEAKratio, base_fire_WEAKratio,
           base_wind_WEAKratio, resist_paralysis, resist_wince, resist_blend, resist_chaos, resist_rage, skillpool_id,
           default_skill, mating_time, resolve, cost_point_1, pt_source, training_count, pet_event_0, pet_event_1,
           pet_event_2, pet_event_3, mating_group, mating_sp1, mating_sp2, gacha_pet, training_round,
           skill_event_weight, medal_effect_1, medal_effect_2, medal_effect_3, medal_effect_4, awaken_id)
};

}  // namespace client
