#pragma once

#include "core/service.h"
#include "data/state/player_data.h"

namespace client {

/// The mirror of what the server knows of the player. Packets fill it; screens and the game only read.
class DataCenter : public ServiceBase {
 public:
    PlayerData playerData;
};

}  // namespace client
