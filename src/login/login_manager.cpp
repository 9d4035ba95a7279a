/*
 * Runs the login as a state machine that takes one step a frame, while packets, the player and a
 * clock for silent servers move it on in between. StartPolling starts two tasks, one for the steps
 * and the clock, the other to tell the player of long waits, and StopPolling ends both through one
 * cancel token. The optional `awaited` is shared by them all: it says which server owes an answer
 * and for how long. The free functions at the end show messages that insist on an answer and lead
 * back to the login page.
 */
#include "login/login_manager.h"

#include "app/analytics_events.h"
#include "app/config.h"
#include "app/main_flow.h"
#include "core/common_services.h"
#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/device/input.h"
#include "engine/task/waits.h"
#include "login/change_server_transition.h"
#include "net/mud_client_mgr.h"
#include "net/network.h"
#include "net/server_state.h"
#include "ui/framework/loading_ui.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/small_screens.h"

namespace client {

namespace {

ProcessState<LoginManager> only;
ProcessState<int> messages;  // so many have been told; one of an earlier login is none any more

/// What a server sends by itself, whatever it owes the login.
bool ComesByItself(const NetPacketToClient& packet) {
    constexpr int keepAlive = 2;
    const auto& from = CommonServices::ClientManager();
    // The signal packet serves several purposes, so its id decides: 2 is no answer, any other id
    // counts as one.
    if (&packet == &from.CSignal) return from.CSignal.signalId == keepAlive;
    // Packets are told apart by address, which works only as long as `handedOut` passes the client
    // manager's own members and not copies.
    const NetPacketToClient* const others[] = {&from.CChannel,  &from.CMsgUI,    &from.CDayTime,
                                               &from.CCharMove, &from.CCharShow, &from.CCharQuit};
    return std::ranges::count(others, &packet) > 0;
}

}  // namespace

LoginManager& CommonServices::LoginManager() {
    return *only;
}

LoginManager::LoginManager() {
    // Kept apart from `subscriptions`, which StopPolling clears, so the clock goes on hearing
    // packets from one login to the next.
    clockSubscriptions.Listen<&LoginManager::OnPacket>(CommonServices::ClientManager().handedOut);
}

void LoginManager::StartPolling(bool isReconnect) {
    Log::Info("----------- LoginManager -----------  StartPolling");
    // A second call during a running login leaves its data and counters alone.
    if (polling) return;
    if (!isReconnect) {
        AnalyticsEvents::loginBegan();
        // Has to come before Reset, which empties the guid that tells whether someone was logged
        // in.
        if (!PlayerSetting::Login::guid.empty()) AnalyticsEvents::loggedOut();
        loginData.Reset();
        ServerState::SetState(ServerState::NONE);
    }
    ++attempts;
    // Outdates the messages of an earlier login: AskUntilAnswered compares its number with this
    // counter and then gives up without running its action.
    ++*messages;
    hasFailed = wasFull = false;
    polling.emplace();
    Poll(polling->Token()).Forget();
    TellOfWaits(polling->Token()).Forget();
}

void LoginManager::StopPolling() {
    // `polling` is emptied before the cancel, so whatever resumes because of it already sees that
    // no login is running.
    if (const auto running = std::exchange(polling, std::nullopt)) running->Cancel();
    awaited.reset();
    subscriptions.Clear();
}

void LoginManager::RePair() {
    ServerState::SetState(ServerState::NONE);
    StopPolling();
    // What is still to come from the old connections, their end above all, would count for the new login.
    CommonServices::Network().CloseAllConnection();
    hasServerVersion = isVerifiedVersion = false;
    ResetReconnect();
    state = State::Initial;
    preserve2DHubOnNextReconnectArea = false;
}

Task<> LoginManager::Poll(CancelToken token) {
    while (true) {
        co_await NextFrame(token);
        Act();
        CountSilence();
    }
}

// ---- the clock for what the servers owe

void LoginManager::CountSilence() {
    constexpr double patience = 30;
    constexpr float longestFrame = 1;  // nothing could be heard while the device slept
    if (!awaited || UI().IsPlayerAsked()) return;
    // After a sleep of 60 seconds the first frame adds 1 and not 60, so the patience of 30 is not
    // used up at one stroke.
    const double passed = std::min(Clock::UnscaledDelta(), longestFrame);
    // `seconds` counts from the moment the answer became due and decides when the player is told;
    // `silentSeconds` goes back to 0 in OnPacket and decides when the server is lost. A server
    // that sends something else every 20 seconds therefore brings up the notice but does not count
    // as lost.
    awaited->seconds += passed;
    awaited->silentSeconds += passed;
    if (awaited->silentSeconds < patience) return;
    CountAsLost(awaited->server);
}

void LoginManager::CountAsLost(uint8_t connection) {
    Log::Warning("server {} is silent in state {}", connection, int(state));
    OnDisconnect();
    OnStopReconnect(connection);
}

void LoginManager::OnPacket(uint8_t connection, const NetPacketToClient& packet) {
    // Keep-alives and the like must not reset the count, or a server that has forgotten the login
    // would seem to be working on it.
    if (awaited && awaited->server == connection && !ComesByItself(packet)) awaited->silentSeconds = 0;
}

bool LoginManager::IsKeptWaiting() const {
    constexpr double patience = 2;
    return awaited && awaited->seconds > patience && !UI().IsPlayerAsked();
}

/// The login page has a word of its own for it, the loading scene a line, and during his trip a new player waits for
/// nobody.
Task<> LoginManager::TellOfWaits(CancelToken token) {
    const auto isToTell = [this, token] {
        const auto* creation = ICharacterCreation::Current();
        return !token.IsCancelled() && IsKeptWaiting() && !UI().CheckIsShowing(UIType::LoginUI) &&
               !(creation && creation->IsOnTrip());
    };
    while (true) {
        co_await Until(isToTell, token);
        const bool isLoading = LoadingUI::Showing();
        if (isLoading)
            Notify(NotifyKey::SET_LOADING_UI_DATA, LoadingUI::LoadingViewData{Text("login_connecting"), {}});
        else
            co_await FreezeUI::Show(Text("login_connecting"));
        // Takes no token, because isToTell turns false on a cancel by itself; the lines below
        // still run then and can take the cover down. The wait also ends when the loading scene
        // comes or goes, and the loop then chooses the other place for the notice.
        co_await Until([isToTell, isLoading] { return !isToTell() || LoadingUI::Showing() != isLoading; });
        if (isLoading) continue;
        // With an area still due the cover stays up without text, so the player cannot touch
        // anything before it arrives.
        isAreaDue ? co_await FreezeUI::Show({}) : FreezeUI::Close();
    }
}

/// Takes all touches, unseen until there is something to tell.
Task<> LoginManager::CoverUntilAnswered() {
    co_await FreezeUI::Show({});
    // Also ends when someone else has closed the cover, as MT_CConnect does.
    co_await Until([this] { return !awaited || !UI().CheckIsShowing(UIType::FreezeUI); });
    FreezeUI::Close();
}

// ---- what each state does

void LoginManager::Act() {
    switch (state) {
        case State::Initial:
            return DoInitial();
        case State::Connect:
            return DoConnect();
        case State::LoginAutoCheck:
            return DoLoginAutoCheck();
        case State::LoginGuest:
            return SendLogin(State::LoginGuestWaiting);
        case State::Login3rd:
            return SendLogin(State::Login3rdWaiting);
        case State::LoginSuccess:
            return DoLoginSuccess();
        case State::CreateChar:
            // The state changes before the call, so the page is told once and not every frame, and
            // a state set during the call is not overwritten.
            state = State::CreateCharWaitingForUser;
            Tell(&ILoginListener::DoCreateChar);
            return;
        case State::GameConnect:
            state = State::CheckGameConnected;
            return ConnectToGameServer();
        case State::GameLoginSuccess:
            return DoGameLoginSuccess();
        case State::CheckBind:
            state = State::Done;
            return;
        case State::Done:
            // A wait that is still open ends only when both the player's data and a game scene are
            // there; until then silence goes on counting.
            if (hasPlayerData && IsInGame()) awaited.reset();
            return;
        case State::ReconnectGameLoginSuccess:
            return DoReconnectGameLoginSuccess();
        default:
            return;  // waits for the player or a server
    }
}

void LoginManager::DoInitial() {
    auto& server = Network::ClientManager();
    // Subscribed one step before DoConnect opens the connection, so the version it waits for finds
    // its handler. StopPolling removes all five.
    subscriptions.Listen<&LoginManager::MT_CVersion>(server.MT_CVersion);
    subscriptions.Listen<&LoginManager::MT_CConnect>(server.MT_CConnect);
    subscriptions.Listen<&LoginManager::MT_CToken>(server.MT_CToken);
    subscriptions.Listen<&LoginManager::MT_CChar>(server.MT_CChar);
    subscriptions.Listen<&LoginManager::MT_CTicket>(server.MT_CTicket);
    state = State::Connect;
}

void LoginManager::LoginData::Reset() {
    token = serverName = wsUrl = ticket = reconnectTicket = {};
    loginType = 0;
    // The login type and the ids of the outside accounts stay in the settings, so DoLoginAutoCheck
    // can log the same player in again.
    PlayerSetting::Login::account = PlayerSetting::Login::guid = PlayerSetting::Login::nid = {};
    PlayerSetting::Login::serverId = 0;
}

std::string LoginManager::LoginData::userNid() const {
    if (loginType != ILoginUser::GUEST) return PlayerSetting::Login::userLoginNid();
    const std::string guest = PlayerSetting::Login::userGuestUUID();
    // The id "1b4e28ba-2fa1-11d2" gives "1b4e28ba". Without a hyphen the whole id comes back, and
    // an empty one stays empty.
    return guest.substr(0, guest.find('-'));
}

bool LoginManager::IsChangingServer() const {
    return ChangeServerTransition::IsRunning();
}

void LoginManager::CompleteSceneReady() {
    ChangeServerTransition::CompleteSceneReady();
}

Task<> AskUntilAnswered(ConfirmMessageArgs message) {
    const auto untilRestart = Player().UntilRestart();
    const auto isAnswered = std::make_shared<bool>(false);
    // Saved before both callbacks are replaced: the buttons only mark the answer, and the action
    // runs once after the loop.
    const auto next = message.confirm;
    const int number = ++*messages;
    message.confirm = message.cancel = [isAnswered] { *isAnswered = true; };
    while (!*isAnswered) {
        co_await UI().Show(UIType::ConfirmMessage, message, false);  // taps count until it shows
        if (auto* dialog = UI().GetUI(UIType::ConfirmMessage))
            dialog->AddCloseAction([isAnswered] {
                // A close by the back key is an answer; a close by the program leaves the flag
                // false, and the loop shows the dialog again.
                if (Input::WasPressed(Key::Escape)) *isAnswered = true;
            });
        // Unanswered, the dialog waits for the end of a scene change before it is shown again, or
        // the same change could close it once more.
        const auto isOver = [isAnswered] { return *isAnswered || !UI().IsSceneTransitionRunning(); };
        co_await Until([isOver] { return !UI().CheckIsShowing(UIType::ConfirmMessage) && isOver(); }, untilRestart);
        // Tested before the answer, so an outdated message does not run its action even if the
        // player has just pressed a button.
        if (number != *messages) co_return;
    }
    next();
}

void ShowLoginMessage(const std::string& text, std::function<void()> action) {
    AskUntilAnswered({.content = StringTool::Color(text, "#FF3E00"), .confirm = action}).Forget();
}

bool IsInGame() {
    return !Config::SceneName::IsBeforeGame(CommonServices::curSceneName());
}

bool IsOnLoginPage() {
    return ILoginListener::Current() && CommonServices::curSceneName() == Config::SceneName::Login;
}

void RePairLogin() {
    auto& flow = CommonServices::MainFlowManager();
    if (IsOnLoginPage())
        ILoginListener::Current()->RePairLogin();
    else if (flow.CurrentState())  // else it restarts already
        flow.RestartGame();
}

}  // namespace client
