#pragma once

#include <cstdint>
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
    /// The ticket for coming back after a lost connection.
    virtual void SetReconnectTicket(const std::string& ticket) = 0;
    /// An account of an outside service is bound now.
    virtual void CBind(int bindType, const std::string& bindUuid) = 0;
    /// Takes the app out of the player's Google account.
    virtual void DisconnectGoogle() = 0;
    /// Whether the connection was lost in the hub, where the player then stays. True once.
    virtual bool ConsumePreserve2DHubOnNextReconnectArea() = 0;

    // A change of the game server covers the screen until the new scene is there.
    virtual bool IsChangingServer() const = 0;
    virtual void CompleteSceneReady() = 0;
};

}  // namespace client
