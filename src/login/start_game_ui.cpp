/*
 * Waits for any press, then hides the other pages and enters the client's current scene.
 * Notifications are heard only between Enabled and Disabled. EnterScene is not awaited, so Update
 * returns while a scene may still be loading.
 */
#include "login/start_game_ui.h"

#include "engine/base/log.h"
#include "engine/device/input.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "world/maps/scene_loader.h"

namespace client {

REGISTER(StartGameUI)

void StartGameUI::Enabled() {
    Log::Info("------- 進入 StartGame UI ---------");
    subscriptions.Listen<&StartGameUI::OnStartGame>(NotifyKey::GS_STARTGAME);
    subscriptions.Listen<&StartGameUI::OnSetData>(NotifyKey::SET_STARTGAME_UI_DATA);
}

void StartGameUI::OnSetData(const StartGameData& loginData) {
    Log::Info("[StartGameUI] AccoutID:{}, Name:{}", loginData.accountID, loginData.name);
}

void StartGameUI::Update() {
    if (!Input::WasAnythingPressed()) return;
    Log::Info("------- 點擊進入遊戲 ---------");
    Notify(NotifyKey::HideAllUI);
    EnterScene().Forget();
}

Task<> StartGameUI::EnterScene() {
    const std::string scene = CommonServices::curSceneName();
    if (Scenes::CurrentName() != scene) co_await SceneLoader::LoadSceneAsync(scene, {});
    // Sent even if the scene was already there, so the loading page goes in both cases.
    Notify(NotifyKey::HIDE_LOADING_UI);
}

}  // namespace client
