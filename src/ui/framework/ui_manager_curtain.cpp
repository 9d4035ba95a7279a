/*
 * Plays transitions one after the other: PlaySceneTransition takes the permit, raises the curtain,
 * runs the phases behind it and lifts it again. The phases go through Run, which turns a failure
 * into false; a failed event still lets the curtain lift in the usual way, while a failed
 * beforeLoading or exitParallelAction ends the transition early. The curtain can vanish during a
 * wait, so it is tested again before use.
 */
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "engine/ui/canvas.h"
#include "ui/framework/canvas_order.h"
#include "ui/framework/global_transition_ui.h"
#include "ui/framework/loading_ui.h"
#include "ui/framework/ui_manager.h"

// What happens behind the curtain.
namespace client {

namespace {

/// Waits for one part of a transition, but not for ever: nothing may leave the curtain down. False, with a line in the
/// log, when it fails or takes too long.
Task<bool> Run(AsyncAction action, std::string phase) {
    constexpr double longestWaitSeconds = 60;
    // A phase that is not given counts as done, so that it does not end the transition.
    if (!action) co_return true;
    try {
        co_await Within(longestWaitSeconds, action());
        co_return true;
    } catch (const OperationCancelled&) {  // something else has taken its place
    } catch (const std::exception& error) {
        Log::Error("[UIManager] {}發生例外：{}", phase, error.what());
    }
    co_return false;
}

Task<> WaitFor(Task<bool> event, SceneTransitionWaitArgs wait) {
    const double start = Clock::UnscaledTime();
    if (wait.waitValue > 0) co_await UnscaledDelay(wait.waitValue);
    if (wait.waitValue >= 0) co_return;
    const auto isOver = [event, start, limit = wait.maximumWaitSeconds] {
        return event.IsDone() || (limit > 0 && Clock::UnscaledTime() >= start + limit);
    };
    if (!isOver()) co_await Until(isOver);
    // Reached only with a negative waitValue. With a minimum of 1 second and an event that ends
    // after 0.4, 0.6 are left to wait; with a maximum of 10 and an event that needs 12, the loop
    // above ends at 10.
    const double rest = start + wait.minimumWaitSeconds - Clock::UnscaledTime();
    if (rest > 0) co_await UnscaledDelay(rest);
}

/// What is to happen matters more than how it looks.
Task<> PlayWithoutCurtain(SceneTransition play) {
    // The same order as behind the curtain, but without the waits, and here a failed event also
    // stops what follows.
    const std::vector phases{play.beforeLoading, play.event, play.exitParallelAction, play.afterExitAction};
    for (const auto& phase : phases)
        if (!co_await Run(phase, "轉場流程")) co_return;
}

}  // namespace

Task<Ref<GlobalTransitionUI>> UIManager::RaiseCurtain() {
    if (!CheckIsShowing(UIType::GlobalTransitionUI)) co_await Show(UIType::GlobalTransitionUI, {}, false);
    auto* curtain = GetComponent<GlobalTransitionUI>(UIType::GlobalTransitionUI);
    if (!curtain) Log::Error("[UIManager] 無法取得 GlobalTransitionUI");
    co_return curtain;
}

Task<> UIManager::PlaySceneTransition(SceneTransition play) {
    // A fixed wait gives a transition its length even without an event; a negative one would have
    // nothing to wait for.
    if (!play.event && play.wait.waitValue < 0) {
        Log::Error("[UIManager] UITransition 缺少要執行的 UI 動作");
        co_return;
    }
    // Held to the end. A phase that awaits another PlaySceneTransition waits for this permit until
    // Run gives up on it.
    const auto permit = co_await transitionPermit.Enter(this);
    ++transitions;
    const Ref<GlobalTransitionUI> curtain = co_await RaiseCurtain();
    // A restart closes the curtain, too, and what was to happen behind it must not come into the new start.
    const auto isGivenUp = [this] { return IsDestroyed() || Object().IsDoomed(); };
    if (isGivenUp()) co_return;
    if (!curtain) co_return co_await PlayWithoutCurtain(std::move(play));
    // Declared after the permit and so run before its release: the next transition finds the
    // curtain reset, whichever way this one ends.
    const ScopeExit end([this, curtain] {
        if (!curtain) return;
        isLoadingSceneCurtain = false;
        curtain->Reset();
        curtain->Hide();
    });
    curtain->SetBlackRaycastTarget(true);
    const bool isCovered = isLoadingSceneCurtain = play.endsLoadingScene && LoadingUI::Showing();

    Task<bool> event;
    if (play.startsAtOnce) event = Run(play.event, "轉場等待階段");
    const bool showsPictureAtOnce = play.showLoadingPicture && !play.beforeLoading;
    if (showsPictureAtOnce) curtain->FadeLoadingPicture(1, play.enter.seconds);
    if (!isCovered) co_await curtain->Enter(play.enter);
    if (!curtain || isGivenUp()) co_return;
    if (play.showLoadingText && !isCovered)
        curtain->FadeLoadingPicture(1, play.exit.seconds);
    else if (!showsPictureAtOnce && !isCovered)
        curtain->ExplainLongWait().Forget();
    if (!co_await Run(play.beforeLoading, "轉場等待階段") || !curtain) co_return;
    if (play.showLoadingPicture && !showsPictureAtOnce) curtain->FadeLoadingPicture(1, play.exit.seconds);

    if (!play.startsAtOnce) event = Run(play.event, "轉場等待階段");
    co_await WaitFor(event, play.wait);
    if (!curtain) co_return;
    // The event may have closed the screen on top; the one below must have its content before it
    // is seen.
    if (const auto below = Uncover(); below != UIType::None) co_await WaitUITransitionReady(below);
    if (!curtain) co_return;

    curtain->FadeLoadingPicture(0, play.exit.seconds);
    // Begun before the parallel action and awaited after it, so both overlap. If that action
    // fails, the scope exit hides the curtain without waiting for the rest of the fade.
    const auto exit = isCovered ? LoadingUI::FadeAway(play.exit.seconds) : curtain->Exit(play.exit);
    if (!co_await Run(play.exitParallelAction, "退黑同步演出")) co_return;
    co_await exit;
    co_await Run(play.afterExitAction, "退黑後演出");
}

Signal<> UIManager::PlaySceneTransitionWithToken(SceneTransition play) {
    Signal<> completed;
    // Replaces any event the caller has put in. Run limits this wait too, so a signal that is
    // never set does not keep the curtain down for ever.
    play.event = [completed] { return completed.Wait(); };
    PlaySceneTransition(std::move(play)).Forget();
    return completed;
}

int UIManager::CurtainOrder() const {
    const auto* question = OpenQuestion();
    // OpenQuestion gives the lowest one, so one below its canvas is below the others as well: a
    // question at 500 puts the curtain at 499.
    return question ? question->Get<Canvas>()->Order() - 1 : CanvasOrder::Curtain;
}

void UIManager::LiftCovers() {
    OnCloseLoadingSenceUi();
    if (!isLoadingSceneCurtain && LoadingUI::Showing()) Notify(NotifyKey::HIDE_LOADING_UI);
}

}  // namespace client
