/*
 * Shows screens on request, either at once or in turn when the player stands idle in the hub. It
 * also keeps a named request pending until an answer, a new curtain or a change of what is in
 * sight ends it. The waiting parts are coroutines that nobody awaits, so they hold their own
 * copies of what they need.
 */
#include <tuple>

#include "app/current_scene.h"
#include "app/move_hold.h"
#include "data/state/data_center.h"
#include "engine/task/waits.h"
#include "game/pets/pet_card_data.h"
#include "router/system_ui_manager.h"
#include "ui/framework/ui_manager.h"

// Screens that models want shown.
namespace client {

void SystemUiManager::ShowScreen(UIType type, const Arg& argument) {
    UI().ShowNextWithUITransition(type, argument).Forget();
}

void SystemUiManager::ShowScreenWhenFree(UIType type, const Arg& argument, std::function<bool()> isWanted) {
    ShowWhenFree(type, argument, std::move(isWanted)).Forget();
}

void SystemUiManager::ShowPetCard() {
    const auto card = Player().petCardData.Keep();
    if (card->IsWanted()) UI().Show(UIType::BeastDetailUI, card).Forget();
}

// The place is noted when this is called; the returned test compares against it each time it runs.
std::function<bool()> SystemUiManager::StaysHere() const {
    const auto here = [] { return std::pair(UI().TopNormalUI(), CommonServices::curSceneName()); };
    return [here, then = here()] { return here() == then; };
}

void SystemUiManager::Await(const std::string& what, std::function<void()> ask) {
    // The same question is not sent twice while it is pending; a different one replaces it.
    if (awaiting.IsPending() && awaited == what) return;
    awaited = what;
    AwaitAnything(std::move(ask)).Forget();
}

/// Until something else is in sight, whatever it is, or a curtain comes.
Task<> SystemUiManager::AwaitAnything(std::function<void()> ask) {
    const auto run = waits.Begin();
    const auto inSight = [] {
        return std::tuple(UI().TopNormalUI(), UI().TopPopupUI(), CommonServices::curSceneName());
    };
    // A transition already running at the start does not count, since only one that differs from
    // it ends the wait.
    const auto isCurtainNew = [earlier = UI().RunningTransition()] {
        return UI().IsSceneTransitionRunning() && UI().RunningTransition() != earlier;
    };
    // Taken before Send, so a screen that appears during it already counts as a change.
    const auto before = inSight();
    awaiting.GiveUp();
    const auto answer = awaiting.Send({.name = awaited, .before = ask, .cover = CoveredRequest::Cover::None});
    co_await Until([=] { return !run || answer.IsDone() || isCurtainNew() || inSight() != before; });
    if (run) awaiting.Answer();
}

// Everything comes by value, because this goes on after ShowScreenWhenFree has returned. isWanted
// is called unchecked and must hold a function.
Task<> SystemUiManager::ShowWhenFree(UIType type, Arg argument, std::function<bool()> isWanted) {
    const auto isIdleInHub = [] {
        return IsInHub() && CanMove() && !UI().HasAnyUI() && !UI().IsSceneTransitionRunning();
    };
    // Held to the end of the coroutine, thus also through ShowNext below.
    const auto permit = co_await wantedScreens.Enter(this);
    co_await Until([&] { return isIdleInHub() || !isWanted(); }, this);
    // Asked again, because the wait also ends when the screen is no longer wanted.
    if (isWanted()) co_await UI().ShowNext(type, argument);
}

}  // namespace client
