#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Something to explore. No table of it is loaded.
struct explore_data {
    std::string explore_id, explore_name, explore_icon, explore_type, explore_type_icon, explore_speciese,
        explore_species_icon, explore_drop1, explore_drop2, explore_reward;

    RECORD(explore_data, explore_id, explore_name, explore_icon, explore_type, explore_type_icon, explore_speciese,
           explore_species_icon, explore_drop1, explore_drop2, explore_reward)
};

}  // namespace client
