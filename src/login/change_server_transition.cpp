#include "login/change_server_transition.h"

#include "app/const.h"
#include "app/main_flow.h"
#include "app/start_up_states.h"
#include "core/common_services.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "login/login_manager.h"
#include "net/mud_server_mgr.h"
#include "net/network.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_manager.h"

namespace client {

namespace {

ProcessState<CoveredRequest> change;

void LeaveFor(int targetServerId) {
    Log::Info("[ChangeServerTransition] Begin targetServerId:{}", targetServerId);
    UI().CloseMainHubUIs();
    UI().CloseNormalAll();  // the settings, from which the player leaves
    auto& network = CommonServices::Network();
    CommonServices::ServerManager().SInput.SendData("quit");
    network.Flush(GAME_SERVER_ID);
    Const::Get().ReconnectServerId = targetServerId;
    network.CloseAllConnection();
    CommonServices::LoginManager().StopPolling();
    CommonServices::MainFlowManager().Set<LoginState>();
}

}  // namespace

Task<bool> ChangeServerTransition::Begin(int targetServerId) {
    return change->Send({.name = "change of the server",
                         .ask = [targetServerId] { LeaveFor(targetServerId); },
                         .seconds = ChangeServerTransitionTimeoutSeconds,
                         .cover = CoveredRequest::Cover::LoadingPicture,
                         .leavesServer = true});
}

bool ChangeServerTransition::IsRunning() {
    return change->IsWaiting();
}

void ChangeServerTransition::CompleteSceneReady() {
    if (change->Answer()) Log::Info("[ChangeServerTransition] Scene ready");
}

}  // namespace client
