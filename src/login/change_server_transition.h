#pragma once

#include "engine/task/task.h"

namespace client {

/// The way to another server: a new login behind the loading picture, which covers the screen until the first scene of
/// that server is there.
struct ChangeServerTransition {
    static constexpr float ChangeServerTransitionTimeoutSeconds = 30;

    /// Goes on when the picture is gone; true when the scene came in time.
    static engine::Task<bool> Begin(int targetServerId);
    static bool IsRunning();
    /// Where it leads, while it runs.
    static int TargetServerId();
    static void CompleteSceneReady();
    /// The login there has failed, and the player is on its page.
    static void GiveUp();
};

}  // namespace client
