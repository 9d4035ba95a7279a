#pragma once

#include <string>

#include "core/neighbour.h"

namespace client {

/// Tells outside services how the game is played. A service overrides what it can use; callers never wait for it.
struct IAnalytics : Neighbour<IAnalytics> {
    virtual void Start() = 0;

    // Who plays.
    virtual void ResetPlayerEventSession() {}
    virtual void Identify(const std::string& /*guid*/) {}
    virtual void Logout() {}
    virtual void UploadLogin(const std::string& /*nid*/) {}
    virtual void UploadCreateCharacter(const std::string& /*nid*/) {}
    virtual void RecordCreateRoleSuccess() {}

    // What the player reached.
    virtual void UpdatePlayerLevel(int) {}
    virtual void UpdateMobiBalance(int) {}
    virtual void UpdateCoinBalance(int) {}
    virtual void UpdateGuildMembership(const std::string& /*guildId*/) {}
    virtual void UpdateTutorialCompletion(bool /*isDone*/) {}
    virtual void TrackUnlockAchievement(const std::string& /*questId*/) {}
};

}  // namespace client
