#pragma once

#include <string>

#include "core/neighbour.h"

namespace client {

/// Tells outside services how the game is played.
struct IAnalytics : Neighbour<IAnalytics> {
    virtual void Start() = 0;

    // What the player reached.
    virtual void UpdatePlayerLevel(int level) = 0;
    virtual void UpdateMobiBalance(int balance) = 0;
    virtual void UpdateCoinBalance(int balance) = 0;
    virtual void UpdateGuildMembership(const std::string& guildId) = 0;
    virtual void UpdateTutorialCompletion(bool isDone) = 0;
    virtual void TrackUnlockAchievement(const std::string& questId) = 0;
};

}  // namespace client
