#pragma once

#include <boost/json/object.hpp>
#include <map>

#include "core/singleton_base.h"
#include "core/subscriptions.h"
#include "data/state/neighbours.h"
#include "engine/task/task.h"
#include "net/protocol_func.h"

namespace client {

using ProtocolFunc::CMsgUIType;

/// Through it the server steers the client's screens: it shows the server's messages, and knows by name everything that
/// servers, tables and web pages may open.
class SystemUiManager : public SingletonBase<SystemUiManager>, public IUiEvents {
    DESCRIBE(SystemUiManager, SingletonBase<SystemUiManager>)

 public:
    using Arguments = boost::json::object;

    // ---- messages of the server (server_messages.cpp)

    void CMsgUI(int type, const std::string& msg, const Arguments* args) override;
    void PlayServerVideo(const std::string& title) override;
    /// Closes what the server's next question would lie over.
    static void CloseSystemUI();

    // ---- what can be opened by name (ui_events.cpp)

    bool SetUiEvent(const std::string& name, const Arguments* args = nullptr) override;
    void OpenInQueue(const std::vector<std::string>& names, std::function<void()> done) override;

    // ---- trips to what a "go to" names (navigation.cpp)

    /// Tells the player what is missing when it is not open yet.
    bool CheckNavigationUnlocked(const std::string& eventId);
    /// From the season's scenes. False when the caller must go there in another way.
    bool TryStartPlayerNavigation(const std::string& actionKey, std::function<void()> beforeOpen = {});
    bool TryKeepPlayerNavigationMainScene(int areaId, bool requested) override;

    // ---- the entry to the rainbow cup (rainbow_entry.cpp)

    /// Enters in that mode, on the player's behalf, through the menu of whoever stands there. Ends with the server's
    /// answer, or after ten seconds.
    Task<> EnterRainbowModeAsync(bool isHard, CancelToken token);

    // ---- the film of the last trial (trial_film.cpp)

    /// Plays it once the rewards that may come before it have been read. False when it cannot be played.
    Task<bool> TryShowTrailSFinalAsync(bool waitPendingReward);

 private:
    struct ServerUiActionEvent {
        std::function<void(const Arguments& args)> handler;
        bool afterSceneTransition = false;  ///< waits while the scene changes
    };
    struct RainbowEntryRequest {
        std::string command;
        CancelToken token;
        bool replied = false, stopped = false;
    };

    void OnAwake() override;
    void InitSystemUi();

    void ProcessNpcMsg(const std::string& msg, const Arguments* args, bool isMutex);
    static void ProcessOptionMsg(const std::string& msg);
    void ProcessFloatMsg(const std::string& msg);
    static void ProcessDoubleCheckMsg(const std::string& msg);
    static void ProcessTipMsg(const std::string& msg, bool isRainbowRule);
    static bool ShouldReuseDisplayedFightArenaUI(const std::string& msg);

    void RegisterActionEvent();
    /// The name that a row of the dialogues' events stands for; its argument joins the others.
    static std::string ResolveDialogueEventCommand(const std::string& name, Arguments& args);
    static Task<> InvokeAfterSceneTransition(std::function<void(const Arguments&)> handler, Arguments args);

    struct PlayerNavigationTarget;
    static const PlayerNavigationTarget* ResolvePlayerNavigationTarget(const std::string& actionKey);
    Task<> RunPlayerNavigationAsync(PlayerNavigationTarget target, std::function<void()> beforeOpen, int version);
    Task<> PreparePlayerNavigationAsync(bool requiresMainScene, std::function<void()> beforeOpen, int version);

    bool TryReplyRainbowEntry(const std::vector<std::string>& lines, int optionCount, const std::string& npcId);

    static Task<> WaitComnRewardUiFinishedAsync(bool waitPendingReward);
    void HandleTrailSFinalClosed();

    std::map<std::string, ServerUiActionEvent> dicActionEvent;
    bool isPlayerNavigationRunning = false;
    bool keepMainSceneForPlayerNavigation = false;  ///< a trip has moved the player to the hub
    int playerNavigationVersion = 0;                ///< a trip that was overtaken by another gives up
    std::shared_ptr<RainbowEntryRequest> pendingRainbowEntry;
    bool trailSFinalCloseHandled = false;
    Subscriptions subscriptions{this};
};

}  // namespace client
