/*
 * Changes scenes and keeps the requests for it from running into each other. The entry points
 * differ in what hides the change: a loading screen, a curtain of their own, one that is already
 * down, or nothing. They all lead to LoadSceneWithMainUI, which lets requests for the same scene
 * share a load, while Load and Open bring up the scene with its screens. The covered variants can
 * also wait until camera, screens and the player's character are there, for which they note the
 * character's id before the load.
 */
#include "world/maps/scene_data_manager.h"

#include <algorithm>
#include <stdexcept>

#include "app/config.h"
#include "app/const.h"
#include "app/move_hold.h"
#include "core/common_services.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "engine/asset/assets.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/base/record.h"
#include "engine/render/camera.h"
#include "engine/scene/scenes.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "ui/framework/loading_ui.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/neighbours.h"
#include "world/maps/scene_loader.h"
#include "world/maps/scene_root_ctrl.h"

namespace client {

namespace {

/// The scene that is on its way. A second request for it waits for the same load, one for another takes its place.
struct Running {
    std::string sceneName;
    Task<> load;
    CancelSource source;
};
// Shared by all callers, so joining, replacing and cancelling a load go through this one record.
// Loads in add mode stay out of it.
ProcessState<Running> running;

Task<> Open(std::string sceneName, bool isAddMode, CancelToken token) {
    // Set before the load, so whatever asks during it already reads the new name. On failure it
    // goes back to the scene that is open, whose screens are shown again before the error is
    // thrown.
    CommonServices::curSceneName() = sceneName;
    UI().CloseMainHubUIs();
    Log::Info("[SceneDataManager] 切換場景 curSceneName :{} ", sceneName);
    if (!co_await SceneLoader::LoadScene(sceneName, isAddMode ? SceneLoad::Added : SceneLoad::Alone, token)) {
        CommonServices::curSceneName() = Scenes::CurrentName();
        co_await SceneLoader::ShowSceneUI(Scenes::CurrentName());
        throw std::runtime_error("場景載入失敗：" + sceneName);
    }
    co_await SceneLoader::ShowSceneUI(sceneName);
    Tell(&ICharacterCtrl::RemoveOrphanedPlates);
    Notify(NotifyKey::RefreshMainTopBar);
}

/// Whatever comes of it, nothing covers the screen afterwards. A load that was given up leaves that to the scene in its
/// place, and a scene without screens, as that of a fight, to what opens there.
Task<> Load(std::string sceneName, bool isAddMode, CancelToken token) {
    std::exception_ptr error;
    try {
        co_await Open(sceneName, isAddMode, token);
    } catch (...) {
        // Held back so that the covers are lifted first, then thrown on to the waiting caller.
        error = std::current_exception();
    }
    if (!token.IsCancelled() && (error || !SceneLoader::ScreensOf(sceneName).empty())) UI().LiftCovers();
    if (error) std::rethrow_exception(error);
}

int64_t CaptureCurrentMePlayerId() {
    const auto* characters = ICharacterCtrl::Current();
    return characters ? characters->GetMePlayerId() : 0;
}

/// Others may lie over them already, as after a fight that a screen follows.
bool AreScreensThere(const std::string& sceneName) {
    // A scene without screens passes at once, since all_of holds for an empty range.
    return std::ranges::all_of(SceneLoader::ScreensOf(sceneName), [](UIType type) {
        return UI().CheckIsShowing(type) || (UI().GetUI(type) && UI().HasAnyUI());
    });
}

/// What the scene still lacks, for the log.
std::string BuildBasic3DReadyStateLog(const std::string& sceneName, int64_t previousMe) {
    const std::string common = Format("target:{0}, active:{1}, camera:{2}, mainUI:{3}", sceneName,
                                      Scenes::CurrentName(), Camera::Main() != nullptr, AreScreensThere(sceneName));
    if (sceneName == Config::SceneName::Main) return common;
    const auto* root = SceneRootCtrl::Instance();
    const auto* characters = ICharacterCtrl::Current();
    const int64_t me = CaptureCurrentMePlayerId();
    return Format(
        "{0}, sceneRoot:{1}, sceneObjActive:{2}, mePlayer:{3}, mePlayerActive:{4}, previousMe:{5}, currentMe:{6}, "
        "newMe:{7}",
        common, root != nullptr, root && root->IsSceneVisible(), me != 0, characters && characters->IsMePlayerActive(),
        previousMe, me, previousMe == 0 || previousMe != me);
}

}  // namespace

Task<> SceneDataManager::LoadSceneWithMainUI(std::string sceneName, bool isAddMode) {
    // Gets an empty token, so no later request cancels it.
    if (isAddMode) co_return co_await Load(sceneName, isAddMode, {});
    if (running->load.IsDone() || running->sceneName != sceneName) {
        running->source.Cancel();
        running->source = CancelSource();
        running->sceneName = sceneName;
        running->load = Load(sceneName, isAddMode, running->source.Token());
    }
    // wanted belongs to the load this caller asked for. If another scene takes its place, the
    // cancelled wait goes round the loop and follows the newer load: when A asks for one scene and
    // B then for another, A waits for B's and is thrown out at the end by wanted. If no newer load
    // came, the cancellation is passed on at once.
    const auto wanted = running->source.Token();
    for (bool isThere = false; !isThere;) {
        const auto newest = running->source.Token();
        try {
            co_await Task<>(running->load);
            isThere = true;
        } catch (const OperationCancelled&) {
            if (running->source.Token() == newest) throw;
        }
    }
    wanted.ThrowIfCancelled();
}

void SceneDataManager::LoadScene(const std::string& sceneName, bool isShowSenceLoading, bool isAddMode) {
    LoadWithLoadingScreen(sceneName, isShowSenceLoading, isAddMode).Forget();
}

Task<> SceneDataManager::LoadWithLoadingScreen(std::string sceneName, bool isShowSenceLoading, bool isAddMode) {
    // Taken before the screen is covered, so a restart during that wait stops the load.
    const auto untilRestart = Player().UntilRestart();
    if (isShowSenceLoading) co_await LoadingScreenUI::Cover();
    untilRestart.ThrowIfCancelled();
    co_await LoadSceneWithMainUI(sceneName, isAddMode);
}

Task<> SceneDataManager::LoadSceneWithGlobalTransition(SceneChange change) {
    // This one has to wait for the curtain of another, which may load for ever.
    constexpr double patience = 10;
    // A load of the same scene gets no such limit, because LoadSceneWithMainUI will join it.
    if (running->sceneName != change.sceneName) running->source.CancelAfter(patience);
    const auto load = [change, untilRestart = Player().UntilRestart()] {
        // The values go in as parameters, which a coroutine copies into its frame. Captures would
        // live in the lambda, which may be gone when the coroutine resumes.
        return [](SceneChange change, CancelToken untilRestart) -> Task<> {
            untilRestart.ThrowIfCancelled();
            co_await LoadCovered(change);
            if (change.beforeTransitionExit) co_await change.beforeTransitionExit();
        }(change, untilRestart);
    };
    return UI().PlaySceneTransition({.event = load,
                                     .endsLoadingScene = true,
                                     .enter = {0.2f},
                                     .exit = {0.4f},
                                     .showLoadingText = change.showLoadingText});
}

Task<> SceneDataManager::LoadSceneBehindExistingTransition(SceneChange change) {
    return LoadCovered(std::move(change));
}

Task<> SceneDataManager::LoadCovered(SceneChange change) {
    // Must be read before the load, or the new character's id would be taken for the old one and
    // the wait would run to its timeout.
    const int64_t me = CaptureCurrentMePlayerId();
    if (change.beforeLoadScene) change.beforeLoadScene();
    co_await LoadSceneWithMainUI(change.sceneName, change.isAddMode);
    if (change.waitBasic3DReady) co_await WaitForSceneTransitionReady(change.sceneName, me);
}

void SceneDataManager::SceneEventLoadScene(int sceneEventID) {
    const auto text = Assets::ReadNow("Scenes/sceneEvents.json");
    const auto json = text ? ParseJson(*text) : std::nullopt;
    std::vector<SceneEventType> events;
    // A missing or unreadable file leaves the list empty, so that every id ends in the logged
    // error.
    if (json) ReadValue(*json, events);
    if (sceneEventID < 0 || size_t(sceneEventID) >= events.size()) {
        Log::Error("there is no scene event {}", sceneEventID);
        return;
    }
    const auto& event = events[size_t(sceneEventID)];
    auto& world = Const::Get();
    world.isEventSwitchScene = true;
    world.switchSceneTargetName = event.toGameObjectName;
    const auto load = [](std::string sceneName) -> Task<> {
        const MoveHold untilThere;
        // The task is forgotten below, so the failure is handled here; the flag would otherwise
        // stay set with no switch under way.
        try {
            co_await LoadSceneWithMainUI(sceneName);
        } catch (const std::exception& error) {
            Const::Get().isEventSwitchScene = false;
            Log::Error("場景載入失敗：{}", error.what());
        }
    };
    load(event.toSceneName).Forget();
}

bool SceneDataManager::IsBasic3DSceneReady(const std::string& sceneName, int64_t previousMePlayerId) {
    if (Scenes::CurrentName() != sceneName || !Camera::Main()) return false;
    if (!AreScreensThere(sceneName)) return false;
    if (sceneName == Config::SceneName::Main) return true;
    const auto* root = SceneRootCtrl::Instance();
    const auto* characters = ICharacterCtrl::Current();
    if (!root || !root->IsSceneVisible()) return false;
    if (!characters) return true;  // nobody to wait for
    if (!characters->IsMePlayerActive()) return false;
    // With 7 as the earlier id, 7 is still the old character and 8 the new one. An earlier id of 0
    // accepts whichever is active.
    return previousMePlayerId == 0 || characters->GetMePlayerId() != previousMePlayerId;
}

Task<> SceneDataManager::WaitForSceneTransitionReady(std::string sceneName, int64_t previousMePlayerId) {
    constexpr double timeoutSeconds = 8;
    const auto isReady = [=] { return IsBasic3DSceneReady(sceneName, previousMePlayerId); };
    const char* kind = sceneName == Config::SceneName::Main ? "2D" : "3D";
    const double begun = Clock::RealTime();
    Log::Info("[SceneDataManager] 等待基本 {} 場景就緒 scene:{}, timeout:{}s", kind, sceneName, timeoutSeconds);
    // Running out of time throws nothing: after 8 seconds the state is logged and the change goes
    // on.
    if (isReady() || co_await HoldsWithin(timeoutSeconds, isReady, &Clock::UnscaledTime))
        Log::Info("[SceneDataManager] 基本 {} 場景已就緒 scene:{}, elapsed:{:.3f}s", kind, sceneName,
                  Clock::RealTime() - begun);
    else
        Log::Warning("[SceneDataManager] 等待基本 {} 場景就緒逾時 scene:{}, timeout:{}s, 狀態:{}", kind, sceneName,
                     timeoutSeconds, BuildBasic3DReadyStateLog(sceneName, previousMePlayerId));
    // A screen that lies under another counts as there without showing, so it is passed over here.
    for (const auto type : SceneLoader::ScreensOf(sceneName))
        if (UI().CheckIsShowing(type)) co_await UI().WaitUITransitionReady(type);
    co_await EndOfFrame();
}

}  // namespace client
