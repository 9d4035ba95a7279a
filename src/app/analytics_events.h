#pragma once

#include <string>

#include "engine/base/event.h"

namespace client {

/// What outside services that count how the game is played hear of. Each listens to what it can use; nobody waits for
/// them.
struct AnalyticsEvents {
    // Who plays.
    static inline engine::Event<> loginBegan;  ///< not one that only reconnects
    static inline engine::Event<> loggedOut;
    static inline engine::Event<const std::string&> identified;  ///< the player's guid
    static inline engine::Event<> characterCreated;
    static inline engine::Event<const std::string&> characterRequested, reconnected;  ///< the player's nid

    // What the player reached.
    static inline engine::Event<int> levelArrived, mobiArrived, coinArrived;
    static inline engine::Event<const std::string&> guildArrived;         ///< its id, or no valid one
    static inline engine::Event<bool> tutorialArrived;                    ///< whether it is done
    static inline engine::Event<const std::string&> achievementUnlocked;  ///< the quest's id
};

}  // namespace client
