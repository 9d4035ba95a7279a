#include "app/common_services.h"

#include <utility>

#include "app/analytics_neighbour.h"
#include "app/main_flow.h"
#include "core/notify_proxy.h"
#include "data/state/data_center.h"
#include "engine/base/process_state.h"
#include "net/network.h"

namespace client {
namespace {

struct State {
    client::MainFlowManager flow;
    std::string curSceneName = "Init";
    bool enterAreaRequested = false;
};
ProcessState<State> state;

}  // namespace

NotifyProxy& CommonServices::NotifyProxy() {
    return ServiceInstance::Default().GetService<client::NotifyProxy>();
}

DataCenter& CommonServices::DataCenter() {
    return ServiceInstance::Default().GetService<client::DataCenter>();
}

MainFlowManager& CommonServices::MainFlowManager() {
    return state->flow;
}

void CommonServices::Initialize() {
    if (auto* analytics = IAnalytics::Current()) analytics->Start();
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
    return std::exchange(state->enterAreaRequested, false);
}

}  // namespace client
