/*
 * Runs the stretches of the flow from making a character to the scenes of the game, and to the
 * farm and back. EnterGameState waits for the server's signal and a fitting scene, then sets
 * InGameSceneState, which clears old characters and asks the server who is around. The farm and
 * plaza states load their scene where needed and then have the loading screen hidden.
 */
#include "app/in_game_states.h"

#include "app/config.h"
#include "core/common_services.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/scene/scenes.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/show_at_last.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/neighbours.h"
#include "world/maps/scene_data_manager.h"
#include "world/maps/scene_loader.h"

namespace client {

namespace {

struct State {
    // True from the start, so EnterGameState waits until somebody clears it through the reference
    // from WaitSignalOne().
    bool waitSignalOne = true;
};
ProcessState<State> state;

template <size_t count>
bool IsAmong(const std::string_view (&names)[count], std::string_view name) {
    return std::ranges::find(names, name) != std::end(names);
}

/// Asks who is around, the player first. Without an answer he would stand in an empty place, and could not walk.
Task<> LookAround(CancelToken token) {
    constexpr int most = 3;
    constexpr double patience = 5;  // the curtain waits longer
    // Also holds when the state was left, so that LookAround ends then instead of asking again.
    // While there is no character controller yet, the player counts as not found.
    const auto isOver = [token] {
        const auto* people = ICharacterCtrl::Current();
        return token.IsCancelled() || (people && people->FindLook(CommonServices::myGuid()));
    };
    // Without an answer it asks at about 0, 5 and 10 seconds, and gives up at 15.
    for (int times = 0; times < most; ++times) {
        CommonServices::ServerManager().SLook.SendData("me");
        if (co_await HoldsWithin(patience, isOver)) co_return;
    }
}

}  // namespace

bool& EnterGameState::WaitSignalOne() {
    return state->waitSignalOne;
}

bool EnterGameState::Is3DScene(std::string_view name) {
    using namespace Config::SceneName;
    // EnterGameState goes on only in one of these, so a scene that is to lead to InGameSceneState
    // has to be listed.
    static constexpr std::string_view scenes[] = {
        Main, Plaza, Season, BrawlLobby, BrawlIsland, SeasonHard, MidAutumnFestival, Christmas};
    return IsAmong(scenes, name);
}

Task<> CreateCharState::Enter() {
    const auto closeScreens = [] {
        UI().CloseMainHubUIs();
        UI().CloseNormalAll();
        UI().ClosePopupAll();
    };
    const auto isStillThere = [] { return CommonServices::curSceneName() == Config::SceneName::Creation; };
    // Captures by copy, because Enter returns the task at once and its locals are gone when the
    // page is shown.
    const auto showPage = [=] { return WithoutResult(ShowAtLast(UIType::CreateChar3dUI, {}, isStillThere)); };
    return SceneDataManager::LoadSceneWithGlobalTransition({.sceneName = Config::SceneName::Creation,
                                                            .beforeLoadScene = closeScreens,
                                                            .showLoadingText = true,
                                                            .beforeTransitionExit = showPage});
}

Task<> EnterGameState::Enter() {
    // The signal and the scene may come in either order, but both must hold at the same check.
    co_await Until([] { return !WaitSignalOne() && Is3DScene(Scenes::CurrentName()); });
    CommonServices::MainFlowManager().Set<InGameSceneState>();
}

Task<> InGameSceneState::Enter() {
    using namespace Config::SceneName;
    // Main is missing here though Is3DScene lists it: in the hub the server is not asked, and
    // weather and characters are left alone.
    static constexpr std::string_view sceneNeedLookMe[] = {
        Plaza, Season, SeasonHard, BrawlLobby, BrawlIsland, MidAutumnFestival, Christmas};
    const auto& scene = Scenes::CurrentName();
    const auto& state = Player();
    Log::Info("{} is in {} with {} mobi, {} coins and {} pets", state.Name(), scene, state.mobi, state.coin,
              state.pets.Size());
    const bool needsLook = IsAmong(sceneNeedLookMe, scene);
    // Told in each listed scene, so the weather shown in the plaza is switched off in the others.
    if (needsLook) Tell(&IWeatherCtrl::Show, scene == Plaza);
    // Has to come before LookAround, whose wait ends as soon as the player's own look is found.
    // One left from the last scene would end it too early.
    if (needsLook || IsFightScene(scene)) Tell(&ICharacterCtrl::RemoveAll);
    return needsLook ? LookAround(Token()) : Task<>();
}

Task<> FarmState::Enter() {
    co_await SceneLoader::LoadSceneAsync(Config::SceneName::Farmhouse, Token());
    // Comes after the load, so the screen stays covered until the farm is there.
    Notify(NotifyKey::HIDE_LOADING_UI);
}

Task<> PlazaState::Enter() {
    // The farm also ends because another scene is on its way already.
    if (CommonServices::curSceneName() == Config::SceneName::Farmhouse)
        co_await SceneLoader::LoadSceneAsync(Config::SceneName::Plaza, Token());
    Notify(NotifyKey::HIDE_LOADING_UI);
}

}  // namespace client
