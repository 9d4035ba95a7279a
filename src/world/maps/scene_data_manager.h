#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/asset/scene_loader.h"
#include "engine/task/task.h"
#include "ui/framework/scene_transition.h"

namespace client {

using namespace engine;

/// A change of scene behind the curtain.
struct SceneChange {
    std::string sceneName;
    std::function<void()> beforeLoadScene = {};
    bool isAddMode = false;  ///< the open scenes stay
    bool showLoadingText = false;
    bool waitBasic3DReady = false;          ///< for the hub's screen and the player's character
    AsyncAction beforeTransitionExit = {};  ///< with the new scene there, and still covered
};

/// An entry of the list of scene events, which lead the player to a place in another scene.
struct SceneEventType {
    int ID = 0;
    std::string toSceneName, toGameObjectName;
    RECORD(SceneEventType, ID, toSceneName, toGameObjectName)
};

/// Every change of scene of the running game. A scene that is loading already is not loaded twice, and gives way to one
/// that is asked for later.
struct SceneDataManager {
    /// Opens the scene's screens too. When the scene cannot be loaded, the old one and its hub stay, and it raises. It
    /// also does when another scene has come in its place.
    static Task<> LoadSceneWithMainUI(std::string sceneName, bool isAddMode = false);
    static void LoadScene(const std::string& sceneName, bool isShowSenceLoading = false, bool isAddMode = false);
    /// By its place in the list "Scenes/scenes.json"; the scene alone, without its screens.
    static void LoadScene(int sceneID) { engine::LoadScene(sceneID).Forget(); }
    static Task<> LoadSceneWithGlobalTransition(SceneChange change);
    /// For callers that cover the screen themselves.
    static Task<> LoadSceneBehindExistingTransition(SceneChange change);
    /// By its place in the list "Scenes/sceneEvents.json". The player cannot move until the scene is there.
    static void SceneEventLoadScene(int sceneEventID);

    /// Whether the scene is fit to be seen: its hub is open, and in the plaza the player's character was made anew.
    static bool IsBasic3DSceneReady(const std::string& sceneName, int64_t previousMePlayerId);
    /// Gives up after some seconds, with a line in the log.
    static Task<> WaitForSceneTransitionReady(std::string sceneName, int64_t previousMePlayerId);

 private:
    static Task<> LoadCovered(SceneChange change);
    static Task<> LoadWithLoadingScreen(std::string sceneName, bool isShowSenceLoading, bool isAddMode);
};

}  // namespace client
