/*
 * Runs timed actions that can begin sub-actions, and the manager that drives them once a frame. An
 * action ends in two steps: MarkAsDone closes its own work, and MarkAllDone calls OnDone once its
 * sub-actions are done too. Both update loops walk copies of their lists, since an action may
 * change these from its callbacks.
 */
#include "render/actions.h"

#include <algorithm>

#include "engine/base/log.h"

namespace client {

using engine::Log;

void ActionBase::Reset() {
    isStarted = isDone = allDone = false;
    timeElapsed = 0;
    subActions.clear();
}

void ActionBase::Init() {
    Reset();
    isStarted = true;
}

void ActionBase::RunStart() {
    Init();
    OnStart();
    Log::Info("<color=#80FF00>ActName: {} is Started</color>", name);
}

void ActionBase::RunUpdate(float dt) {
    if (allDone) return;
    timeElapsed += dt;
    if (!isDone) {
        // With a duration of 1 and steps of 0.4, OnUpdate runs at 0.4 and 0.8; at 1.2 the action
        // ends without it, so a last position has to be set in OnDone.
        if (CheckAndReduceTime())
            MarkAsDone();
        else
            OnUpdate(dt);
    }
    if (subActions.empty()) return;
    for (const auto& action : std::vector(subActions)) action->RunUpdate(dt);
    if (isDone && !allDone && IsSubActionAllDone()) MarkAllDone();
}

void ActionBase::MarkAsDone() {
    if (std::exchange(isDone, true)) return;
    // Without sub-actions this holds at once, and the action ends within this call.
    if (IsSubActionAllDone()) MarkAllDone();
}

void ActionBase::MarkAllDone() {
    OnDone();
    allDone = true;
    Log::Info("<color=#00FFFF>ActName: {} is All Done</color>", name);
}

void ActionBase::AddSubAction(std::shared_ptr<ActionBase> action) {
    if (!action) return;
    action->actionMgr = actionMgr;
    action->OnStart();
    subActions.push_back(std::move(action));
}

bool ActionBase::IsSubActionAllDone() const {
    return std::ranges::all_of(subActions, &ActionBase::IsDone);
}

// ---- those that run

void ActionManager::OnUpdate(float dt) {
    for (const auto& action : std::vector(running)) {
        // An earlier action in this loop may have called RunAction or Release; those dropped by it
        // stay alive in the copy but must not run on.
        const bool isDropped = std::ranges::find(running, action) == running.end();
        if (!isDropped && action->IsStarted()) action->RunUpdate(dt);
    }
    std::erase_if(running, [](const ActionPtr& action) { return action->IsDone(); });
    // The queue is emptied before the starts, so what they queue in turn waits for the next
    // update.
    for (const auto& action : std::exchange(queue, {})) Start(action);
}

void ActionManager::Start(const ActionPtr& action) {
    action->SetActionMgr(this);
    running.push_back(action);
    action->RunStart();
}

void ActionManager::RunAction(ActionPtr action) {
    if (!action) return;
    Release();
    Start(action);
}

void ActionManager::QueueAction(ActionPtr action) {
    if (action) queue.push_back(std::move(action));
}

void ActionManager::RemoveAction(const std::string& uid) {
    if (uid.empty()) return;
    const auto found = std::ranges::find(running, uid, &ActionBase::uid);
    if (found == running.end()) return;
    const auto action = *found;  // its end may begin another, in its place
    if (!action->IsDone()) action->MarkAllDone();
}

void ActionManager::Release() {
    running.clear();
    queue.clear();
}

}  // namespace client
