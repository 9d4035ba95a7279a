#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What pets find by themselves, by episode. No table of it is loaded.
struct pet_scavenging {
    std::string episode_id, drop_id;
    int coin = 0, sync_exp = 0, sync_catal = 0, sync_coin = 0;

    RECORD(pet_scavenging, episode_id, drop_id, coin, sync_exp, sync_catal, sync_coin)
};

}  // namespace client
