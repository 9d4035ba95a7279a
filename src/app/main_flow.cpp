/*
 * Moves the program from one flow state to the next, and takes it back to its beginning. A restart
 * first ends the current state, then clears caches, screens, the player's data and connections,
 * and loads the first scene last, when nothing of the old run is left to disturb it.
 */
#include "app/main_flow.h"

#include "app/assets/atlas_mgr.h"
#include "app/assets/res_manager.h"
#include "app/const.h"
#include "app/login_neighbour.h"
#include "core/common_services.h"
#include "core/persistent_root.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/scene/scenes.h"
#include "net/network.h"
#include "net/server_state.h"
#include "ui/framework/loading_ui.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/scene_data_manager.h"

namespace client {

namespace {

ProcessState<MainFlowManager> only;

}  // namespace

MainFlowManager& CommonServices::MainFlowManager() {
    return *only;
}

void MainFlowManager::SetState(std::shared_ptr<MainFlowState> newState) {
    Log::Info("SetState {}", newState->Name());
    // The local pointer keeps the old state alive until Exit has cancelled its token and run
    // OnExit. Meanwhile CurrentState() is null.
    if (const auto old = std::exchange(currentState, nullptr)) old->Exit();
    // Stored before Enter, which may set a further state at once; storing it afterwards would
    // overwrite that one.
    currentState = newState;
    newState->Enter().Forget();
}

void MainFlowManager::RestartGame() {
    Log::Warning("[RestartGame] 設置重啟標記");
    isRestarting = true;
    // What it still loads must not come into the program that begins anew.
    if (const auto old = std::exchange(currentState, nullptr)) old->Exit();
    if (auto* resources = ResManager::Instance()) resources->ClearData();
    if (auto* atlases = AtlasMgr::Current()) atlases->ClearData();
    DataCenter::ClearData();
    DataCenter::isOnDoneLogoAnimation = false;
    Tell(&IMyCharacter::StopMePlayerMove, false);
    UI().CloseAll();
    if (LoadingUI::Showing()) Notify(NotifyKey::HIDE_LOADING_UI);
    Tell(&ILogin::RePair);
    // Whoever plays next is on his way to nobody, and has not asked for an area.
    Const::Get() = {};
    // Called just to clear the flag; the result does not matter.
    CommonServices::ConsumeEnterAreaRequested();
    CommonServices::mainSceneState() = MainSceneState::None;

    auto& dataCenter = Player();
    dataCenter.unlockData->ResetAllKey();  // whoever plays next sees again what opens
    dataCenter.Release();
    dataCenter.Initialize();
    ServerState::SetState(ServerState::NONE);
    CommonServices::Network().CloseAllConnection();

    // Only kept objects marked with MyPersistentRoot go. The one that carries Network is spared
    // and serves the next run too.
    for (auto* object : Scenes::KeptObjects())
        if (object->Get<MyPersistentRoot>() && !object->Get<Network>()) object->Destroy();
    SceneDataManager::LoadScene("Init");
}

}  // namespace client
