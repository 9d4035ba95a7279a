#include "world/triggers/scene_scripts.h"

#include "engine/device/input.h"
#include "engine/scene/register.h"
#include "world/maps/scene_data_manager.h"

namespace client {

REGISTER(RemoveEvent)
REGISTER(AnyKeyToScene)

/// Of the frames in which a key is held, the first one begins to load; the others join it.
void AnyKeyToScene::Update() {
    if (Input::IsAnythingDown()) SceneDataManager::LoadSceneWithMainUI(sceneName).Forget();
}

}  // namespace client
