#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Breeding with a friend's pet. No table of it is loaded.
struct mating {
    std::string id;
    int friend_bst_time = 0, friend_bst_reward = 0, friend_bst_reward_count = 0;

    RECORD(mating, id, friend_bst_time, friend_bst_reward, friend_bst_reward_count)
};

}  // namespace client
