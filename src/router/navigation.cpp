/*
 * Brings the player to the screen, shop or hub entry that an action key names.
 * TryStartPlayerNavigation decides whether the trip belongs here, finds the target and checks that
 * it is unlocked; StartPlayerNavigation then lets one trip run at a time. Whatever opens the
 * target is given a prepare step, which closes screens, forgets pending walks and loads the hub
 * where it is needed. Two flags and the run taken from trips are shared by these steps, so that a
 * trip overtaken by another change of scene stops instead of opening its old target.
 */
#include "app/config.h"
#include "app/const.h"
#include "app/current_scene.h"
#include "core/popup_text.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "data/tables/world_tables.h"
#include "engine/base/log.h"
#include "net/mud_server_mgr.h"
#include "router/neighbours.h"
#include "router/system_ui_manager.h"
#include "router/ui_arguments.h"
#include "story/quests/story_gate.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/scene_data_manager.h"

// Trips to what a "go to" names. From the farm and the season's scenes the player leaves for the hub first, behind one
// curtain.
namespace client {

struct SystemUiManager::PlayerNavigationTarget {
    UIType type;
    Arg args = {};
    // The hub is loaded first when the player is elsewhere; otherwise the target opens over the
    // scene he is in.
    bool requiresMainScene = false;
    bool isResourceEntry = false;  ///< the hub itself opens it
    bool isRainbowEntry = false;   ///< the hub has a menu for it
};

namespace {

// These depend on one step of the story instead of a system of their own, see
// CheckNavigationUnlocked.
constexpr const char* shopCommands[] = {"CoinMinePanel", "MallMain", "UIGiftPark", "UIGiftParkMobiShop",
                                        "UIGiftParkGiftiShop"};

/// The system that must be open for a command. Others bear the command's own name.
std::string GetNavigationUnlockSystemId(const std::string& command, const boost::json::object& args) {
    static const std::map<std::string, const char*> systems{
        {"Pet_Bag", "bag_main"},        {"BagMain", "bag_main"},
        {"Nur_bag", "bag_pet_equ"},     {"ui_gacha_main", "gacha"},
        {"Pet_Upgrade", "PetUpgrade"},  {"FableUI", "NC00001"},
        {"egg_hatch_main", "NC00002"},  {"coin_store", "NC00003"},
        {"mating", "NC00005"},          {"idleincome", "NC00007"},
        {"egg_map", "NC00009"},         {"pvp_match_challenge", "NC00013"},
        {"ResourceMap", "NC00015"},     {"pvp_mirror_challenge", "NC00014"},
        {"Raid_BlackWitch", "NC00021"}, {"challenge_tower_main", "NC00016"},
    };
    if (command == "enter_area") {
        // "enter_area" with event_arg "2" or "5" needs NC00012; with "3", or without the argument,
        // it needs the system "enter_area".
        const auto* area = args.if_contains("event_arg");
        return area && (*area == "2" || *area == "5") ? "NC00012" : command;
    }
    const auto found = systems.find(command);
    return found == systems.end() ? command : found->second;
}

void CloseScreens() {
    Notify(NotifyKey::HideMainUIMenu);
    UI().CloseNormalAll();
    UI().ClosePopupAll();
}

}  // namespace

// Ids that begin with NC are looked up as they are. Others are resolved to a command first, and
// one that is not registered in dicActionEvent counts as locked.
bool SystemUiManager::CheckNavigationUnlocked(const std::string& eventId) {
    const auto& state = Player();
    if (eventId.starts_with("NC")) return state.unlockData->IsUnlockNpc(eventId);
    Arguments args;
    const std::string command = ResolveDialogueEventCommand(eventId, args);
    if (!dicActionEvent.contains(command)) {
        Log::Error("[SystemUiManager] 前往指令未註冊，event:{}, command:{}", eventId, command);
        return false;
    }
    if (std::ranges::count(shopCommands, command) == 0)
        return state.unlockData->IsUnlockNpc(GetNavigationUnlockSystemId(command, args));

    const std::string mission = StoryStep(Table<ArgsManager>().ShopUnlockMissionId());
    const bool isOpen = IsStoryBeyond(mission);
    // The angle brackets make the step a tag of its own, to be replaced by its text. Harmless,
    // which CMsgUI applies to the values, leaves a value its bracket only when it is a single tag
    // that can be replaced.
    const Arguments values{{"1", "<" + mission + ">"}};
    if (!isOpen) CMsgUI(int(CMsgUIType::MSG_UI_POPUP), "<NotUnlockedYet>", &values);
    return isOpen;
}

// Resolves the key to a command and looks that up; null when there is no entry. The result points
// into a static table, so it stays valid after the call.
const SystemUiManager::PlayerNavigationTarget* SystemUiManager::ResolvePlayerNavigationTarget(
    const std::string& actionKey) {
    using Target = PlayerNavigationTarget;
    // Maps ask for the hub through the third value. Mall and store targets leave it false and open
    // wherever the player is.
    const auto map = [](MapType type) { return Target{UIType::BigMapUI, MapArgs{type}, true}; };
    const auto mall = [](MallType type, int tab) { return Target{UIType::MallUI, MallArgs{type, tab}}; };
    const auto store = [](std::vector<int> stores) { return Target{UIType::StoreUI, std::move(stores)}; };
    const Target hatchery{UIType::EggFactoryDetailUI, {}, true}, income{UIType::FarmIdleInComeUI, {}, true},
        shuraba{UIType::ShurabaUI, {}, true}, arena{UIType::ArenaUI, {}, true}, genes{UIType::FarmGeneUI},
        master{UIType::BeastMasterUI}, pets{UIType::BackpackUI, BackpackKind::Pet},
        treasures{UIType::BackpackUI, BackpackKind::Treasure}, bag{UIType::BagUI, "BagUI"};
    // Several keys may share a target, as NC00002 and egg_hatch_main do. NC00015 goes through the
    // hub's own entry, while ResourceMap opens the map screen directly. NC00012 has no screen, so
    // its type is None and isRainbowEntry decides what happens.
    static const std::map<std::string, Target> targets{
        {"NC00002", hatchery},
        {"egg_hatch_main", hatchery},
        {"NC00007", income},
        {"idleincome", income},
        {"NC00013", shuraba},
        {"pvp_match_challenge", shuraba},
        {"ui_pvp_main", shuraba},
        {"NC00014", arena},
        {"pvp_mirror_challenge", arena},
        {"ui_arena_main", arena},
        {"NC00005", genes},
        {"mating", genes},
        {"ui_gene_main", genes},
        {"NC00001", master},
        {"sync", master},
        {"FableUI", {UIType::BeastMasterUI, FairytaleType::Bless}},
        {"ui_gacha_main", {UIType::GachaUI}},
        {"MallMain", {UIType::MallUI}},
        {"Pet_Upgrade", {UIType::PetUpUI}},
        {"BagMain", pets},
        {"Pet_Bag", pets},
        {"Nur_bag", treasures},
        {"bag_pet_equ", treasures},
        {"bag_main", bag},
        {"BagUI", bag},
        {"NC00003", store({8, 5, 6, 7})},
        {"store_main", store({8, 5, 6, 7})},
        {"ui_store", store({8, 5, 6, 7})},
        {"crystal_store", store({4, 5, 6, 7})},
        {"coin_store", store({8})},
        {"Avatar_store", store({15, 16, 17, 18, 19, 20, 21, 22, 23, 24})},
        {"NC00004", map(MapType::Adventure)},
        {"level", map(MapType::Adventure)},
        {"NC00016", map(MapType::Tower)},
        {"challenge_tower_main", map(MapType::Tower)},
        {"NC00015", {UIType::BigMapUI, {}, true, true}},
        {"ResourceMap", map(MapType::Resource)},
        {"NC00012", {.type = UIType::None, .requiresMainScene = true, .isRainbowEntry = true}},
        {"NC00009", map(MapType::Explore)},
        {"egg_map", map(MapType::Explore)},
        {"egg_main", map(MapType::Explore)},
        {"CoinMinePanel", mall(MallType::CoinMine, 0)},
        {"UIGiftPark", mall(MallType::GiftPark, 0)},
        {"UIGiftParkGiftiShop", mall(MallType::GiftPark, 1)},
        {"UIGiftParkMobiShop", mall(MallType::GiftPark, 4)},
    };
    Arguments args;
    const auto found = targets.find(ResolveDialogueEventCommand(actionKey, args));
    return found == targets.end() ? nullptr : &found->second;
}

// True means the request is dealt with, even if the target is locked or another trip is still
// running, and the caller must do nothing more. False leaves the trip to the caller.
bool SystemUiManager::TryStartPlayerNavigation(const std::string& actionKey, std::function<void()> beforeOpen) {
    const auto& scene = CommonServices::curSceneName();
    // Nobody can be walked to in the hub. Everything else opens there over what the player reads.
    const bool replacesWalk = scene == Config::SceneName::Main && actionKey.starts_with("NC");
    if (!replacesWalk && !Config::SceneName::IsAway(scene)) return false;
    // Keys of a world boss are settled before the table is searched, and without the unlock check
    // below.
    if (const char* episodeId = WorldBossEpisodeOf(actionKey)) {
        OpenWorldBossActivity(episodeId, std::move(beforeOpen));
        return true;
    }
    // Takes a copy of beforeOpen, because the original is still needed below when the hub has no
    // such facility.
    const auto leave = [beforeOpen] {
        if (beforeOpen) beforeOpen();
        CloseScreens();
    };
    if (replacesWalk && TryEnterFacilityInHub(actionKey, leave)) return true;
    const auto* target = ResolvePlayerNavigationTarget(actionKey);
    // In the hub an id without a target ends with this hint and true. In the other scenes the
    // result is false, and GotoEvent, for instance, then enters the destination itself.
    if (!target && replacesWalk) ShowPopupText(InLanguage("請到廣場尋找", "You will find that in the plaza"));
    if (!target) return replacesWalk;
    // From a scene of the season the rainbow entry does without loading the hub, although its
    // target asks for it.
    const bool isThere = target->isRainbowEntry && Config::SceneName::IsSeasonScene(scene);
    if (CheckNavigationUnlocked(actionKey))
        StartPlayerNavigation(
            target->requiresMainScene && !isThere, std::move(beforeOpen),
            [to = *target](AsyncAction prepare) { return OpenPlayerNavigationTarget(to, std::move(prepare)); });
    return true;
}

// The flags go before the type, which is None for the rainbow entry. Whichever way is taken also
// gets prepare, to run before anything opens.
Task<bool> SystemUiManager::OpenPlayerNavigationTarget(PlayerNavigationTarget target, AsyncAction prepare) {
    if (target.isResourceEntry) return EnterResourceMap(std::move(prepare));
    if (target.isRainbowEntry) return ShowRainbowEntry(std::move(prepare));
    return UI().ShowNextWithUITransition(target.type, target.args, target.requiresMainScene,
                                         {.beforeShow = std::move(prepare)});
}

Task<bool> SystemUiManager::EnterResourceMap(AsyncAction prepare) {
    // The hub is looked up only when this runs, since prepare may just have loaded it. Without a
    // hub nothing would open for the transition to wait for, so it fails at once.
    const auto enter = [] {
        auto* hub = IHubEntries::Current();
        if (!hub) throw std::runtime_error("找不到資源入口的 2D 主介面");
        hub->ShowResourceMap();
        return Task<>();
    };
    // The same screen serves other maps too, so the transition counts it as arrived only when its
    // arguments name the resource map.
    const auto isResourceMap = [](const Arg& args) {
        const auto* map = args.As<MapArgs>();
        return map && map->type == MapType::Resource;
    };
    return UI().PlayUIEnterUntilLoadingTransition({.enterAction = enter,
                                                   .targetType = UIType::BigMapUI,
                                                   .matchesArgs = isResourceMap,
                                                   .beforeEnterAction = std::move(prepare),
                                                   .showLoadingScreen = false,
                                                   .showLoadingText = true});
}

void SystemUiManager::StartPlayerNavigation(bool requiresMainScene, std::function<void()> beforeOpen,
                                            OpenTarget openTarget) {
    // Drops the request instead of queueing it: two trips at once would close each other's screens
    // and share the same flags.
    if (isPlayerNavigationRunning || facilityEntry.IsPending() || UI().IsSceneTransitionRunning())
        return Log::Warning("[Navigation] 前往或轉場尚未完成，忽略重複前往。");
    // Set before the coroutine starts, so that a request made during its first steps is already
    // refused.
    isPlayerNavigationRunning = true;
    const auto trip = trips.Begin();
    const auto prepare = [=, this] { return PreparePlayerNavigationAsync(requiresMainScene, beforeOpen, trip); };
    RunPlayerNavigationAsync(std::move(openTarget), prepare, trip).Forget();
}

Task<> SystemUiManager::RunPlayerNavigationAsync(OpenTarget openTarget, AsyncAction prepare, Generation::Run trip) {
    // The manager may be gone by the time the target has opened, so this reference is tested
    // before a member is touched again.
    const Ref<SystemUiManager> self(this);
    bool isOpen = false;
    try {
        isOpen = co_await openTarget(prepare);
    } catch (const OperationCancelled&) {  // goes on all the same
    } catch (const std::exception& error) {
        Log::Error("[Navigation] 前往失敗：{}", error.what());
    }
    if (!self) co_return;
    // Reached after success, failure and cancellation alike. Were it left set,
    // StartPlayerNavigation would refuse each later trip.
    isPlayerNavigationRunning = false;
    // An overtaken trip leaves the flags and the scene to whatever replaced it. After success
    // keepMainSceneForPlayerNavigation stays as it is, for TryKeepPlayerNavigationMainScene to
    // read. A trip that failed on its own gives up its hold and brings the scene back if no screen
    // covers it.
    if (isOpen || !trip) co_return;
    keepMainSceneForPlayerNavigation = false;
    UI().RestoreSceneObjRootIfNormalUIStackEmpty();
}

Task<> SystemUiManager::PreparePlayerNavigationAsync(bool requiresMainScene, std::function<void()> beforeOpen,
                                                     Generation::Run trip) {
    // Tested before anything is touched, so an overtaken trip closes no screens and forgets no
    // walks.
    if (!trip) throw std::runtime_error("前往目的地已變更");
    if (beforeOpen) beforeOpen();
    CloseScreens();
    auto& world = Const::Get();
    // Forgets walks and screens still pending from earlier requests, so that none of them follows
    // this trip.
    world.PendingGotoUiEventKey = world.AutoWalkByNpcID = world.PendingGotoNpcID = {};
    world.autoWalk = AutoWalkMode::none;
    world.isAutoWalkByMiniMapMode = false;
    if (!requiresMainScene || IsInHub()) co_return;

    // Goes up before the server hears of the departure, so that the hold is already in place for
    // whatever arrives during the load.
    keepMainSceneForPlayerNavigation = true;
    CommonServices::ServerManager().SClick.SendData("leave_area", Player().area);
    co_await SceneDataManager::LoadSceneBehindExistingTransition(
        {.sceneName = Config::SceneName::Main, .waitBasic3DReady = true});
    // The trip may have been ended, or the scene changed again, during the load. Throwing keeps
    // the old target from opening there.
    if (!trip || !IsInHub()) throw std::runtime_error("場景目的地已變更，停止開啟舊目標");
}

// True when the hub is to stay as it is. With the hold set and the player in the hub, area 1 that
// nobody requested gives true; area 5, or a requested area 1, gives false and ends the trip, so
// that its next test of the run fails.
bool SystemUiManager::TryKeepPlayerNavigationMainScene(int areaId, bool requested) {
    constexpr int plaza = 1;
    if (areaId == plaza && keepMainSceneForPlayerNavigation && !requested && IsInHub()) return true;
    if (isPlayerNavigationRunning || keepMainSceneForPlayerNavigation) {
        keepMainSceneForPlayerNavigation = false;
        trips.End();
    }
    return false;
}

}  // namespace client
