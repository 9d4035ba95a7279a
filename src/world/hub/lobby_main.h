#pragma once

#include "ui/framework/neighbours.h"

namespace client {

/// What the player sees first in the hub: a film or the news while the curtain is still down, then whatever waits for
/// him, one after another. Nothing comes before he has got that far in the story.
class LobbyMain : public Component, public ILobby {
    DESCRIBE(LobbyMain, Component)

 public:
    /// Once in a run, whoever asks first.
    static void TryQueueMainHubLoginPopups();
    Task<> PrepareLoginVisibleUi() override;

 private:
    void Enabled() override;
    void Started() override { Begin().Forget(); }
    void FixedUpdate() override;

    Task<> Begin();
    void MarkOpeningCompleteIfNeeded();

    bool isOpeningRecordSent = false;
};

}  // namespace client
