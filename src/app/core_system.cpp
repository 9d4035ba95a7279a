/*
 * Sets the pace of the frames and the limit of pixels at the start, tries the content server once,
 * keeps track of idleness and handles leaving the game. The try runs beside everything else and
 * only reports: a failure brings up a message but does not stop the start. Init hands over to the
 * main flow by setting its first state.
 */
#include "app/core_system.h"

#include "app/config.h"
#include "app/sdk_manager.h"
#include "app/settings/config_setting.h"
#include "app/start_up_states.h"
#include "core/common_services.h"
#include "core/settings/player_setting.h"
#include "core/string_manager.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/device/screen.h"
#include "engine/net/http.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "net/mud_server_mgr.h"
#include "net/network.h"
#include "net/packet_frame.h"
#include "net/server_state.h"
#include "ui/framework/loading_ui.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

REGISTER(GameLauncher)
REGISTER(CoreSystem)
REGISTER(Init)

void GameLauncher::Created() {
    CoreSystem::SetTargetFrameRate(0, PlayerSetting::Display::targetFrameRate(), 1);
    Screen::SetMostPixels(1080);
}

void GameLauncher::Started() {
    SdkManager::SendEvent("app_start");
}

void CoreSystem::SetTargetFrameRate(int vSyncCount, int frameRate, int frameInterval) {
    Screen::SetFramePace({.verticalSyncs = vSyncCount, .rate = frameRate, .interval = frameInterval});
}

void CoreSystem::OnAwake() {
    // A second copy of the component is not the instance and sends no request. With an empty path
    // there is no server to ask.
    if (Instance() == this && !ConfigSetting::Get().loadPath.empty()) CheckOnline().Forget();
}

void CoreSystem::Started() {
    PlayerSetting::Init();
    PlayerSetting::Volume::Init();
}

Task<> CoreSystem::CheckOnline() {
    const std::string loadPath = ConfigSetting::Get().loadPath;
    const size_t host = loadPath.find("://"), end = loadPath.find('/', host == std::string::npos ? 0 : host + 3);
    const std::string root = loadPath.substr(0, end);
    const double start = Clock::RealTime();
    const auto answer = co_await SendHttp({.url = root, .method = "HEAD", .timeout = Config::OnlineTestWaitTime}, this);
    const double seconds = Clock::RealTime() - start;
    if (answer.status != 0) {  // many have nothing at their root, and say so
        Log::Info("成功連線到根目錄 {}，耗時：{:.2f} 秒", root, seconds);
        co_return;
    }
    Log::Error("無法連線到根目錄 {}：{}，耗時：{:.2f} 秒", root, answer.error, seconds);
    // The login page closes whatever was open before it.
    co_await Until([] { return CommonServices::curSceneName() != "Init" && !LoadingUI::Showing(); }, this);
    ShowConfirm(ConfirmMessageArgs{
        .content = InLanguage("連線失敗", "No connection"), .confirm = [] {}, .confirmText = Text("410002")});
}

void CoreSystem::AlwaysCheckForIdleTimer() {
    // Has to be called again and again, as the timer's end is noticed only here. Stopping the
    // timer makes each run of it count once.
    if (!idleTimer.IsPlaying() || !idleTimer.IsTimerTimeout()) return;
    idleTimer.Stop();
    isIdle = true;
}

void CoreSystem::ResetIdleTimer() {
    // The exchange lets only the first call after idling set the frame rate, so frequent calls
    // cost little.
    if (std::exchange(isIdle, false)) SetTargetFrameRate(0, 30, 1);
    if (idleTimer.IsPause()) idleTimer.Play();
}

void CoreSystem::CheckQuitGame() {
    if (UI().CheckIsShowing(UIType::ConfirmMessage)) return UI().Close(UIType::ConfirmMessage);
    AskToLeaveGame();
}

void CoreSystem::ClearData() {
    ServerState::SetState(ServerState::NONE);
    DataCenter::ClearData();
    DataCenter::isOnDoneLogoAnimation = false;
}

void CoreSystem::Quit() {
    CommonServices::ServerManager().SInput.SendData("quit");
    // Sends out what is queued, so that "quit" does not stay behind when the process ends.
    CommonServices::Network().Flush(GAME_SERVER_ID);
    Log::Info("離開遊戲");
}

void Init::Started() {
    CommonServices::MainFlowManager().Set<InitState>();
}

}  // namespace client
