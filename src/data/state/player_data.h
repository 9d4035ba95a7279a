#pragma once

#include <string>

namespace client {

/// The player's own record on the server.
struct PlayerData {
    std::string area;  ///< where in the world
};

}  // namespace client
