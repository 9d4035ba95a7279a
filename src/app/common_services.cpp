/*
 * Gives the rest of the program one place to reach its shared services. Some accessors forward to
 * singletons or the service container, others hand out what the process-wide state here holds.
 * Initialize brings the services up early, while the atlas manager comes later through
 * InitAtlasMgr, so AtlasMgr() gives null until that has loaded.
 */
#include "app/common_services.h"

#include <utility>

#include "app/assets/atlas_mgr.h"
#include "app/assets/object_loader.h"
#include "app/debug_log_file.h"
#include "app/main_flow.h"
#include "app/settings/player_setting.h"
#include "core/notify_proxy.h"
#include "engine/base/process_state.h"
#include "game/fight/fight_controller.h"
#include "game/fight/fight_manager.h"
#include "login/analytics/analytics_services.h"
#include "login/login_manager.h"
#include "login/notification_manager.h"
#include "net/network.h"
#include "ui/system/event_center.h"

namespace client {
namespace {

struct State {
    std::unique_ptr<client::LoginManager> login;
    client::MainFlowManager flow;
    Ref<client::AtlasMgr> atlasMgr;
    MainSceneState mainSceneState = MainSceneState::None;
    std::string curSceneName = "Init";
    bool enterAreaRequested = false;
};
ProcessState<State> state;

}  // namespace

NotifyProxy& CommonServices::NotifyProxy() {
    return ServiceInstance::Default().GetService<client::NotifyProxy>();
}

LoginManager& CommonServices::LoginManager() {
    // Made at the first call, so it does not matter who asks first. Initialize drops the result
    // and calls it just to have the manager early.
    if (!state->login) state->login = std::make_unique<client::LoginManager>();
    return *state->login;
}

MainFlowManager& CommonServices::MainFlowManager() {
    return state->flow;
}

void CommonServices::Initialize() {
    EventCenter::GetInstance();
    LoginManager();
    ServiceInstance::Default().GetService<FightManager>();  // hears of fights from now on
    FightController::Get();
    StartAnalytics();
    NotificationManager::Init();
}

AtlasMgr* CommonServices::AtlasMgr() {
    return state->atlasMgr.Get();
}

void CommonServices::SetAtlasMgr(client::AtlasMgr* manager) {
    state->atlasMgr = manager;
}

Task<> CommonServices::InitAtlasMgr() {
    // Once a manager is set, further calls end here without loading again.
    if (AtlasMgr()) co_return;
    const auto manager = co_await ComponentLoader<client::AtlasMgr>::LoadComponent("Atlas/AtlasMgr", nullptr);
    // A failed load leaves the pointer null, so a later call tries again.
    if (!manager) co_return;
    // Comes before SetAtlasMgr, so that nobody gets a manager from AtlasMgr() that is not yet
    // initialized.
    manager->Initialize();
    SetAtlasMgr(manager.Get());
}

DebugLogFile& CommonServices::DebugLogFile() {
    return client::DebugLogFile::Get();
}

MainSceneState& CommonServices::mainSceneState() {
    // A reference, since callers also write through it: RestartGame sets it back to None.
    return state->mainSceneState;
}

const std::string& CommonServices::myGuid() {
    return PlayerSetting::Login::guid;
}

const std::string& CommonServices::myNid() {
    return PlayerSetting::Login::nid;
}

Network& CommonServices::Network() {
    return client::Network::Instance();
}

MudServerMgr& CommonServices::ServerManager() {
    return client::Network::ServerManager();
}

MudClientMgr& CommonServices::ClientManager() {
    return client::Network::ClientManager();
}

std::string& CommonServices::curSceneName() {
    return state->curSceneName;
}

void CommonServices::MarkEnterAreaRequested() {
    state->enterAreaRequested = true;
}

bool CommonServices::ConsumeEnterAreaRequested() {
    // Reads and clears in one step: after one mark the first call gives true and the next false.
    // RestartGame calls it just to clear the flag.
    return std::exchange(state->enterAreaRequested, false);
}

}  // namespace client
