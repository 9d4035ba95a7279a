#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// One wave of a battleground: who stands at the positions 4 to 6, and on which level.
struct battlefield_data {
    std::string id, battle_ground_id;
    int battle_wave = 0;
    std::string mob_position4, mob_position5, mob_position6;
    int mob_lv4 = 0, mob_lv5 = 0, mob_lv6 = 0;

    RECORD(battlefield_data, id, battle_ground_id, battle_wave, mob_position4, mob_lv4, mob_position5, mob_lv5,
           mob_position6, mob_lv6)
};

}  // namespace client
