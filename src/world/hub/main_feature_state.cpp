/*
 * Fits the hub's bars to the current scene, judged by its name. The base class switches groups of
 * buttons; the 3D one adds single buttons and pages that are loaded when first needed and
 * destroyed when the scene no longer wants them. ShowPage notes what is wanted, and Load checks
 * that note when it finishes, as the scene may have changed meanwhile.
 */
#include "world/hub/main_feature_state.h"

#include "app/config.h"
#include "core/common_services.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/register.h"
#include "net/mud_server_mgr.h"
#include "story/events/screens/moon_fes_ui.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(MainFeatureState)
REGISTER(MainFeatureState3D)

using namespace Config::SceneName;

void MainFeatureState::Show(const std::string& sceneName) {
    // The groups stay as they were in these scenes. The derived Show still goes on to set its own
    // buttons and pages.
    if (sceneName == Halloween || IsFightScene(sceneName)) return;
    const bool isShown = sceneName != BrawlIsland;
    playerInfoGroup->Object().SetActive(isShown);
    resourceGroup->Object().SetActive(isShown);
    secondGroup->Object().SetActive(isShown && showSecondGroup && sceneName != BrawlLobby);
}

void MainFeatureState3D::Show(const std::string& sceneName) {
    MainFeatureState::Show(sceneName);
    _btnReturn->Object().SetActive(sceneName == BrawlLobby || sceneName == MidAutumnFestival);
    _btnMiniMap->Object().SetActive(sceneName == Plaza || IsSeasonScene(sceneName));
    quizButton->Object().SetActive(sceneName == MidAutumnFestival);
    ShowPage(UIType::WeatherUI, weatherHolder, sceneName == Plaza);
    ShowPage(UIType::PVEUI, seasonHolder, IsSeasonScene(sceneName));
    ShowPage(UIType::FightIslandBattleUI, harbourHolder, sceneName == BrawlLobby);
}

/// To the one who takes players back to the plaza.
void MainFeatureState3D::ShowReturn() {
    CommonServices::ServerManager().SLook.SendData("NC10000");
}

void MainFeatureState3D::ShowQuiz() {
    MoonFesUI::Open();
}

void MainFeatureState3D::ShowPage(UIType type, const Ref<RectTransform>& holder, bool on) {
    auto& page = pages[type];
    // Noted even during a load, which reads it at its end; on, off and on again within one load
    // therefore needs no second one.
    page.isWanted = on;
    if (!on && page.ui) Close(*std::exchange(page.ui, {}));
    if (on && !page.ui && !page.isLoading && ScreenClassOf(type) != "UnbuiltUI") Load(type, &holder->Object()).Forget();
}

Task<> MainFeatureState3D::Load(UIType type, Ref<SceneObject> holder) {
    pages[type].isLoading = true;
    // Runs however the coroutine ends, also by an exception, so a failed load doesn't block later
    // ones.
    const ScopeExit end([this, type] { pages[type].isLoading = false; });
    const auto ui = co_await UI().LoadWithClone<UIBase>(fmt::format("UI/{}", NameOf(type)), holder, {});
    // A null result leaves the page empty, and the next Show that wants it loads again.
    if (pages[type].isWanted)
        pages[type].ui = ui;
    else if (ui)
        Close(*ui);
}

void MainFeatureState3D::Close(UIBase& page) {
    page.Close();
    page.Object().Destroy();
}

}  // namespace client
