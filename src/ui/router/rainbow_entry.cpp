/*
 * Enters the rainbow mode by answering an NPC's menu for the player. EnterRainbowModeAsync stores
 * a request, looks at the NPC and waits; TryReplyRainbowEntry is given the menu and matches it
 * against that request. Both share the request through pendingRainbowEntry.
 */
#include "engine/base/log.h"
#include "engine/task/combine.h"
#include "net/mud_server_mgr.h"
#include "ui/router/system_ui_manager.h"

namespace client {

namespace {
constexpr const char* RainbowEntryNpcId = "NC99002";
constexpr double patience = 10;
}  // namespace

Task<> SystemUiManager::EnterRainbowModeAsync(bool isHard, CancelToken token) {
    // A stopped or cancelled request does not block a new one.
    if (pendingRainbowEntry && !pendingRainbowEntry->stopped && !pendingRainbowEntry->token.IsCancelled()) {
        Log::Warning("[彩虹盃入口] 已有進場請求正在等待伺服器回覆。");
        co_return;
    }
    const CancelSource end({token, CancelToken(this)});
    const auto request = std::make_shared<RainbowEntryRequest>();
    request->command = isHard ? "hard_mode" : "easy_mode";
    request->token = end.Token();
    if (request->token.IsCancelled()) co_return;
    pendingRainbowEntry = request;

    CommonServices::ServerManager().SLook.SendData(RainbowEntryNpcId);
    const auto isOver = [request] { return request->stopped || request->token.IsCancelled(); };
    co_await HoldsWithin(patience, isOver, &Clock::RealTime);
    if (request->token.IsCancelled()) co_return;  // this may be gone
    if (!request->stopped) Log::Warning("[彩虹盃入口] 等待進場逾時：{}，已取消自動選擇。", request->command);
    // A new request may have taken the place of this stopped one before the wait resumed; it must
    // not be erased.
    if (pendingRainbowEntry == request) pendingRainbowEntry = nullptr;
}

bool SystemUiManager::TryReplyRainbowEntry(const std::vector<std::string>& lines, int optionCount,
                                           const std::string& npcId) {
    const auto request = pendingRainbowEntry;
    if (npcId != RainbowEntryNpcId || !request || request->stopped || request->token.IsCancelled()) return false;
    // The same menu coming again is swallowed without a second reply.
    if (request->replied) return true;
    // Commands stand at odd places: two options are read from lines[1] and lines[3], so lines must
    // hold at least twice optionCount entries.
    for (int option = 0; option < optionCount; ++option)
        if (lines[2 * size_t(option) + 1] == request->command) {
            request->replied = true;
            CommonServices::ServerManager().SInput.SendData("reply " + request->command);
            return true;
        }
    // Ends the wait at once; the menu still counts as dealt with.
    request->stopped = true;
    Log::Error("[彩虹盃入口] 伺服器選單缺少所選模式：{}", request->command);
    return true;
}

}  // namespace client
