#include "login/change_server_transition.h"

#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/task/combine.h"
#include "ui/framework/ui_manager.h"

namespace client {

namespace {

struct Change {
    bool isRunning = false;
    int targetServerId = 0;
    std::shared_ptr<bool> isSceneReady;  // whoever waits keeps it, so that the next change has one of its own
};
ProcessState<Change> change;

}  // namespace

bool ChangeServerTransition::IsRunning() {
    return change->isRunning;
}

int ChangeServerTransition::TargetServerId() {
    return change->targetServerId;
}

void ChangeServerTransition::Begin(int targetServerId) {
    *change = {true, targetServerId, std::make_shared<bool>(false)};
    Log::Info("[ChangeServerTransition] Begin targetServerId:{}", targetServerId);
}

Task<> ChangeServerTransition::WaitForSceneReadyAsync() {
    const auto isReady = change->isSceneReady;
    if (!isReady) {
        Log::Error("[ChangeServerTransition] 缺少切分流完成等待點，loading 轉場無法正確等待");
        co_return;
    }
    if (!co_await HoldsWithin(ChangeServerTransitionTimeoutSeconds, [isReady] { return *isReady; }))
        Log::Error("[ChangeServerTransition] 等待切分流主場景 ready 逾時，seconds:{}",
                   ChangeServerTransitionTimeoutSeconds);
    if (change->isSceneReady == isReady) Reset();
}

void ChangeServerTransition::CompleteSceneReady() {
    if (!change->isRunning || !change->isSceneReady) return;
    Log::Info("[ChangeServerTransition] Scene ready");
    *change->isSceneReady = true;
}

void ChangeServerTransition::Abort(const std::string& reason) {
    if (!change->isRunning && !change->isSceneReady) return;
    Log::Error("[ChangeServerTransition] Abort：{}", reason);
    if (change->isSceneReady) *change->isSceneReady = true;
    Reset();
}

void ChangeServerTransition::Reset() {
    *change = {};
}

void ChangeServerTransition::BringLoadingToFront() {
    const auto* curtain = change->isRunning ? UI().GetUI(UIType::GlobalTransitionUI) : nullptr;
    if (!curtain || !curtain->Object().IsActive()) return;
    if (const auto* layer = curtain->Object().Parent()) curtain->Object().SetIndex(layer->ChildCount());
}

}  // namespace client
