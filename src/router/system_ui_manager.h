#pragma once

#include <boost/json/object.hpp>
#include <map>

#include "core/singleton_base.h"
#include "core/subscriptions.h"
#include "data/state/neighbours.h"
#include "engine/task/generation.h"
#include "engine/task/permit.h"
#include "engine/task/task.h"
#include "net/protocol_func.h"
#include "ui/framework/covered_request.h"

namespace client {

struct DialoguePacket;
struct PendingSgoto;
enum class MallType;
enum class MapType;

using ProtocolFunc::CMsgUIType;

/// Through it the server steers the client's screens: it shows the server's messages, and knows by name everything that
/// servers, tables and web pages may open.
class SystemUiManager : public SingletonBase<SystemUiManager>, public IUiEvents, public IWantedScreens {
    DESCRIBE(SystemUiManager, SingletonBase<SystemUiManager>,
             FIELDS(OPTIONAL(ShowUIs), OPTIONAL(PreloadUIs), OPTIONAL(MutexUIs)))

 public:
    using Arguments = boost::json::object;

    // ---- messages of the server (server_messages.cpp)

    void CMsgUI(int type, const std::string& msg, const Arguments* args) override;
    void PlayServerVideo(const std::string& title) override;
    /// Closes what the server's next question would lie over.
    static void CloseSystemUI();
    /// Shows the player item ids and amounts, given in turns, as rewards.
    static void CReward(const std::vector<std::string>& rewards);

    // ---- what can be opened by name (ui_events.cpp)

    bool SetUiEvent(const std::string& name, const Arguments* args = nullptr) override;
    void OpenInQueue(const std::vector<std::string>& names, std::function<void()> done) override;

    // ---- screens that models want shown (wanted_screens.cpp)

    void ShowScreen(UIType type, const Arg& argument) override;
    void ShowScreenWhenFree(UIType type, const Arg& argument, std::function<bool()> isWanted) override;
    std::function<bool()> StaysHere() const override;
    void Await(const std::string& what, std::function<void()> ask) override;
    bool IsAwaiting() const override { return awaiting.IsPending(); }

    static void ShowBigMapWithUITransition(MapType mapType, bool isAuto = false);
    /// An open mall only changes to that panel.
    static void ShowMallUI(MallType type, int giftParkTab = 0);
    /// True when the page shows.
    static Task<bool> ShowAnnouncementWebViewerAsync(bool showHideTodayToggle);

    // ---- trips to what a "go to" names (navigation.cpp)

    /// Tells the player what is missing when it is not open yet.
    bool CheckNavigationUnlocked(const std::string& eventId);
    /// From the season's scenes; in the hub to whoever lives in the plaza, with a word when he offers nothing that
    /// could open there. False when the caller must go there in another way.
    bool TryStartPlayerNavigation(const std::string& actionKey, std::function<void()> beforeOpen = {});
    bool TryKeepPlayerNavigationMainScene(int areaId, bool requested) override;
    /// Through the hub, which must be there. Does what it is given behind the curtain first.
    static Task<bool> EnterResourceMap(AsyncAction prepare);

    // ---- walks to someone in the scene (npc_walk.cpp)

    /// To "npc_name". A player who may fly does, unless "is_force_walk" is set.
    static void MoveToNpc(const Arguments& args);
    /// Behind the curtain that takes the screens away; never by air.
    static void MoveToNpcWithUIExitTransition(const std::string& npcId);

    // ---- facilities, each behind one curtain (facilities.cpp)

    /// What the server is asked to move the player to.
    enum class SgotoTransitionTarget { None = 0, EggHatchMain, EggMain, GeneMain, AdventureMain, StageUI };

    /// Enters the facility of an NPC. False when the caller must take the player there in another way.
    bool TryStartFacilityEntryTransition(const std::string& functionId, std::function<void()> beforeOpen = {});
    /// The curtain lifts once the server has moved the player to that NPC and the screen is there. False without an
    /// NPC.
    bool StartSgotoTransition(const std::string& npcId, SgotoTransitionTarget target,
                              std::function<void()> beforeSend = {});
    /// For what the server opens: true when the player waits for that facility, which opens behind his curtain.
    bool TryHandlePendingSgotoTransition(SgotoTransitionTarget facility);

    // ---- bosses of the world (world_boss.cpp)

    /// Goes to the boss of that episode, while he is there.
    void OpenWorldBossActivity(const std::string& episodeId, std::function<void()> beforeOpen = {});
    /// The one who stands in the plaza now.
    void OpenCurrentPlazaWorldBossStage();
    void OpenNightmareWorldBossStage(const std::string& stageId);

    // ---- the entry to the rainbow cup (rainbow_entry.cpp)

    /// Enters in that mode, on the player's behalf, through the menu of whoever stands there. Ends with the server's
    /// answer, or after ten seconds.
    Task<> EnterRainbowModeAsync(bool isHard, CancelToken token);
    /// Leads to the hub's own entry, which offers the ways in; on the island of the cup the player is there. Does what
    /// it is given behind the curtain first.
    static Task<bool> ShowRainbowEntry(AsyncAction prepare);

    // ---- the film of the last trial (trial_film.cpp)

    /// Plays it once the rewards that may come before it have been read. False when it cannot be played.
    Task<bool> TryShowTrailSFinalAsync(bool waitPendingReward);

 private:
    std::vector<UIType> ShowUIs{UIType::MarqueeUI, UIType::PopupMsgUI};  // there from the start
    std::vector<UIType> PreloadUIs{UIType::ConfirmMessage};              // built by then, to open at once
    /// Closed by what somebody says.
    std::vector<UIType> MutexUIs{UIType::PlayerCardUI, UIType::ArenaUI, UIType::ShurabaUI, UIType::RankingUI};

    struct ServerUiActionEvent {
        std::function<void(const Arguments& args)> handler;
        bool afterSceneTransition = false;  ///< waits while the scene changes
    };

    void OnAwake() override;
    void InitSystemUi();

    void ProcessNpcMsg(const std::string& msg, const Arguments* args, bool isMutex);
    /// The player and the one he talks to turn towards each other (dialogue_facing.cpp).
    void ShowNpcDialogue(DialoguePacket packet, const Arguments& args);
    static void ProcessOptionMsg(const std::string& msg);
    void ProcessFloatMsg(const std::string& msg);
    static void ProcessDoubleCheckMsg(const std::string& msg);
    static void ProcessTipMsg(const std::string& msg, bool isRainbowRule);
    static bool ShouldReuseDisplayedFightArenaUI(const std::string& msg);

    void RegisterActionEvent();
    /// The name that a row of the dialogues' events stands for; its argument joins the others.
    static std::string ResolveDialogueEventCommand(const std::string& name, Arguments& args);
    Task<> InvokeAfterSceneTransition(std::function<void(const Arguments&)> handler, Arguments args);

    struct PlayerNavigationTarget;
    /// Shows the end of a trip. It runs what it is given behind the curtain first; false when nothing was shown.
    using OpenTarget = std::function<Task<bool>(AsyncAction prepare)>;
    static const PlayerNavigationTarget* ResolvePlayerNavigationTarget(const std::string& actionKey);
    static Task<bool> OpenPlayerNavigationTarget(PlayerNavigationTarget target, AsyncAction prepare);
    void StartPlayerNavigation(bool requiresMainScene, std::function<void()> beforeOpen, OpenTarget openTarget);
    Task<> RunPlayerNavigationAsync(OpenTarget openTarget, AsyncAction prepare, Generation::Run trip);
    Task<> PreparePlayerNavigationAsync(bool requiresMainScene, std::function<void()> beforeOpen, Generation::Run trip);

    Task<> RunSgotoTransitionAsync(std::shared_ptr<PendingSgoto> pending, std::function<void()> beforeSend);
    bool TryHandlePendingSgotoTransition(SgotoTransitionTarget target, const AsyncAction& open);
    bool TryEnterFacilityInHub(const std::string& functionId, std::function<void()> beforeOpen);
    void StageInfoUI(const std::string& stageId);  // stage_entry.cpp

    /// The episode of a boss who comes to the plaza; null for anybody else.
    static const char* WorldBossEpisodeOf(const std::string& npcId);
    static void WorldBoss(const std::string& episodeId);

    bool TryReplyRainbowEntry(const std::vector<std::string>& lines, int optionCount, const std::string& npcId);

    /// Of a creature in a link or in a rival's team.
    void ShowPetCard();
    Task<> ShowWhenFree(UIType type, Arg argument, std::function<bool()> isWanted);
    Task<> AwaitAnything(std::function<void()> ask);

    static Task<> WaitComnRewardUiFinishedAsync(bool waitPendingReward);
    void HandleTrailSFinalClosed();

    std::map<std::string, ServerUiActionEvent> dicActionEvent;
    Turnstile wantedScreens;  ///< they open one after the other
    std::string awaited;      ///< what the player has asked for last
    CoveredRequest awaiting{this};
    Generation waits{this};
    bool isPlayerNavigationRunning = false;
    bool keepMainSceneForPlayerNavigation = false;  ///< a trip has moved the player to the hub
    Generation trips{this};                         ///< one that was overtaken by another gives up
    CoveredRequest facilityEntry{this};             ///< the player's way into a facility
    std::shared_ptr<PendingSgoto> pendingSgoto;     ///< what the server is to answer
    CoveredRequest rainbowEntry{this};
    std::string rainbowMode;  ///< the option to choose there; empty once that is done
    bool trailSFinalCloseHandled = false;
    Subscriptions subscriptions{this};
};

}  // namespace client
