/*
 * Enters a rainbow mode by asking the server for one person's menu and answering it with the mode
 * chosen beforehand. EnterRainbowModeAsync keeps the mode and sends the request, and
 * TryReplyRainbowEntry catches the menu before it is shown. ShowRainbowEntry asks for the same
 * menu without choosing a mode, so that the player sees it.
 */
#include "app/current_scene.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "net/mud_server_mgr.h"
#include "router/system_ui_manager.h"
#include "ui/framework/ui_manager.h"

namespace client {

namespace {
constexpr const char* RainbowEntryNpcId = "NC99002";
}

Task<> SystemUiManager::EnterRainbowModeAsync(bool isHard, CancelToken token) {
    // Comes before rainbowMode is written, so a second call cannot change the mode of the first.
    if (rainbowEntry.IsPending()) co_return Log::Warning("[彩虹盃入口] 已有進場請求正在等待伺服器回覆。");
    if (token.IsCancelled()) co_return;
    rainbowMode = isHard ? "hard_mode" : "easy_mode";
    const int number = token.OnCancel([this] { rainbowEntry.GiveUp(); });
    const ScopeExit forget([token, number] { token.Forget(number); });
    co_await rainbowEntry.Send({.name = "彩虹盃入口",
                                .ask = {CommonServices::ServerManager().SLook, RainbowEntryNpcId},
                                .seconds = 10,
                                .cover = CoveredRequest::Cover::None});
}

bool SystemUiManager::TryReplyRainbowEntry(const std::vector<std::string>& lines, int optionCount,
                                           const std::string& npcId) {
    // False lets ProcessFloatMsg show the menu. True means it is used up, even when no reply was
    // sent.
    if (npcId != RainbowEntryNpcId || !rainbowEntry.IsWaiting()) return false;
    // Taken and emptied in one step, so a second menu during the same request gets no second
    // reply.
    const std::string mode = std::exchange(rainbowMode, "");
    if (mode.empty()) return true;
    for (int option = 0; option < optionCount; ++option)
        if (lines[2 * size_t(option) + 1] == mode) {
            CommonServices::ServerManager().SInput.SendData("reply " + mode);
            return true;
        }
    rainbowEntry.GiveUp();
    Log::Error("[彩虹盃入口] 伺服器選單缺少所選模式：{}", mode);
    return true;
}

Task<bool> SystemUiManager::ShowRainbowEntry(AsyncAction prepare) {
    const auto arrived = std::make_shared<bool>(false);
    const auto go = [prepare, arrived] {
        // The inner coroutine captures nothing and takes both values as parameters, which are kept
        // in its own frame. Captures would be lost if the lambda went away while it waits.
        return [](AsyncAction prepare, std::shared_ptr<bool> arrived) -> Task<> {
            co_await prepare();
            UI().RestoreSceneObjRootIfNormalUIStackEmpty();
            // Coming from a scene of the season the player may not be in the hub. Nothing is asked
            // then, yet he counts as arrived.
            if (IsInHub()) CommonServices::ServerManager().SLook.SendData(RainbowEntryNpcId);
            *arrived = true;
        }(prepare, arrived);
    };
    co_await UI().PlayUIExitTransition(go);
    co_return *arrived;
}

}  // namespace client
