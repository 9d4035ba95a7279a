#pragma once

#include <string>

#include "engine/task/task.h"

namespace client {

/// Whether the player is changing to another server, which covers the screen until its first scene is there.
struct ChangeServerTransition {
    static constexpr float ChangeServerTransitionTimeoutSeconds = 30;

    static bool IsRunning();
    /// 0 while none runs.
    static int TargetServerId();

    static void Begin(int targetServerId);
    /// Goes on when the scene is there, the change was given up, or it took too long.
    static engine::Task<> WaitForSceneReadyAsync();
    static void CompleteSceneReady();
    static void Abort(const std::string& reason);
    /// Puts the curtain over what has opened meanwhile.
    static void BringLoadingToFront();

 private:
    static void Reset();
};

}  // namespace client
