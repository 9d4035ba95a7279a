#pragma once

#include <string>

#include "core/neighbour.h"

namespace client {

/// What the rest of the program asks of the login.
struct ILogin : Neighbour<ILogin> {
    /// Forgets where it stood, for a new run.
    virtual void RePair() = 0;
    /// The player's data is complete.
    virtual void RecServerReady() = 0;
    /// The server sends the player to another one.
    virtual void MoveToServer(int serverId, const std::string& wsUrl, const std::string& ticket) = 0;
};

}  // namespace client
