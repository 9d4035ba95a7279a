#pragma once

#include "core/singleton_base.h"
#include "core/timer.h"
#include "engine/task/task.h"

namespace client {

/// Sets the pace of the frames, and spares dense displays the last bit of sharpness.
class GameLauncher : public Component {
    DESCRIBE(GameLauncher, Component)

 private:
    void Created() override;
    void Started() override;
};

/// The first scene's object that lives on: looks whether the content server answers, and says goodbye at the end.
class CoreSystem : public SingletonBase<CoreSystem> {
    DESCRIBE(CoreSystem, SingletonBase<CoreSystem>, OPERATIONS(CheckQuitGame, ClearData))

 public:
    static void SetTargetFrameRate(int vSyncCount, int frameRate, int frameInterval);

    /// Left alone for so long that the timer, which somebody has to start, ran out. Then the game keeps quiet.
    static bool IsIdle() { return Instance() && Instance()->isIdle; }
    void AlwaysCheckForIdleTimer();
    /// The player is back.
    void ResetIdleTimer();
    RealTimer idleTimer;

    /// Asks the player whether to leave; a second press takes the question back.
    void CheckQuitGame();
    /// Forgets how far the login was.
    void ClearData();

 private:
    void OnAwake() override;
    void Started() override;
    void Quit() override;
    Task<> CheckOnline();

    bool isIdle = false;
};

/// Begins the way to the game.
class Init : public Component {
    DESCRIBE(Init, Component)

 private:
    void Started() override;
};

}  // namespace client
