#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// An ability that treasures give. `upgrade_group` names the steps in `equip_upgrade` that lead to `max_lv`. Text ids:
/// `name_id`, `na_des_id`.
struct ability_nur {
    std::string na_id, name_id, na_des_id;
    std::string ef1, ef2, ef3;
    int target1 = 0, target2 = 0, target3 = 0;
    std::string upgrade_group;
    int max_lv = 0;
    std::string skill_illustrate, skill_tag;

    RECORD(ability_nur, na_id, name_id, na_des_id, ef1, target1, ef2, target2, ef3, target3, upgrade_group, max_lv,
           skill_illustrate, skill_tag)
};

}  // namespace client
