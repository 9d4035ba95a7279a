/*
 * Tells when the loads that a screen has begun are over. Track notes each one under a number and a
 * label, Follow strikes it out when its task ends, and the gate is ready once registration is
 * closed and no label is left. Follow and Wait hold the state by shared pointer, so both can
 * finish after the gate itself is gone.
 */
#include "ui/framework/load_ready_gate.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/task/waits.h"

namespace client {

UITransitionLoadReadyGate::UITransitionLoadReadyGate(std::string owner) {
    state->ownerName = std::move(owner);
}

void UITransitionLoadReadyGate::Reset(std::string owner) {
    state->ownerName = std::move(owner);
    ++state->readyVersion;
    state->pendingLoadLabels.clear();
    state->isReadyRegistrationClosed = false;
}

void UITransitionLoadReadyGate::Track(Task<> loadTask, std::string label) {
    // Reset does not set this count back: if it did, a late load 1 of the last cycle would strike
    // out load 1 of the new one.
    const int loadId = ++state->nextLoadId;
    if (label.find_first_not_of(" \t\n") == std::string::npos) label = "未命名載入";
    state->pendingLoadLabels[loadId] = std::move(label);
    Follow(state, std::move(loadTask), loadId).Forget();
}

Task<> UITransitionLoadReadyGate::Follow(std::shared_ptr<State> state, Task<> loadTask, int loadId) {
    try {
        co_await loadTask;
    } catch (const OperationCancelled&) {
    } catch (const std::exception& error) {
        // A failed or cancelled load goes on to be struck out like one that ended well; otherwise
        // the gate would never become ready.
        Log::Error("[{}] UITransition ready 載入失敗：{}", state->ownerName, error.what());
    }
    state->pendingLoadLabels.erase(loadId);  // a number of an older cycle is not in it
}

void UITransitionLoadReadyGate::CompleteWhenIdle() {
    state->isReadyRegistrationClosed = true;
}

void UITransitionLoadReadyGate::CompleteNow() {
    ++state->readyVersion;
    state->pendingLoadLabels.clear();
    state->isReadyRegistrationClosed = true;
}

bool UITransitionLoadReadyGate::IsReady() const {
    return state->IsReady();
}

Task<> UITransitionLoadReadyGate::Wait(std::shared_ptr<State> state, CancelToken token) {
    token.ThrowIfCancelled();
    if (!state->IsReady()) co_await Until([state] { return state->IsReady(); }, token);
}

std::string UITransitionLoadReadyGate::GetDebugText() const {
    std::string loads;
    for (const auto& [id, label] : state->pendingLoadLabels) loads += (loads.empty() ? "" : ", ") + label;
    return Format("owner:{0}, version:{1}, registrationClosed:{2}, pending:{3}, loads:{4}", state->ownerName,
                  state->readyVersion, state->isReadyRegistrationClosed, state->pendingLoadLabels.size(),
                  loads.empty() ? "無" : loads);
}

}  // namespace client
