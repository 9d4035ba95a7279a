/*
 * Shows screens on request, either at once or when the player stands idle in the hub. ShowWhenFree
 * lets requests through by the permit of wantedScreens and drops those no longer wanted.
 */
#include "app/const.h"
#include "app/current_scene.h"
#include "engine/task/waits.h"
#include "ui/framework/ui_manager.h"
#include "ui/router/system_ui_manager.h"

// Screens that models want shown.
namespace client {

void SystemUiManager::ShowScreen(UIType type, const Arg& argument) {
    UI().ShowNextWithUITransition(type, argument).Forget();
}

void SystemUiManager::ShowScreenWhenFree(UIType type, const Arg& argument, std::function<bool()> isWanted) {
    ShowWhenFree(type, argument, std::move(isWanted)).Forget();
}

std::function<bool()> SystemUiManager::StaysHere() const {
    const auto here = [] { return std::pair(UI().TopNormalUI(), CommonServices::curSceneName()); };
    // Remembers top screen and scene now; the test fails while either differs.
    return [here, then = here()] { return here() == then; };
}

Task<> SystemUiManager::ShowWhenFree(UIType type, Arg argument, std::function<bool()> isWanted) {
    const auto isIdleInHub = [] {
        return IsInHub() && Const::Get().canMove && !UI().HasAnyUI() && !UI().IsSceneTransitionRunning();
    };
    const auto permit = co_await wantedScreens.Enter(this);
    co_await Until([&] { return isIdleInHub() || !isWanted(); }, this);
    // Asked again, since the wait also ends when the wish is gone.
    if (isWanted()) co_await UI().ShowNext(type, argument);
}

}  // namespace client
