/*
 * Hands out shared state and services from three places: the default service container, the
 * player's login settings for the two ids, and one file-local State for scene and area request.
 * The scene getters return references, so callers write that State directly.
 */
#include "core/common_services.h"

#include <utility>

#include "core/notify_proxy.h"
#include "core/settings/player_setting.h"
#include "engine/base/process_state.h"

namespace client {
namespace {

struct State {
    MainSceneState mainSceneState = MainSceneState::None;
    std::string curSceneName = "Init";
    bool enterAreaRequested = false;
};
ProcessState<State> state;

}  // namespace

NotifyProxy& CommonServices::NotifyProxy() {
    return ServiceInstance::Default().GetService<client::NotifyProxy>();
}

std::string& CommonServices::curSceneName() {
    return state->curSceneName;
}

MainSceneState& CommonServices::mainSceneState() {
    return state->mainSceneState;
}

const std::string& CommonServices::myGuid() {
    return PlayerSetting::Login::guid;
}

const std::string& CommonServices::myNid() {
    return PlayerSetting::Login::nid;
}

void CommonServices::MarkEnterAreaRequested() {
    state->enterAreaRequested = true;
}

// Reads and clears in one step: after a Mark, the first call gives true and the next false.
bool CommonServices::ConsumeEnterAreaRequested() {
    return std::exchange(state->enterAreaRequested, false);
}

}  // namespace client
