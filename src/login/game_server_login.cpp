#include "app/analytics_events.h"
#include "app/current_scene.h"
#include "app/main_flow.h"
#include "app/settings/config_setting.h"
#include "core/audio_ctrl.h"
#include "core/common_services.h"
#include "core/popup_text.h"
#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "login/login_manager.h"
#include "meta/inventory/packet_data.h"
#include "net/mud_server_mgr.h"
#include "net/network.h"
#include "net/server_state.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/small_screens.h"

// From the ticket to the character on the game server, and back to it after a lost connection.
namespace client {

namespace {

/// After this many tries, or that long, only the way back to the login is left.
constexpr int GameServerReconnectMaxAttempts = 3;
constexpr double GameServerDisconnectBackToLoginThreshold = 3600;

/// Hears how the connections fare.
class NetTips : public INetTips {
 public:
    void OnConnecting() override { Log::Info("NetTips OnConnecting - 服務器連線中"); }
    void OnConnected() override {
        Log::Info("NetTips OnConnected - 服務器連線成功!!!");
        CommonServices::LoginManager().OnConnected();
    }
    void OnConnectionError(const std::string& error) override {
        Log::Info("NetTips OnConnectionError: {} - 服務器中斷連線", error);
    }
    void OnDisconnected(uint16_t code) override {
        Log::Info("NetTips OnDisconnected: {} - 已中斷連線", code);
        if (code != WebSocket::normalClosure) CommonServices::LoginManager().OnDisconnect();
    }
    void OnReconnecting() override {
        Log::Info("NetTips OnReconnecting - 嘗試重新連接");
        ShowPopupText(InLanguage("嘗試重新連接...", "Reconnecting..."));
    }
    void OnStopReconnect(uint8_t connection) override { CommonServices::LoginManager().OnStopReconnect(connection); }
    bool OnReconnect() override { return CommonServices::LoginManager().OnReconnect(); }
};

void SendChannelClicks() {
    auto& server = CommonServices::ServerManager();
    server.SClick.SendData("ui_world_channel", "0");
    server.SClick.SendData("ui_system_channel", "0");
}

void BackToLogin() {
    CommonServices::MainFlowManager().RestartGame();
}

}  // namespace

void OpenConnection(const std::string& url, uint8_t id) {
    auto& network = CommonServices::Network();
    network.SetTips(std::make_shared<NetTips>());
    network.OpenConnection({.url = url, .masks = ConfigSetting::Get().cipherMasks}, id);
}

// ---- the login

void LoginManager::ConnectToGameServer() {
    Await(GAME_SERVER_ID);
    OpenConnection(loginData.wsUrl, GAME_SERVER_ID);
}

void LoginManager::OnConnected() {
    if (!CommonServices::Network().IsConnected(GAME_SERVER_ID)) return;
    if (state == State::CheckGameConnected) {
        CommonServices::Network().CloseConnection(LOGIN_SERVER_ID);
        DoGameLogin();
    } else if (state == State::ReconnectCheckGameConnected) {
        DoReconnectGameLogin();
    }
}

void LoginManager::DoGameLogin() {
    Await(GAME_SERVER_ID);
    hasPlayerData = false;
    Player().packetData->noticeReadState.ResetForLogin();
    Player().loginStream.Begin();
    CommonServices::ServerManager().SLogin.SendData(PlayerSetting::Login::guid, loginData.ticket);
    state = State::GameLoginSuccess;
}

void LoginManager::DoGameLoginSuccess() {
    ResetReconnect();
    if (ServerState::GetState() != ServerState::GameServerConnected) {
        AudioCtrl::GetInstance().CloseAll();
        SendChannelClicks();
    }
    state = State::CheckBind;
    ServerState::SetState(ServerState::GameServerConnected);
    UI().Close(UIType::LoginUI);
}

void LoginManager::RecServerReady() {
    awaited.reset();
    // The area comes next, and with it the first scene; a new player asks for it when he has arrived.
    const auto* creation = ICharacterCreation::Current();
    if (!IsInGame() && !(creation && creation->IsOnTrip())) Await(GAME_SERVER_ID);
    hasPlayerData = true;
    ResetReconnect();
    state = State::GameLoginSuccess;
}

void LoginManager::SetReconnectTicket(const std::string& ticket) {
    loginData.reconnectTicket = ticket;
    if (!ticket.empty()) return;
    // The server takes the player back to the login.
    CommonServices::Network().CloseConnection(GAME_SERVER_ID);
    StopPolling();
    BackToLogin();
}

// ---- a lost connection

void LoginManager::OnDisconnect() {
    preserve2DHubOnNextReconnectArea = IsInHub();
    if (!gameServerDisconnectStart) gameServerDisconnectStart = Clock::RealTime();
    state = State::Done;
    if (!IsOnLoginPage()) return;
    StopPolling();  // else it would connect again and again behind the message
    if (std::exchange(hasFailed, true)) return;
    UI().Close(UIType::WebViewerUI);
    ShowLoginMessage(Text("服務器中斷連線，請稍後再試"), RePairLogin);
}

void LoginManager::OnStopReconnect(uint8_t connection) {
    CommonServices::Network().CloseConnection(connection);
    StopPolling();
    if (IsOnLoginPage()) return;  // which tells the player, or has told him something else that he still reads
    UI().Close(UIType::WebViewerUI);
    ShowReconnectConfirmMessage();
}

void LoginManager::ShowReconnectConfirmMessage() {
    ++gameServerReconnectAttemptCount;
    const double duration = gameServerDisconnectStart ? Clock::RealTime() - *gameServerDisconnectStart : 0;
    const bool isOver = gameServerReconnectAttemptCount >= GameServerReconnectMaxAttempts ||
                        duration >= GameServerDisconnectBackToLoginThreshold;
    const auto reconnect = [this, duration] {
        Log::Info("[Reconnect] Confirm reconnect attempt {}/{}, disconnected:{:.0f}s", gameServerReconnectAttemptCount,
                  GameServerReconnectMaxAttempts, duration);
        if (loginData.reconnectTicket.empty()) return BackToLogin();
        // The connection may have been lost on the way into the hub.
        if (IsInHub()) preserve2DHubOnNextReconnectArea = true;
        ConnectToGameServer();
        OnReconnect();
        CoverUntilBack().Forget();
    };
    const std::function<void()> action = isOver ? std::function<void()>(BackToLogin) : reconnect;
    AskUntilAnswered({.content = Text("settings00058"), .confirm = action, .confirmText = Text("SYSTEM_410002")})
        .Forget();
}

bool LoginManager::OnReconnect() {
    if (loginData.reconnectTicket.empty()) {
        Log::Error("reconnectTicket is empty");
        return false;
    }
    if (state >= State::ReconnectCheckGameConnected) {
        Log::Info("OnReconnect skipped: already reconnecting, currentState={}", int(state));
        return true;
    }
    StartPolling(true);
    loginData.ticket = loginData.reconnectTicket;
    CommonServices::Network().ClearBuff(GAME_SERVER_ID);
    state = State::ReconnectCheckGameConnected;
    Notify(NotifyKey::SYNC_RECONNECT);
    return true;
}

void LoginManager::DoReconnectGameLogin() {
    Log::Info("-------- LoginManger - DoReconnectGameLogin - 重新登入 ----------------");
    Await(GAME_SERVER_ID);
    hasPlayerData = false;
    Player().packetData->noticeReadState.ResetForLogin();
    Player().loginStream.Begin();
    auto& server = CommonServices::ServerManager();
    server.SLogin.SendData(PlayerSetting::Login::guid, loginData.ticket);
    SendChannelClicks();
    server.SLook.SendData("me");
    state = State::ReconnectGameLoginSuccess;
}

void LoginManager::DoReconnectGameLoginSuccess() {
    AnalyticsEvents::reconnected(PlayerSetting::Login::nid);
    if (IFight::IsOn()) {
        Tell(&IFight::BackToSquare);
        preserve2DHubOnNextReconnectArea = IsInHub();
    }
    state = State::ReconnectGameLoginWaitServerReady;
}

void LoginManager::ResetReconnect() {
    gameServerReconnectAttemptCount = 0;
    gameServerDisconnectStart.reset();
}

/// Takes all touches until the server has said where the player is, which closes what is open. What he opened on the
/// way would go again under his finger. What he is asked meanwhile he can answer.
Task<> LoginManager::CoverUntilBack() {
    constexpr double patience = 5;
    isAreaDue = true;
    co_await FreezeUI::Show({});
    const auto isOver = [this] { return !polling || UI().IsPlayerAsked(); };
    co_await Until([&] { return !awaited || isOver(); });
    co_await HoldsWithin(
        patience, [&] { return !isAreaDue || isOver(); }, &Clock::RealTime);
    isAreaDue = false;
    FreezeUI::Close();
}

bool LoginManager::ConsumePreserve2DHubOnNextReconnectArea() {
    isAreaDue = false;
    return std::exchange(preserve2DHubOnNextReconnectArea, false);
}

void LoginManager::MoveToServer(int serverId, const std::string& wsUrl, const std::string& ticket) {
    PlayerSetting::Login::serverId = serverId;
    loginData.wsUrl = wsUrl;
    loginData.ticket = loginData.reconnectTicket = ticket;
    state = State::Done;  // it may be logging in again to the server that sends him on
    ConnectToGameServer();
    OnReconnect();
}

}  // namespace client
