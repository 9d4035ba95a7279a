#include "engine/asset/assets.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/task/waits.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"
#include "ui/framework/global_transition_ui.h"
#include "ui/framework/ui_manager.h"

// What happens behind the curtain.
namespace client {

namespace {

/// Nothing behind the curtain may leave it down for ever.
constexpr float longestWaitSeconds = 60;

/// False, with a line in the log, when it fails; the curtain lifts all the same.
Task<bool> Run(AsyncAction action, std::string phase) {
    if (!action) co_return true;
    try {
        co_await action();
        co_return true;
    } catch (const std::exception& error) {
        Log::Error("[UIManager] {}發生例外：{}", phase, error.what());
    }
    co_return false;
}

Task<> WaitFor(Task<bool> event, SceneTransitionWaitArgs wait) {
    const double start = Clock::UnscaledTime();
    if (wait.waitValue > 0) co_await UnscaledDelay(wait.waitValue);
    if (wait.waitValue >= 0) co_return;
    const double end = start + (wait.maximumWaitSeconds > 0 ? wait.maximumWaitSeconds : longestWaitSeconds);
    if (!event.IsDone()) co_await Until([event, end] { return event.IsDone() || Clock::UnscaledTime() >= end; });
    if (!event.IsDone() && wait.maximumWaitSeconds <= 0) Log::Error("[UIManager] 轉場等待階段逾時");
    const double rest = start + wait.minimumWaitSeconds - Clock::UnscaledTime();
    if (rest > 0) co_await UnscaledDelay(rest);
}

}  // namespace

Task<Ref<GlobalTransitionUI>> UIManager::RaiseCurtain() {
    if (!CheckIsShowing(UIType::GlobalTransitionUI)) co_await Show(UIType::GlobalTransitionUI, {}, false);
    auto* curtain = GetComponent<GlobalTransitionUI>(UIType::GlobalTransitionUI);
    if (!curtain) Log::Error("[UIManager] 無法取得 GlobalTransitionUI");
    co_return curtain;
}

Task<Ref<CanvasGroup>> UIManager::MakeLoadingPicture(Ref<GlobalTransitionUI> curtain) {
    const auto picture = co_await Assets::Instantiate("UI/LoadingLongUI", &curtain->Object());
    if (!picture) co_return nullptr;
    auto& group = picture->GetOrAdd<CanvasGroup>();
    group.SetAlpha(0);
    co_return &group;
}

Task<> UIManager::PlaySceneTransition(SceneTransition play) {
    const auto permit = co_await transitionPermit.Enter(this);
    const Ref<GlobalTransitionUI> curtain = co_await RaiseCurtain();
    if (!curtain) {  // what is to happen matters more than how it looks
        co_await Run(play.event, "轉場事件階段");
        co_return;
    }
    Ref<CanvasGroup> picture;
    const ScopeExit end([curtain, &picture] {
        if (picture) picture->Object().Destroy();
        if (!curtain) return;
        curtain->Reset();
        curtain->Hide();
    });
    curtain->SetBlackRaycastTarget(true);
    curtain->SetBlackAlpha(0);

    const auto fadePicture = [&picture](float alpha, float seconds) {
        return picture ? TweenAlpha(*picture, alpha, seconds).SetUnscaled() : Tween();
    };
    const bool showsPictureAtOnce = play.showLoadingPicture && !play.beforeLoading;
    if (showsPictureAtOnce) picture = co_await MakeLoadingPicture(curtain);
    fadePicture(1, play.enter.seconds);
    co_await curtain->Enter(play.enter);
    if (!curtain) co_return;

    if (!co_await Run(play.beforeLoading, "轉場等待階段") || !curtain) co_return;
    if (play.showLoadingPicture && !showsPictureAtOnce) {
        picture = co_await MakeLoadingPicture(curtain);
        fadePicture(1, play.exit.seconds);
    }
    curtain->SetLoadingTextVisible(play.showLoadingText);
    co_await WaitFor(Run(play.event, "轉場等待階段"), play.wait);
    if (!curtain) co_return;
    curtain->SetLoadingTextVisible(false);

    fadePicture(0, play.exit.seconds);
    const auto exit = curtain->Exit(play.exit);
    if (!co_await Run(play.exitParallelAction, "退黑同步演出")) co_return;
    co_await exit;
    co_await Run(play.afterExitAction, "退黑後演出");
}

Signal<> UIManager::PlaySceneTransitionWithToken(SceneTransition play) {
    Signal<> completed;
    play.event = [completed] { return completed.Wait(); };
    PlaySceneTransition(std::move(play)).Forget();
    return completed;
}

}  // namespace client
