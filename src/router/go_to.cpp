/*
 * Takes the player to an action key, at once or after a question. Keys that begin with "NC" try a
 * facility transition and otherwise walk to the NPC; the others are sent as a UI event. Navigation
 * that the router starts itself comes before both.
 */
#include "router/go_to.h"

#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "engine/base/log.h"
#include "router/destination.h"
#include "router/system_ui_manager.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

void GoTo(const std::string& actionKey) {
    auto* router = SystemUiManager::Instance();
    if (!router || !router->CheckNavigationUnlocked(actionKey) || router->TryStartPlayerNavigation(actionKey)) return;
    if (!actionKey.starts_with("NC")) {
        const SystemUiManager::Arguments args{{"ui_name", actionKey}};
        // The menu is hidden only when the event was accepted; otherwise the player keeps it.
        if (router->SetUiEvent(actionKey, &args))
            Notify(NotifyKey::HideMainUIMenu);
        else
            Log::Error("[GoTo] 前往指令未註冊，event:{}", actionKey);
        return;
    }
    if (router->TryStartFacilityEntryTransition(actionKey, CloseBeforeTrip)) return;
    Notify(NotifyKey::HideMainUIMenu);
    SystemUiManager::MoveToNpcWithUIExitTransition(actionKey);
}

void AskToGo(const std::string& source) {
    const auto to = Destination::Parse(source);
    if (!to) return Log::Error("任務行為資料格式錯誤!!");
    auto* router = SystemUiManager::Instance();
    if (!router || !router->CheckNavigationUnlocked(to->actionKey)) return;
    // The key is copied, as `to` is gone when the answer comes. GoTo then checks the unlocking
    // once more.
    ShowConfirm(ConfirmMessageArgs{.content = Text("SRC00100") + Text(to->textId),
                                   .confirm = [actionKey = to->actionKey] { GoTo(actionKey); }});
}

void CloseBeforeTrip() {
    UI().ClosePopupAll();
    UI().CloseNormalAll();
    Notify(NotifyKey::HideMainUIMenu);
}

}  // namespace client
