/*
 * Turns the area number that the server sends into a scene and brings the player there. SetArea
 * weighs what the player asked for, a reconnect and the scene he is in. It then plays the global
 * transition, loads the scene plainly, or only closes windows if he is there already.
 * TrySyncRainbowSeasonScene takes the same transition when the season's mode no longer fits its
 * scene. Both rely on the shared current scene name, which the transition overwrites before it
 * loads.
 */
#include "world/maps/areas.h"

#include "app/config.h"
#include "app/login_neighbour.h"
#include "core/common_services.h"
#include "core/subscriptions.h"
#include "core/value_extensions.h"
#include "data/state/data_center.h"
#include "data/state/neighbours.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "game/stages/contests.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/scene_data_manager.h"

namespace client {

namespace {

using Config::SceneName::IsSeasonScene;

/// Empty for an area without a scene.
std::string SceneOf(int areaId, bool isHardSeason) {
    // The number is padded to three digits: area 3 gives "Scene003" and 51 gives "Scene051". Area
    // 2 follows the season's mode, while 5 is the hard scene in either mode.
    switch (areaId) {
        case 1:
        case 3:
        case 4:
        case 51:
        case 53:
            return Format("Scene{0:000}", areaId);
        case 2:
            return isHardSeason ? Config::SceneName::SeasonHard : Config::SceneName::Season;
        case 5:
            return Config::SceneName::SeasonHard;
        default:
            return {};
    }
}

bool IsPreGameScene(const std::string& name) {
    return name == "Init" || Config::SceneName::IsBeforeGame(name);
}

bool IsHubPlazaOrSeasonScene(const std::string& name) {
    return name == Config::SceneName::Main || name == Config::SceneName::Plaza || IsSeasonScene(name);
}

void CloseAreaTransitionOldUI() {
    UI().CloseMainHubUIs();
    UI().CloseNormalAll();
    UI().ClosePopupAll();
}

// The name is taken by value because the callers do not wait for the task, and their own string
// may be gone before it ends.
Task<> PlayGlobalAreaTransition(std::string sceneName) {
    SceneChange change{.sceneName = sceneName,
                       .beforeLoadScene = CloseAreaTransitionOldUI,
                       .showLoadingText = true,
                       .waitBasic3DReady = true};
    // What the server sends while the curtain falls is meant for the new scene already. One that cannot be loaded
    // leaves the player where he is; the loader puts the name back.
    const auto before = std::exchange(CommonServices::curSceneName(), sceneName);
    // Has to look at the name from before the exchange, as the shared one already holds the
    // target. Only a player who comes from before the game needs the hub's login view prepared.
    if (Config::SceneName::IsBeforeGame(before))
        change.beforeTransitionExit = []() -> Task<> {
            if (auto* hub = ILobby::Current()) co_await hub->PrepareLoginVisibleUi();
        };
    auto* login = ILogin::Current();
    if (!login || !login->IsChangingServer())
        co_return co_await SceneDataManager::LoadSceneWithGlobalTransition(change);
    // During a change of server a transition is up already, so the scene loads behind it. Neither
    // a cancelled nor a failed load leaves the function, so the login is told in every case that
    // the scene is done.
    try {
        co_await SceneDataManager::LoadSceneBehindExistingTransition(change);
    } catch (const OperationCancelled&) {  // goes on all the same
    } catch (const std::exception& error) {
        Log::Error("[CPropStr] 切分流場景轉場發生例外：{}", error.what());
    }
    Tell(&ILogin::CompleteSceneReady);
}

}  // namespace

void SetArea(const std::string& area) {
    constexpr int plaza = 1;
    Log::Info("[Server 通知切換場景 CPropStr.SetArea: ] {}", area);
    Player().area = area;
    const int areaId = Extensions::ToInt(area);
    const auto current = CommonServices::curSceneName();
    // Taken before the first return, so that an area which leads nowhere uses up the request as
    // well.
    const bool requested = CommonServices::ConsumeEnterAreaRequested();

    if (auto* events = IUiEvents::Current(); events && events->TryKeepPlayerNavigationMainScene(areaId, requested))
        return Notify(NotifyKey::RemoveMoveVFX);
    auto name = SceneOf(areaId, Player().seasonData->IsRainbowHardMode());
    // An area without a scene, such as 6, is remembered in Player().area but moves nobody.
    if (name.empty()) return;
    auto* login = ILogin::Current();
    // The login's mark is asked before the area is compared, so the next area uses it up even if
    // it is not the plaza.
    const bool staysAfterReconnect = login && login->ConsumePreserve2DHubOnNextReconnectArea() && areaId == plaza &&
                                     current == Config::SceneName::Main;
    // An area that the player asked for wins. Unasked, area 3 straight after "Init" becomes the
    // hub, and so does the plaza after a reconnect that began in the hub.
    if (!requested && (staysAfterReconnect || IsPreGameScene(current))) name = Config::SceneName::Main;

    Notify(NotifyKey::RemoveMoveVFX);
    if (name != current && IsHubPlazaOrSeasonScene(name) &&
        (IsHubPlazaOrSeasonScene(current) || Config::SceneName::IsBeforeGame(current)))
        return PlayGlobalAreaTransition(name).Forget();
    // If the scene is the present one, only the windows are closed.
    if (name != current) SceneDataManager::LoadScene(name);
    UI().CloseNormalAll();
    UI().ClosePopupAll();
}

void TrySyncRainbowSeasonScene() {
    const auto& current = CommonServices::curSceneName();
    const std::string target =
        Player().seasonData->IsRainbowHardMode() ? Config::SceneName::SeasonHard : Config::SceneName::Season;
    if (!IsSeasonScene(current) || current == target) return;
    // Logged first, since current refers to the shared name that the transition overwrites.
    Log::Info("[彩虹盃] 模式切換場景 {} -> {}", current, target);
    PlayGlobalAreaTransition(target).Forget();
}

}  // namespace client
