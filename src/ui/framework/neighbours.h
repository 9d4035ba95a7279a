#pragma once

#include "app/config.h"
#include "core/common_services.h"
#include "core/neighbour.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

// What the screen manager asks of other parts of the game.

/// The player's character in the plaza.
struct IMyCharacter : Neighbour<IMyCharacter> {
    virtual void StopMePlayerMove(bool safe) = 0;
};

/// The battle.
struct IFight : Neighbour<IFight> {
    /// Whether the player is on a battlefield, or on his way there. He stays after the fight, until he leaves.
    static bool IsOn() { return Config::SceneName::IsFightScene(CommonServices::curSceneName()); }

    /// The fight that has just begun was asked for by a screen, to which it leads back.
    virtual void ComesFromScreen() = 0;
    /// That is fought now, or was the last one.
    virtual int Round() const = 0;
    /// Whether the last one was won; only the first who asks hears of it.
    virtual bool TakeVictory() = 0;
    /// Leaves it for the plaza.
    virtual void BackToSquare() = 0;
};

/// The visible objects of the scene behind the screens.
struct ISceneObjects : Neighbour<ISceneObjects> {
    virtual void SetSceneObjRootActiveForUITransition(bool isActive) = 0;
};

/// The hub, the screen on which the player stands while no other is open.
struct IMainUI {
    /// The back key, with nothing else open.
    virtual void OnEscape() = 0;
    virtual bool IsBlockingGameKeyboardInput() const = 0;

 protected:
    ~IMainUI() = default;
};

/// The hub, as the login leads into it.
struct ILobby : Neighbour<ILobby> {
    /// Opens what the player is to see first.
    virtual Task<> PrepareLoginVisibleUi() = 0;
};

/// A screen with its own answer to a tap beside it.
struct INormalBlockBlankClose {
    virtual bool TryInvokeNormalBlockBlankClose() = 0;

 protected:
    ~INormalBlockBlankClose() = default;
};

}  // namespace client
