#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A zone to search for eggs: how it opens, which creatures it holds, and what the weather changes. `mob_attr_w` lists
/// weights separated by commas. Text ids: `zone_name`, `unlock_txt`.
struct egg_zone_base {
    std::string zone_id;
    int sno = 0;
    std::string unlock_coefficient, unlock_txt, zone_quest;
    int zone_type = 0;
    std::string zone_name, mob_attr_w;
    int ratio = 0;
    std::string mob_attr_max_r, mob_species_w, mob_group;
    int weather_1 = 0, weather_2 = 0;
    std::string weather_value01, weather_value02, weather_tag01, weather_tag02;
    std::string pity_pet;

    RECORD(egg_zone_base, zone_id, sno, unlock_coefficient, unlock_txt, zone_quest, zone_type, zone_name, mob_attr_w,
           ratio, mob_attr_max_r, mob_species_w, mob_group, weather_1, weather_value01, weather_tag01, weather_2,
           weather_value02, weather_tag02, pity_pet)
};

}  // namespace client
