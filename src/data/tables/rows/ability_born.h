#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// An innate ability on one of its levels: up to three triggers and whom they reach. Text ids: `abilityname_id`,
/// `abilityDes_id`.
struct ability_born {
    std::string id, bornAbility_id;
    int bornAbility_level = 0;
    std::string abilityname_id, abilityDes_id;
    std::string trigger01, trigger02, trigger03;
    int target1 = 0, target2 = 0, target3 = 0;

    RECORD(ability_born, id, bornAbility_id, bornAbility_level, abilityname_id, abilityDes_id, trigger01, target1,
           trigger02, target2, trigger03, target3)
};

}  // namespace client
