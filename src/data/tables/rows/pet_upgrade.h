#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What a pet needs to awaken to a star, and what it gains. `original_count` is "generation,count" of pets of its own
/// kind, each point "attribute,bonus"; "0" means none.
struct pet_upgrade {
    std::string id;
    int target_star = 0;
    std::string original_count;
    int other_pet_tag = 0, other_pet_rank = 0, other_pet_combat = 0, other_pet_count = 0, coin_count = 0;
    std::string point_1, point_2, point_3, point_4, point_5, point_6;

    RECORD(pet_upgrade, id, target_star, original_count, other_pet_tag, other_pet_rank, other_pet_combat,
           other_pet_count, coin_count, point_1, point_2, point_3, point_4, point_5, point_6)
};

}  // namespace client
