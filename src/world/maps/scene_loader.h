#pragma once

#include <string>
#include <vector>

#include "core/ui_type.h"
#include "engine/task/cancellation.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

/// Knows which screens belong to which scene, and loads scenes with the loading bar, as the way to the game does.
struct SceneLoader {
    static const std::vector<UIType>& ScreensOf(const std::string& sceneName);
    static Task<> ShowSceneUI(std::string sceneName);
    /// Closes all screens. Does nothing when the scene is there already; raises when there is none.
    static Task<> LoadSceneAsync(std::string sceneName, CancelToken token);
};

}  // namespace client
