/*
 * Moves the player between the yard, the farmhouse and the plaza. Each way goes through GoTo,
 * which notes the target scene, then starts a load that closes the normal and popup screens before
 * it. Only the plaza also waits for the basic 3D to be ready.
 */
#include "game/farm/screens/farm_main_ui.h"

#include "app/config.h"
#include "core/common_services.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/scene_data_manager.h"

namespace client {

REGISTER(FarmMainUI)
REGISTER(FarmDecUI)

namespace {

void GoTo(const std::string& scene) {
    // The name is stored before the load begins, so a second tap for the same scene finds it equal
    // and starts nothing.
    if (std::exchange(CommonServices::curSceneName(), scene) == scene) return;  // he is on his way
    const auto closeScreens = [] {
        UI().CloseNormalAll();
        UI().ClosePopupAll();
    };
    SceneDataManager::LoadSceneWithGlobalTransition({.sceneName = scene,
                                                     .beforeLoadScene = closeScreens,
                                                     .showLoadingText = true,
                                                     .waitBasic3DReady = scene == Config::SceneName::Plaza})
        .Forget();
}

}  // namespace

void FarmMainUI::Visit() {
    GoTo(Config::SceneName::FarmYard);
}

void FarmMainUI::OnShow(const Arg&) {
    CommonServices::ServerManager().SClick.SendData("farm_main", "");
}

void FarmMainUI::OnRetrun() {
    Log::Info("[牧場主介面返回廣場]");
    GoTo(Config::SceneName::Plaza);
}

void FarmMainUI::OnBonus() {
    Log::Info("[佈置]");
    GoTo(Config::SceneName::Farmhouse);
}

}  // namespace client
