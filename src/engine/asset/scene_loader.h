#pragma once

#include <string>

#include "engine/task/cancellation.h"
#include "engine/task/task.h"

namespace engine {

enum class SceneLoad {
    Alone,    ///< the scenes that are open close as it comes
    InPlace,  ///< only the current one does
    Added,    ///< the current one stays so
};

/// Loads the scene "Scenes/{name}" from the catalog and opens it, never in the frame of the call. False when there is
/// no such scene; then everything stays as it is, and so it does when the token is cancelled before the scene opens.
Task<bool> LoadScene(std::string name, SceneLoad how = SceneLoad::Alone, CancelToken token = {});
/// By its place in the list "Scenes/scenes.json".
Task<bool> LoadScene(int index, SceneLoad how = SceneLoad::Alone);

}  // namespace engine
