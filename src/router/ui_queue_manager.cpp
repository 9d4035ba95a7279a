/*
 * Opens queued names one at a time. CheckUiQueueFlag raises a flag while names are waiting, and
 * TryPlayNext, run on the fixed tick, lowers it and takes the front name once the player is free.
 */
#include "router/ui_queue_manager.h"

#include "app/current_scene.h"
#include "app/move_hold.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "router/system_ui_manager.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(UiQueueManager)

namespace {

bool IsPlayerFree() {
    return !IFight::IsOn() && !UI().IsSceneTransitionRunning() &&
           (IsInHub() ? !UI().HasAnyUI() && !UI().TopPopupUI() : CanMove());
}

}  // namespace

void UiQueueManager::OnAwake() {
    subscriptions.Listen<&UiQueueManager::CheckUiQueueFlag>(NotifyKey::CheckUiQueueFlag);
}

void UiQueueManager::CheckUiQueueFlag() {
    isShowQueue = !queueList.empty();
    if (!isShowQueue) {
        // Called through a copy, so the callback may replace or clear Action while it runs.
        if (const auto done = Action) done();
    } else if (IsInHub()) {
        TryPlayNext();
    }
}

void UiQueueManager::TryPlayNext() {
    if (!isShowQueue || queueList.empty() || !IsPlayerFree()) return;
    // Lowered before the event goes out, so later ticks open nothing until CheckUiQueueFlag raises
    // it again.
    isShowQueue = false;
    const std::string name = queueList.front();
    queueList.pop_front();
    const boost::json::object args{{"ui_name", name}};
    auto* events = IUiEvents::Current();
    if (events && events->SetUiEvent(name, &args)) return;
    Log::Error("nothing to open is called {}", name);
    // A name that opened nothing reports no end, so the queue has to move on from here.
    CheckUiQueueFlag();
}

}  // namespace client
