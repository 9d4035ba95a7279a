#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What the farm earns by itself, by the episode that the player has reached.
struct idle_income_data {
    std::string episode_id, drop_id;
    int coin = 0, sync_exp = 0;

    RECORD(idle_income_data, episode_id, drop_id, coin, sync_exp)
};

}  // namespace client
