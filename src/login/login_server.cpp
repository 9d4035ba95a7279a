/*
 * Carries on the talk with the login server, from the version check to the ticket that opens a
 * game server. The two versions are compared first; once they fit, and the data of the game is
 * loaded for a player already known, the client confirms its version and the login request may go.
 * A result code answers it, on success followed by a token, which is then traded for a ticket and
 * the game server's address. Login, character and ticket requests start the wait for an answer,
 * and the handlers for result, token and ticket end it.
 */
#include <boost/uuid/random_generator.hpp>
#include <boost/uuid/uuid_io.hpp>

#include "app/analytics_events.h"
#include "app/config.h"
#include "app/settings/config_setting.h"
#include "app/start_up_states.h"
#include "core/app_tools.h"
#include "core/common_services.h"
#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "core/value_extensions.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/device/window.h"
#include "engine/task/waits.h"
#include "login/change_server_transition.h"
#include "login/google_sign_in.h"
#include "login/login_manager.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "net/network.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/small_screens.h"
#include "ui/system/web_viewer_ui.h"

// The conversation with the login server, up to the ticket for a game server.
namespace client {

namespace {

using Settings = PlayerSetting::Login;
using Version = std::array<int, 3>;

// The id is random (UUID version 4) and holds neither time nor device. It is written with hyphens,
// and userNid shows the part before the first one.
std::string CreateGUIDv1() {
    return boost::uuids::to_string(boost::uuids::random_generator()());
}

std::optional<Version> AppVersion() {
    const std::string& text = ConfigSetting::Get().version;
    const SplitReader parts(text, '.');
    Version version{};
    for (size_t i = 0; i < version.size(); ++i) version[i] = parts.Number(i, -1);
    if (parts.Size() == version.size() && std::ranges::min(version) >= 0) return version;
    Log::Error("Version format error : {}", text);
    return {};
}

/// Where the id of an outside account is kept, which logs in without asking again. Null for other types.
Setting<std::string>* StoredUUID(int loginType) {
    switch (loginType) {
        case ILoginUser::GUEST:
            return &Settings::userGuestUUID;
        case ILoginUser::CORVANE:
            return &Settings::userCorvaneUUID;
        case ILoginUser::GOOGLE:
            return &Settings::userGoogleUUID;
        case ILoginUser::APPLE:
            return &Settings::userAppleUUID;
        case ILoginUser::STEAM:
            return &Settings::userSteamUUID;
        default:
            // NONE ends here too, so a caller whose type comes from the settings has to test the
            // result for null.
            Log::Error("LoginType:{} is not supported", loginType);
            return nullptr;
    }
}

// The text goes through Text() before it is shown, so it may be a key of the text table. `then`
// runs after the player has answered.
struct Refusal {
    const char* text;
    void (*then)();
};
// Its address is also a mark: MT_CConnect counts a refusal with any other follow-up as a failed
// login, while this one leaves the login running.
void Nothing() {}

/// What the login server's result codes tell the player, and what follows when it was read.
const std::map<int, Refusal>& Refusals() {
    static const std::map<int, Refusal> refusals{
        {1, {"客戶端版本不符合，請進行版本更新", &Window::AskToClose}},
        {2, {"creatchar00015", &Nothing}},
        {3, {"creatchar00011", &Nothing}},
        {4, {"啟動令牌不存在", &RePairLogin}},
        {5, {"啟動令牌已經逾期失效", &RePairLogin}},
        {6, {"拒絕更新失效的啟動令牌", &RePairLogin}},
        {7, {"同一個帳號已經在線，請離線後重登", &RePairLogin}},
        {8, {"遊戲分流已經客滿了 自動進入其他分流", &Nothing}},
        {9, {"帳號已被凍結", &RePairLogin}},
        {10, {"主機或主機位址來源已經被封鎖", &RePairLogin}},
        {11, {"帳號無法成功綁定第三方登入請求", &RePairLogin}},
        {12, {"帳號重複建立人物角色", &RePairLogin}},
        {13, {"參數錯誤", &RePairLogin}},
        {14, {"一次性密碼驗證錯誤", &RePairLogin}},
        {15, {"登入已過期", &RePairLogin}},
        {16, {"第三方登入令牌已經逾期失效 請重新登入", &RePairLogin}},
        {97, {"系統出現問題，請協助通知客服人員", &RePairLogin}},
        {98, {"錯誤已經被傳送管理者記錄分析", &RePairLogin}},
    };
    return refusals;
}

}  // namespace

// ---- connection and version

void LoginManager::DoConnect() {
    // Outside the login scene no connection to the login server is opened, and the machine rests
    // in Done.
    if (CommonServices::curSceneName() != Config::SceneName::Login) {
        state = State::Done;
        return;
    }
    Log::Info("----------- LoginManager -----------  DoConnect");
    const auto& config = ConfigSetting::Get();
    loginData.deviceId = Global::GameTools::GetUUID();
    state = State::CheckConnected;
    // The wait starts before the connection does, so a server that cannot even be reached counts
    // as lost after the same 30 seconds.
    Await(LOGIN_SERVER_ID);
    OpenConnection(IsReview ? config.review : config.LoginServerUrl(), LOGIN_SERVER_ID);
}

void LoginManager::MT_CVersion(const DataPacket::MT_CVersion& packet) {
    awaited.reset();
    const auto version = AppVersion();
    if (!version) return;
    const Version server{packet.v1, packet.v2, packet.v3};
    // The parts are compared from the left. Client 1.4.2 against server 1.5.0 gives -1 and asks
    // for the update; 1.5.1 against 1.5.0 gives 1 and turns to the review server. There every
    // version passes, or a client newer than that server as well would connect in circles.
    const int result = IsReview || *version == server ? 0 : *version < server ? -1 : 1;
    Log::Info("MT_CVersion - result: {}", result);
    hasServerVersion = result == 0;
    if (result < 0) return AskForUpdate().Forget();
    if (result > 0) {
        IsReview = true;
        // DoConnect runs again on the next step and now picks the review address.
        state = State::Connect;
    } else if (Settings::userLoginType() != ILoginUser::NONE && !isDataLoaded && !ChangeServerTransition::IsRunning()) {
        // A load begun by an earlier login is not started twice; when it ends, LoadPathData
        // confirms the version for this login.
        if (dataLoad.IsDone()) dataLoad = LoadPathData(polling->Token());
    } else {
        ConfirmVersion();
    }
}

/// Again when the player comes back from the store, or closes the question: without the update he can only leave.
Task<> LoginManager::AskForUpdate() {
    // The player is being told already, so a connection lost behind the dialog needs no message of
    // its own.
    hasFailed = true;
    const auto untilRestart = Player().UntilRestart();
    // Shared with the dialog's callback, which may outlive this coroutine if a restart ends it.
    const auto leaves = std::make_shared<bool>(false);
    while (!*leaves) {
        const bool updates = co_await AskConfirm({.title = Text("VersionUpdate_title"),
                                                  .content = Text("VersionUpdate_android"),
                                                  .cancel = [leaves] { *leaves = true; }});
        if (updates) Global::GameTools::OpenURL(ConfigSetting::Get().storePage);
        // Gives up the frame before asking again, and ends the loop when the game restarts.
        co_await NextFrame(untilRestart);
    }
    Window::AskToClose();
}

void LoginManager::ConfirmVersion() {
    // Needs no test: both ways here lead through MT_CVersion, which has stopped already if the
    // version could not be read.
    const auto version = *AppVersion();
    CommonServices::ServerManager().MT_LVersion.SendData(version[0], version[1], version[2]);
    // From now on a press on a login button sends its request at once instead of waiting for
    // DoLoginAutoCheck.
    isVerifiedVersion = true;
    state = State::LoginAutoCheck;
}

/// A player who is known already waits for nothing later: the game's data loads before the login, once in a run.
Task<> LoginManager::LoadPathData(CancelToken token) {
    const auto showBar = [](bool isShow) { Tell(&ILoginListener::OnShowLoadingBar, isShow); };
    showBar(true);
    try {
        co_await LoadGameData();
        isDataLoaded = true;
    } catch (const OperationCancelled&) {
        co_return;  // the game restarts
    } catch (const std::exception& error) {
        // isDataLoaded stays false, so the message below leads to a new login, and that one tries
        // the load again.
        Log::Error("{}", error.what());
    }
    showBar(false);
    // The token belongs to the login that began the load. If it was cancelled, a newer login that
    // already has a fitting server version is confirmed in its place. One that has not heard the
    // version yet needs nothing here, since its own MT_CVersion will find the data loaded.
    if (!isDataLoaded)
        ShowLoginMessage(Text("400000"), RePairLogin);
    else if (!token.IsCancelled())
        ConfirmVersion();
    else if (polling && state == State::CheckConnected && hasServerVersion)
        ConfirmVersion();  // another login has begun meanwhile, and waits for the same data
}

// ---- the login

void LoginManager::Login(int loginType, const std::string& code, const char* otherwise) {
    if (polling) ++attempts;
    hasFailed = false;
    authCode = code;
    loginData.loginType = loginType;
    // Stored even before the version is verified, because DoLoginAutoCheck starts from this
    // setting: a guest who taps while the client is still connecting is logged in that way.
    Settings::userLoginType.Set(loginType);
    // The pointer is not null, as the five callers pass only types that StoredUUID knows. They
    // need the id in the settings beforehand; without one no request goes out.
    if ((*StoredUUID(loginType))().empty()) return Log::Error("{}", otherwise);
    // Pressed before the server has answered: the login goes on by itself once it has.
    if (isVerifiedVersion) state = loginType == ILoginUser::GUEST ? State::LoginGuest : State::Login3rd;
}

void LoginManager::OnClickGuestLogin(const std::string& code) {
    if (awaited && state == State::LoginGuestWaiting) return;  // pressed twice
    // An id that exists is used again, so a guest comes back under the same one.
    if (Settings::userGuestUUID().empty()) Settings::userGuestUUID.Set(CreateGUIDv1());
    Login(ILoginUser::GUEST, code, "Guest UUID is empty");
}
void LoginManager::OnClickCorvaneLogin(const std::string& code) {
    Login(ILoginUser::CORVANE, code, "Corvane UUID is empty");
}
void LoginManager::OnClickGoogleLogin(const std::string& code) {
    Login(ILoginUser::GOOGLE, code, "Google UUID is empty");
}
void LoginManager::OnClickAppleLogin(const std::string& code) {
    Login(ILoginUser::APPLE, code, "IOS UUID is empty");
}
void LoginManager::OnClickSteamLogin(const std::string& code) {
    Login(ILoginUser::STEAM, code, "Steam UUID is empty");
}

void LoginManager::DoLoginAutoCheck() {
    const int stored = Settings::userLoginType();
    loginData.loginType = stored;
    const bool isKnown = stored >= ILoginUser::GUEST && stored <= ILoginUser::APPLE;
    // A stored 0 logs in as guest and 1 to 3 with an outside account; anything else, such as -1
    // for NONE, waits for the player.
    state = stored == ILoginUser::GUEST ? State::LoginGuest : isKnown ? State::Login3rd : State::LoginWaitingForUser;
}

void LoginManager::SendLogin(State next) {
    enum { First = 1 };
    // Leaves the sending state first, or Act would send the same request again on the next frame.
    state = next;
    Await(LOGIN_SERVER_ID);
    const int loginType = Settings::userLoginType();
    const auto* uuid = StoredUUID(loginType);
    // The exchange empties the code, so it goes out once; a later login without a new sign-in
    // sends an empty one and relies on the stored id.
    CommonServices::ServerManager().MT_LLogin.SendData(First, loginType, uuid ? (*uuid)() : "", loginData.deviceId, 0,
                                                       "", std::exchange(authCode, {}));
}

void LoginManager::MT_CConnect(const DataPacket::MT_CConnect& packet) {
    enum { Success = 0, ServerFull = 8, SignInExpired = 16, NoCharacter = 96, Maintenance = 99 };
    const int code = packet.errorCode;
    Log::Info("MT_CConnect: {}", code);
    // Whatever the result, this answer has come and the cover goes. The branches that expect
    // another packet start a new wait themselves.
    awaited.reset();
    FreezeUI::Close();
    if (code == Success) {
        Await(LOGIN_SERVER_ID);  // the token, or the ticket for who has just made a character
        // In this state the success answers CreateNewChar and not a login request, so the
        // character screen is told.
        if (state == State::CreateCharWaitingForUser) {
            AnalyticsEvents::characterCreated();
            Tell(&ICharacterCreation::OnAction);
        }
    } else if (code == NoCharacter) {
        state = State::CreateChar;
        Player().isActiveTeleport = false;
    } else if (code == Maintenance) {
        hasFailed = true;
        UI().Show(UIType::WebViewerUI,
                  WebViewerData{.url = ConfigSetting::Get().maintenancePage, .closeCallBack = RePairLogin})
            .Forget();
    } else if (const auto refusal = Refusals().find(code); refusal != Refusals().end()) {
        auto then = refusal->second.then;
        // The first time in a login, server 0 is asked for, which lets the login server choose,
        // and the message only informs. The exchange gives true the second time, and the player
        // then begins anew. StartPolling clears the flag.
        if (code == ServerFull && std::exchange(wasFull, true))
            then = &RePairLogin;
        else if (code == ServerFull)
            EnterToGameServer(0);
        if (code == SignInExpired) {
            // Id and type are cleared before the message leads to a new login; otherwise
            // DoLoginAutoCheck would send the expired account again and get the same refusal.
            if (auto* uuid = StoredUUID(Settings::userLoginType())) uuid->Set({});
            Settings::userLoginType.Set(ILoginUser::NONE);
            Settings::userLoginNid.Set({});
            UI().Close(UIType::LoginButtonsUI);
        }
        hasFailed = then != &Nothing;
        ShowLoginMessage(Text(refusal->second.text), then);
    } else {
        Log::Error("{}", StringTool::Color(Text("未知錯誤碼") + ":" + std::to_string(code), "#FF3E00"));
        // Elsewhere the count starts anew, so a server that sends nothing more is lost after 30
        // seconds. While a character is made no wait may stay open, because CreateNewChar ignores
        // the player as long as one does.
        if (state != State::CreateCharWaitingForUser) Await(LOGIN_SERVER_ID);  // nothing follows from this one
    }
}

void LoginManager::MT_CToken(const DataPacket::MT_CToken& packet) {
    awaited.reset();
    loginData.token = packet.token;
    state = State::LoginSuccess;
}

// Only fills in who is logged in. It changes no state and leaves the wait open, since the token is
// what moves the login on.
void LoginManager::MT_CChar(const DataPacket::MT_CChar& packet) {
    loginData.loginType = packet.loginType;
    loginData.identity = packet.identity;
    Settings::account = packet.account;
    Settings::guid = packet.guid;
    Settings::nid = packet.nid;
    if (packet.guid.empty())
        Log::Error("the login server sent no guid, so analytics cannot tell who plays");
    else
        AnalyticsEvents::identified(packet.guid);

    // "1,3" sets the first and the third flag and clears the other two, so a binding that was
    // removed disappears here.
    const auto binds = Split(packet.binds, ',');
    const auto isBound = [&](const char* type) { return std::ranges::count(binds, type) > 0; };
    loginData.isbindAmbrelle = isBound("1");
    loginData.isbindGoogle = isBound("2");
    loginData.isbindApple = isBound("3");
    loginData.isbindSteam = isBound("4");
}

void LoginManager::CreateNewChar(const std::string& nid, int race, int gender, const std::string& hair,
                                 const std::string& hat, const std::string& fd, const std::string& suit,
                                 const std::string& bd, const std::string& left, const std::string& right,
                                 const std::string& floating, const std::string& facial, const std::string& ear) {
    if (awaited) return;  // the answer to the last name is still to come
    // Has to come before the cover, which closes as soon as nothing is awaited.
    Await(LOGIN_SERVER_ID);
    CoverUntilAnswered().Forget();
    CommonServices::ServerManager().MT_LNewChar.SendData(nid, race, gender, hat, hair, fd, suit, bd, left, right,
                                                         floating, facial, ear);
}

// ---- the way to a game server

/// The player begins the game, unless he is on his way there already: new, or after he has chosen a server in it.
void LoginManager::DoLoginSuccess() {
    // Set before the branches, because AskForTicket looks for this state after its delay.
    state = State::GameLoginWaitingForUser;
    const auto* creation = ICharacterCreation::Current();
    if (creation && creation->IsOnTrip()) return AskForTicket(polling->Token()).Forget();
    if (!ChangeServerTransition::IsRunning()) return Tell(&ILoginListener::OnLoginSuccess, loginData.loginType);
    Log::Info("----------- LoginManager -----------  DoGameLoginWaitingForUser - AutoReconnect");
    EnterToGameServer(ChangeServerTransition::TargetServerId());
}

/// A new player's ticket comes by itself; else it is asked for.
Task<> LoginManager::AskForTicket(CancelToken token) {
    co_await Delay(3, token);
    // If the ticket came within the three seconds, MT_CTicket has moved the state on and nothing
    // is asked for. Otherwise the login server is asked to choose a game server.
    if (state == State::GameLoginWaitingForUser) EnterToGameServer(0);
}

void LoginManager::EnterToGameServer(int serverId) {
    // The connection was lost while the game loaded: the page offers the start again after the next login.
    if (!polling || loginData.token.empty()) return Log::Warning("no login yet for a game server");
    Await(LOGIN_SERVER_ID);
    CommonServices::ServerManager().MT_LToken.SendData(loginData.token, serverId, loginData.deviceId);
}

void LoginManager::MT_CTicket(const DataPacket::MT_CTicket& packet) {
    // Going on would put the state back to GameConnect and open the connection a second time. The
    // return also comes before the reset, so a wait for the game server keeps running.
    if (packet.ticket == loginData.ticket) return;  // sent twice: it is in use
    awaited.reset();
    Settings::serverId = packet.serverId;
    loginData.serverName = packet.serverName;
    loginData.wsUrl = packet.wsUrl;
    loginData.ticket = packet.ticket;
    state = State::GameConnect;
}

// ---- outside accounts

void LoginManager::LoginData::SetBindInfo(int type, const std::string& bindUuid) {
    const std::map<int, bool*> flags{{ILoginUser::CORVANE, &isbindAmbrelle},
                                     {ILoginUser::GOOGLE, &isbindGoogle},
                                     {ILoginUser::APPLE, &isbindApple},
                                     {ILoginUser::STEAM, &isbindSteam}};
    const auto flag = flags.find(type);
    // A guest login has no flag and cannot be bound, so neither a flag nor a stored id changes for
    // it or for an unknown type.
    if (flag == flags.end()) return;
    // An empty id undoes the binding: the stored id is emptied and the flag turns false.
    StoredUUID(type)->Set(bindUuid);
    *flag->second = !bindUuid.empty();
}

void LoginManager::CBind(int bindType, const std::string& bindUuid) {
    loginData.SetBindInfo(bindType, bindUuid);
    // Raised after the flags are set, so listeners that read loginData find the new state.
    bindInfoChanged();
    RefreshNotices({NoticeId::NoticeGameSettingUI});
}

void LoginManager::DisconnectGoogle() {
    GoogleSignInMgr::Get().OnDisconnect();
}

}  // namespace client
