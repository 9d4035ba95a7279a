#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A skill as fights reckon with it. `skill_property` is the element, `skill_tag` the distance, `usage_counts` the
/// uses per fight, `skill_event_1` the skill it can grow into, `skill_nur` a list of treasure abilities separated by
/// commas. Text id: `skill_name`.
struct skill_base_active {
    std::string skill_id, skill_event, skill_name;
    int skill_tag = 0, skill_property = 0, skill_type = 0, atk_target = 0, dmg_arg_1 = 0, dmg_ratio_1 = 0;
    std::string trigger01, trigger02, trigger03;
    int probability1 = 0, probability2 = 0, probability3 = 0, target1 = 0, target2 = 0, target3 = 0;
    int atk_num = 0, critical_ratio = 0, hit_ratio = 0, usage_counts = 0, skill_speed = 0, command_energy = 0,
        skill_rank = 0;
    std::string skill_event_1, skill_nur;

    RECORD(skill_base_active, skill_id, skill_event, skill_name, skill_tag, skill_property, skill_type, atk_target,
           dmg_arg_1, dmg_ratio_1, trigger01, probability1, target1, trigger02, probability2, target2, trigger03,
           probability3, target3, atk_num, critical_ratio, hit_ratio, usage_counts, skill_speed, command_energy,
           skill_rank, skill_event_1, skill_nur)
};

}  // namespace client
