#pragma once

#include <string>
#include <vector>

#include "core/ui_type.h"
#include "engine/asset/scene_loader.h"
#include "engine/task/cancellation.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

/// Knows which screens belong to which scene, and tells the loading display how far both are.
struct SceneLoader {
    static const std::vector<UIType>& ScreensOf(const std::string& sceneName);
    static Task<> ShowSceneUI(std::string sceneName);
    /// Only the scene. False when there is none.
    static Task<bool> LoadScene(std::string sceneName, SceneLoad how, CancelToken token);
    /// Closes all screens. Does nothing when the scene is there already; raises when there is none.
    static Task<> LoadSceneAsync(std::string sceneName, CancelToken token);
};

}  // namespace client
