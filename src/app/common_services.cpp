#include "app/common_services.h"

#include <utility>

#include "core/notify_proxy.h"
#include "engine/base/process_state.h"

namespace client {
namespace {

struct State {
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

void CommonServices::MarkEnterAreaRequested() {
    state->enterAreaRequested = true;
}

bool CommonServices::ConsumeEnterAreaRequested() {
    return std::exchange(state->enterAreaRequested, false);
}

}  // namespace client
