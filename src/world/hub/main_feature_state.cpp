#include "world/hub/main_feature_state.h"

#include "app/config.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(MainFeatureState)

void MainFeatureState::Show(const std::string& sceneName) {
    using namespace Config::SceneName;
    if (sceneName == Halloween || IsFightScene(sceneName)) return;
    const bool isShown = sceneName != BrawlIsland;
    playerInfoGroup->Object().SetActive(isShown);
    resourceGroup->Object().SetActive(isShown);
    secondGroup->Object().SetActive(isShown && showSecondGroup && sceneName != BrawlLobby);
}

}  // namespace client
