/*
 * Takes the player to another server by leaving the present one and going through the login again,
 * all as one covered request. Begin gives LeaveFor to the request as its opening step;
 * CompleteSceneReady answers the request and GiveUp abandons it. Both work on the one shared
 * Change, which also holds the target.
 */
#include "login/change_server_transition.h"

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

struct Change {
    CoveredRequest request;
    int targetServerId = 0;
};
ProcessState<Change> change;

void LeaveFor(int targetServerId) {
    Log::Info("[ChangeServerTransition] Begin targetServerId:{}", targetServerId);
    UI().CloseMainHubUIs();
    UI().CloseNormalAll();  // the settings, from which the player leaves
    UI().ClosePopupAll();   // what is asked here, as after a loss, does not matter there
    auto& network = CommonServices::Network();
    // The farewell has to be flushed before the connections are closed below, or it could be lost
    // with them.
    CommonServices::ServerManager().SInput.SendData("quit");
    network.Flush(GAME_SERVER_ID);
    change->targetServerId = targetServerId;
    network.CloseAllConnection();
    CommonServices::LoginManager().StopPolling();
    // Comes last, when the target is stored and the old connections and polling have ended, so the
    // login state starts with all of that in place.
    CommonServices::MainFlowManager().Set<LoginState>();
}

}  // namespace

Task<bool> ChangeServerTransition::Begin(int targetServerId) {
    return change->request.Send({.name = "change of the server",
                                 .ask = {&LeaveFor, targetServerId},
                                 .seconds = ChangeServerTransitionTimeoutSeconds,
                                 .cover = CoveredRequest::Cover::LoadingPicture,
                                 .leavesServer = true});
}

bool ChangeServerTransition::IsRunning() {
    return change->request.IsWaiting();
}

// The value is not reset when a change ends, so it means something only while IsRunning is true.
int ChangeServerTransition::TargetServerId() {
    return change->targetServerId;
}

void ChangeServerTransition::CompleteSceneReady() {
    if (change->request.Answer()) Log::Info("[ChangeServerTransition] Scene ready");
}

void ChangeServerTransition::GiveUp() {
    change->request.GiveUp();
}

}  // namespace client
