#pragma once

#include <optional>
#include <vector>

#include "app/login_neighbour.h"
#include "core/subscriptions.h"
#include "engine/base/describe.h"
#include "engine/task/cancellation.h"
#include "engine/task/task.h"

namespace DataPacket {
struct MT_CVersion;
struct MT_CConnect;
struct MT_CToken;
struct MT_CChar;
struct MT_CTicket;
}  // namespace DataPacket

namespace client {

using namespace engine;

class NetPacketToClient;
struct ConfirmMessageArgs;

/// By what a player logs in, as settings and servers number it. CORVANE is the publisher's own game account.
struct ILoginUser {
    enum LoginType { NONE = -1, GUEST, CORVANE, GOOGLE, APPLE, STEAM };
};

/// The login page, as the login sees it.
struct ILoginListener : Neighbour<ILoginListener> {
    /// The account has no character yet.
    virtual void DoCreateChar() = 0;
    virtual void OnLoginSuccess(int loginType) = 0;
    /// Something went wrong, and the player has read it: begin anew.
    virtual void RePairLogin() = 0;
    virtual void OnShowLoadingBar(bool isShow) = 0;
};

/// The screen on which a character is made.
struct ICharacterCreation : Neighbour<ICharacterCreation> {
    /// The server has taken it.
    virtual void OnAction() = 0;
    /// The new player is on his way to the island, which takes as long as it takes.
    virtual bool IsOnTrip() const = 0;
};

/// Takes the player from the login page to a character on the game server, and back there after a lost connection.
/// Once a frame it does what its state asks for; in between, the servers' answers and the player move it on.
class LoginManager final : public ILogin, public ProcessWide {
 public:
    enum class State {
        None,
        Initial,
        Connect,
        CheckConnected,
        LoginAutoCheck,
        LoginWaitingForUser,
        LoginGuest,
        LoginGuestWaiting,
        Login3rd,
        Login3rdWaiting,
        LoginSuccess,
        CreateChar,
        CreateCharWaitingForUser,
        GameLoginWaitingForUser,
        GameConnect,
        CheckGameConnected,
        GameLoginSuccess,
        CheckBind,
        Done,
        ReconnectCheckGameConnected,
        ReconnectGameLoginSuccess,
        ReconnectGameLoginWaitServerReady
    };

    /// What the servers told about this login. The account and the character are in PlayerSetting::Login.
    struct LoginData {
        std::string deviceId, token, serverName, wsUrl, ticket, reconnectTicket;
        int loginType = 0, identity = 0;
        bool isbindAmbrelle = false, isbindGoogle = false, isbindApple = false, isbindSteam = false;

        /// For a new login; the device and what is bound to the account stay.
        void Reset();
        bool identified() const { return identity != 0; }
        /// The name of the outside account, or the first part of the guest's id.
        std::string userNid() const;
        void SetBindInfo(int type, const std::string& bindUuid);
    } loginData;

    State CurrentState() const { return state; }
    /// Grows with every login that begins while the servers are being talked to.
    int Attempts() const { return attempts; }
    /// For so long that the player is told.
    bool IsKeptWaiting() const;
    /// A server that is older than the client sends it to the one for store reviews, for the rest of the run.
    bool IsReview = false;

    // ---- the machine (login_manager.cpp)

    /// `isReconnect` keeps who is logged in.
    void StartPolling(bool isReconnect);
    void StopPolling();
    void RePair() override;

    // ---- the login server (login_server.cpp). A login takes the code that the outside account's sign-in gave.

    void OnClickGuestLogin(const std::string& code);
    void OnClickCorvaneLogin(const std::string& code);
    void OnClickGoogleLogin(const std::string& code);
    void OnClickAppleLogin(const std::string& code);
    void OnClickSteamLogin(const std::string& code);
    /// Server 0 lets the login server choose.
    void EnterToGameServer(int serverId);
    /// Asks for a character of that name and look; the answer is a result code.
    void CreateNewChar(const std::string& nid, int race, int gender, const std::string& hair, const std::string& hat,
                       const std::string& fd, const std::string& suit, const std::string& bd, const std::string& left,
                       const std::string& right, const std::string& floating, const std::string& facial,
                       const std::string& ear);
    void CBind(int bindType, const std::string& bindUuid) override;
    static inline Event<> bindInfoChanged;
    void DisconnectGoogle() override;

    // ---- the game server (game_server_login.cpp)

    /// The player's data is complete.
    void RecServerReady() override;
    bool HasPlayerData() const { return hasPlayerData; }
    void MoveToServer(int serverId, const std::string& wsUrl, const std::string& ticket) override;
    void SetReconnectTicket(const std::string& ticket) override;
    bool ConsumePreserve2DHubOnNextReconnectArea() override;
    /// A server owes an answer for too long. The player may connect anew.
    void CountAsLost(uint8_t connection);
    /// Logs in before anything else can leave: the server would drop it.
    void OnConnected();
    /// A connection was lost.
    void OnDisconnect();
    /// It is not tried again by itself, so the player decides.
    void OnStopReconnect(uint8_t connection);
    /// Logs in again with the ticket for that; false without one.
    bool OnReconnect();

    bool IsChangingServer() const override;
    void CompleteSceneReady() override;

    LoginManager();

 private:
    Task<> Poll(CancelToken token);
    void Act();
    /// A server owes the next answer from now on. One that stays silent for too long counts as lost.
    void Await(uint8_t server) { awaited = Awaited{server}; }
    void CountSilence();
    void OnPacket(uint8_t connection, const NetPacketToClient& packet);
    Task<> TellOfWaits(CancelToken token);
    Task<> CoverUntilAnswered();
    Task<> CoverUntilBack();
    void DoInitial();

    void DoConnect();
    void MT_CVersion(const DataPacket::MT_CVersion& packet);
    Task<> AskForUpdate();
    void ConfirmVersion();
    Task<> LoadPathData(CancelToken token);
    void Login(int loginType, const std::string& code, const char* otherwise);
    void DoLoginAutoCheck();
    void SendLogin(State next);
    void MT_CConnect(const DataPacket::MT_CConnect& packet);
    void MT_CToken(const DataPacket::MT_CToken& packet);
    void MT_CChar(const DataPacket::MT_CChar& packet);
    void MT_CTicket(const DataPacket::MT_CTicket& packet);
    void DoLoginSuccess();
    Task<> AskForTicket(CancelToken token);

    void ConnectToGameServer();
    void DoGameLogin();
    void DoGameLoginSuccess();
    void DoReconnectGameLogin();
    void DoReconnectGameLoginSuccess();
    void ShowReconnectConfirmMessage();
    void ResetReconnect();

    struct Awaited {
        uint8_t server;
        double seconds = 0, silentSeconds = 0;
    };

    State state = State::Initial;
    std::optional<Awaited> awaited;
    int attempts = 0;
    std::optional<CancelSource> polling;
    Subscriptions subscriptions{this};  ///< to the login server's packets, from the start of a login to a drop
    Subscriptions clockSubscriptions{this};

    std::string authCode;  ///< for the next login request only
    bool hasServerVersion = false, isVerifiedVersion = false;
    bool hasFailed = false;  ///< as the player was told, who needs no second message
    bool wasFull = false;    ///< the game server; then another one was asked for
    Task<> dataLoad;
    bool isDataLoaded = false;

    bool hasPlayerData = false;
    int gameServerReconnectAttemptCount = 0;
    std::optional<double> gameServerDisconnectStart;  ///< on the clock that runs while the device sleeps
    bool preserve2DHubOnNextReconnectArea = false;
    bool isAreaDue = false;  ///< after a reconnection
};

/// Connects anew to one of the two servers; the login hears how it fares.
void OpenConnection(const std::string& url, uint8_t id);
/// Runs `confirm` once the player has answered, by any button or the back key. A message that the program closes, as it
/// does when the scene changes, comes again, unless there is a newer one or the game restarts.
Task<> AskUntilAnswered(ConfirmMessageArgs message);
/// The dialog that tells of a failure, in red; however the player answers, the action follows.
void ShowLoginMessage(const std::string& text, std::function<void()> action);
/// In one of its scenes, or on the way there; not on the login page, and not where a character is made.
bool IsInGame();
/// The page rests, but stays, while a new player makes a character in a scene of its own.
bool IsOnLoginPage();
/// Lets the login page begin anew; from other scenes the way there leads through a restart.
void RePairLogin();

}  // namespace client
