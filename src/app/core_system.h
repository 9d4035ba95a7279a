#pragma once

#include "core/singleton_base.h"
#include "engine/task/task.h"

namespace client {

/// The first scene's object, which lives on: sets the pace of the frames, looks whether the content server answers, and
/// says goodbye at the end.
class CoreSystem : public SingletonBase<CoreSystem> {
    DESCRIBE(CoreSystem, SingletonBase<CoreSystem>, FIELDS(loadPath), OPERATIONS(CheckQuitGame))

 public:
    static void SetTargetFrameRate(int vSyncCount, int frameRate, int frameInterval);
    /// Asks the player whether to leave; a second press takes the question back.
    void CheckQuitGame();

 private:
    void OnAwake() override;
    void Started() override;
    void Quit() override;
    Task<> CheckOnline();

    std::string loadPath;  ///< where the catalog's files come from; empty for none but the device's own
};

/// Begins the way to the game.
class Init : public Component {
    DESCRIBE(Init, Component)

 private:
    void Started() override;
};

}  // namespace client
