/*
 * Runs the opening, replacing and closing of screens as actions inside a scene transition, so that
 * the change happens behind a curtain. The show functions build a screen, wait until it reports
 * that it is ready, and then hide the scene objects if the screen fills the view. Results leave
 * the transition through a shared bool that stays false unless the show succeeded. A journey goes
 * further: it keeps the curtain closed while its own action runs, until some code asks for the
 * target screen through ShowNextWithLoadingTransition. After closing, the scene is shown or hidden
 * to suit the new top screen.
 */
#include "core/popup_text.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/screen_buttons.h"
#include "ui/framework/silence.h"
#include "ui/framework/ui_manager.h"

// Opening, replacing and closing screens behind the curtain.
namespace client {

namespace {

using Id = SceneTransitionAnimationId;

constexpr double mostSecondsToBuild = 10;  ///< a screen

// Enter and exit share this setup and differ in the animations passed; callers add hooks or the
// loading picture to the returned value.
SceneTransition Covered(AsyncAction action, bool showLoadingText, Id enter = Id::Default, Id exit = Id::Default) {
    return {
        .event = std::move(action), .enter = {0.1f, enter}, .exit = {0.2f, exit}, .showLoadingText = showLoadingText};
}

/// Whoever waits for the whole transition reads the result at its end.
Task<> KeepResult(Task<bool> show, std::shared_ptr<bool> result) {
    *result = co_await show;
}

}  // namespace

/// The step that a journey waits for: the first fitting request for a screen.
struct UIManager::PendingUILoadingTransition {
    // Requests count only while acceptRequests is set, and the first one is kept. isOver releases
    // the callers that wait for the journey, whether it succeeded or not.
    UIJourney journey;
    bool acceptRequests = false, isOver = false;
    std::optional<Arg> request;
};

// ---- the curtain around any action

Task<> UIManager::PlayUIEnterTransition(AsyncAction enterAction, bool showLoadingText) {
    return PlaySceneTransition(Covered(std::move(enterAction), showLoadingText));
}
Task<> UIManager::PlayUIExitTransition(AsyncAction exitAction, bool showLoadingText) {
    return PlaySceneTransition(Covered(std::move(exitAction), showLoadingText));
}
Task<> UIManager::PlayUIRightToLeftWipeTransition(AsyncAction uiAction, bool showLoadingText) {
    return PlaySceneTransition(Covered(std::move(uiAction), showLoadingText, Id::RightToMid, Id::MidToLeft));
}
Task<> UIManager::PlayUILeftToRightWipeTransition(AsyncAction uiAction, bool showLoadingText) {
    return PlaySceneTransition(Covered(std::move(uiAction), showLoadingText, Id::LeftToMid, Id::MidToRight));
}
Task<> UIManager::PlayUIRightToLeftPaintWipeTransition(AsyncAction uiAction, bool showLoadingText) {
    return PlaySceneTransition(Covered(std::move(uiAction), showLoadingText, Id::DirectionalPaintWipeRightToLeftEnter,
                                       Id::DirectionalPaintWipeRightToLeftExit));
}
Task<> UIManager::PlayUILeftToRightPaintWipeTransition(AsyncAction uiAction, bool showLoadingText) {
    return PlaySceneTransition(Covered(std::move(uiAction), showLoadingText, Id::DirectionalPaintWipeLeftToRightEnter,
                                       Id::DirectionalPaintWipeLeftToRightExit));
}

// ---- showing

Task<bool> UIManager::ShowReady(UIType type, Arg obj, bool doShowLoading) {
    if (!co_await Show(type, std::move(obj), doShowLoading) || !co_await WaitUITransitionReady(type)) co_return false;
    // The scene goes last, so that a screen that fails to get ready doesn't leave an empty view.
    HideSceneObjRootForNormalUITransition(type);
    co_return true;
}

Task<bool> UIManager::ShowNextReadyForTransition(UIType type, Arg obj, bool doShowLoading) {
    const Ref<UIBase> previous = normalTypes.empty() ? nullptr : GetUI(normalTypes.back());
    // Tells a slow build from a refusal. If Show fails after 3 seconds, the result is false at
    // once; if it fails after 12, Show is tried a second time, and the message appears only when
    // that fails too.
    const double latest = Clock::UnscaledTime() + mostSecondsToBuild;
    bool isShown = co_await Show(type, obj, doShowLoading);
    if (!isShown && Clock::UnscaledTime() >= latest) {  // a busy phone; what is loaded by then stays
        isShown = co_await Show(type, std::move(obj), doShowLoading);
        if (!isShown)
            ShowPopupText(InLanguage("畫面載入太久了，請再試一次", "This took too long to load. Please try again."));
    }
    if (!isShown) co_return false;
    const Ref<UIBase> target = GetUI(type);
    const bool isReady = co_await WaitUITransitionReady(type);
    // Judged after the waits, because the previous screen may have closed in the meantime.
    const bool hasPrevious = IsFull(type) && previous && previous->IsDisplayed() && previous != target;
    if (!isReady) {
        // A screen that didn't get ready is closed again, unless it was already the top before the
        // call.
        if (target && target->IsDisplayed() && target != previous) Close(type);
        if (hasPrevious) previous->Display();
        co_return false;
    }
    // Covered only now, so that a failure above leaves the old screen in view.
    if (hasPrevious) Cover(*previous);
    HideSceneObjRootForNormalUITransition(type);
    co_return true;
}

Task<bool> UIManager::ShowWithUITransition(UIType type, Arg obj, bool showLoadingText) {
    // Shared, because the action may outlive this function's frame. It stays false if the action
    // fails or doesn't run.
    const auto shown = std::make_shared<bool>(false);
    co_await PlayUIEnterTransition([this, type, obj, shown] { return KeepResult(ShowReady(type, obj, true), shown); },
                                   showLoadingText);
    co_return *shown;
}

Task<bool> UIManager::ShowNextWithUITransition(UIType type, Arg obj, bool showLoadingText, NavigationHooks hooks) {
    const auto shown = std::make_shared<bool>(false);
    auto play = Covered(
        [this, type, obj, showLoadingText, hooks, shown] {
            // The captures belong to the outer lambda and would be gone if it were destroyed while
            // the coroutine is suspended. Passed as parameters, they are copied into the
            // coroutine's own frame.
            return [](Ref<UIManager> manager, UIType type, Arg obj, bool doShowLoading, NavigationHooks hooks,
                      std::shared_ptr<bool> shown) -> Task<> {
                // Runs before it is known whether the screen can be shown. beforeExit and the two
                // hooks after it need a success.
                if (hooks.beforeShow) co_await hooks.beforeShow();
                if (!co_await manager->ShowNextReadyForTransition(type, obj, doShowLoading)) co_return;
                if (hooks.beforeExit) co_await hooks.beforeExit();
                *shown = true;
            }(this, type, obj, !showLoadingText, hooks, shown);
        },
        showLoadingText);
    // The result is read when the hook is called, not here, where it is still false. Without a
    // success or a hook, an empty task takes its place.
    const auto ifShown = [shown](AsyncAction action) -> AsyncAction {
        return [shown, action] { return *shown && action ? action() : Task<>(); };
    };
    play.exitParallelAction = ifShown(hooks.exitParallel);
    play.afterExitAction = ifShown(hooks.afterExit);
    co_await PlaySceneTransition(std::move(play));
    co_return *shown;
}

Task<bool> UIManager::ShowFirstWithUITransition(UIType type, Arg obj, bool showLoadingText) {
    const auto shown = std::make_shared<bool>(false);
    co_await PlayUIEnterTransition(
        [this, type, obj, shown] {
            // Closing happens inside the action, so the hub that returns with the empty stack
            // stays behind the curtain.
            CloseNormalAll();
            return KeepResult(ShowReady(type, obj, true), shown);
        },
        showLoadingText);
    co_return *shown;
}

// ---- closing

Task<> UIManager::CloseWithUITransition(UIType type) {
    return PlayUIExitTransition([this, type] {
        Close(type);
        // After the close another screen may be on top, or none, and that decides whether the
        // scene is seen.
        RefreshSceneObjRootForCurrentNormalUI();
        return Task<>();
    });
}

Task<> UIManager::BackWithUITransition(Ref<UIBase> backConsumerToIgnore, std::function<void()> beforeBackAction,
                                       AsyncAction afterBackAction) {
    // With a single normal screen open, leaving the fight is tried first. If that takes over, no
    // transition is played.
    if (normalTypes.size() == 1 && GameCommon::TryLeaveFight()) return {};  // nothing lies behind it
    // Remembered at the time of the press, since the stack may change before the curtain is
    // closed.
    const Ref<UIBase> left = backConsumerToIgnore ? backConsumerToIgnore : Ref<UIBase>(TopNormalUI());
    return PlayUIExitTransition([this, left, backConsumerToIgnore, beforeBackAction, afterBackAction] {
        return [](Ref<UIManager> manager, Ref<UIBase> left, Ref<UIBase> consumer, std::function<void()> before,
                  AsyncAction after) -> Task<> {
            if (before) before();
            // It may have closed since the press, or another screen opened over it, which stays.
            const bool isOnTop = left && left == manager->TopNormalUI();
            const auto exposed = isOnTop ? manager->Back(consumer.Get()) : UIType::None;
            // Another screen has opened over it: the old one closes alone and the new one stays,
            // without going through Back.
            if (!isOnTop && left && left->IsDisplayed()) left->Close();
            // Declared after the close, it runs on each way out from here, including the early
            // return when the exposed screen isn't ready.
            const ScopeExit refresh([manager] {
                if (manager) manager->RefreshSceneObjRootForCurrentNormalUI();
            });
            // None also stands for a consumed press, so the hub is awaited only if no screen is
            // open.
            if (exposed == UIType::None && !manager->HasAnyUI()) co_await manager->WaitHubReady();
            // If the exposed screen doesn't get ready, afterBackAction is left out.
            if (exposed != UIType::None && !co_await manager->WaitUITransitionReady(exposed)) co_return;
            if (after) co_await after();
        }(this, left, backConsumerToIgnore, beforeBackAction, afterBackAction);
    });
}

// Concerns the flat hub alone; for other hubs it returns at once. The extra frame end lets the
// ready hub be drawn before the curtain opens.
Task<> UIManager::WaitHubReady() {
    if (GetMainHubUIType() != UIType::MainUI2D || !CheckIsShowing(UIType::MainUI2D)) co_return;
    co_await WaitUITransitionReady(UIType::MainUI2D);
    co_await EndOfFrame();
}

// ---- long ways

Task<> UIManager::PlayUILoadingTransition(AsyncAction uiAction) {
    auto play = Covered(std::move(uiAction), false);
    // startsAtOnce is what separates this from PlayUILoadingEnterTransition; both show the loading
    // picture.
    play.showLoadingPicture = play.startsAtOnce = true;
    return PlaySceneTransition(std::move(play));
}

Task<> UIManager::PlayUILoadingEnterTransition(AsyncAction uiAction) {
    auto play = Covered(std::move(uiAction), false);
    play.showLoadingPicture = true;
    return PlaySceneTransition(std::move(play));
}

Task<bool> UIManager::PlayUIEnterUntilLoadingTransition(UIJourney journey) {
    if (!journey.enterAction || !journey.matchesArgs) {
        Log::Error("[UIManager] 載入交接缺少入口動作或目標參數判斷");
        co_return false;
    }
    // One journey at a time: a second would overwrite the request that the first is waiting for.
    if (pendingUILoadingTransition) {
        Log::Warning("[UIManager] 載入交接仍在進行中，target:{}",
                     NameOf(pendingUILoadingTransition->journey.targetType));
        co_return false;
    }
    const auto pending = std::make_shared<PendingUILoadingTransition>();
    pending->journey = std::move(journey);
    pendingUILoadingTransition = pending;
    // Also runs when the journey fails, so that waiting callers are released and a new journey can
    // begin. They hold their own shared_ptr, so clearing the member doesn't take isOver from them.
    const ScopeExit end([this, pending] {
        pending->isOver = true;
        pendingUILoadingTransition = nullptr;
    });

    const auto wait = [pending] {
        return [](std::shared_ptr<PendingUILoadingTransition> pending) -> Task<> {
            constexpr double longestWait = 15;
            if (pending->journey.beforeEnterAction) co_await pending->journey.beforeEnterAction();
            // Opened before enterAction, because the request may arrive while that action is still
            // running.
            pending->acceptRequests = true;
            const ScopeExit refuse([pending] { pending->acceptRequests = false; });
            co_await pending->journey.enterAction();
            const auto isAskedFor = [pending] { return pending->request.has_value(); };
            // The 15 count from the end of enterAction, however long that took. A request that has
            // already come skips the wait.
            if (!isAskedFor() && !co_await HoldsWithin(longestWait, isAskedFor)) throw TimedOut();
        }(pending);
    };
    const auto shown = std::make_shared<bool>(false);
    // Reads the request without a check, so it must not run unless wait has ended normally, which
    // means that a request is there.
    const auto show = [this, pending, shown] {
        return KeepResult(ShowNextReadyForTransition(pending->journey.targetType, *pending->request, false), shown);
    };
    auto play = Covered(show, pending->journey.showLoadingText);
    play.beforeLoading = wait;
    play.showLoadingPicture = pending->journey.showLoadingScreen;
    co_await PlaySceneTransition(std::move(play));
    co_return *shown;
}

Task<> UIManager::ShowNextWithLoadingTransition(UIType type, Arg obj) {
    // A local copy keeps the journey's state alive after the manager has dropped it.
    const auto pending = pendingUILoadingTransition;
    if (pending && pending->acceptRequests && pending->journey.targetType == type &&
        pending->journey.matchesArgs(obj)) {
        // A later fitting request is not stored, but its caller still waits for the same end.
        if (!pending->request) pending->request = obj;
        co_return co_await Until([pending] { return pending->isOver; });
    }
    // Nobody sees how the hub goes, and half of the new screen comes.
    co_await PlayUILoadingEnterTransition(
        [this, type, obj] { return WithoutResult(ShowNextReadyForTransition(type, obj, false)); });
}

// ---- readiness, and the scene behind

Task<bool> UIManager::WaitUITransitionReady(UIType type, CancelToken token) {
    const Ref<UIBase> ui = GetUI(type);
    if (!ui) co_return false;
    // Ends with the caller's token, with this display of the screen, or after 10 seconds,
    // whichever comes first.
    const CancelSource limit({token, ui->DisplayToken()});
    limit.CancelAfter(10);
    try {
        co_await StopWaiting(ui->WaitUITransitionReady(limit.Token()), limit.Token());
    } catch (const OperationCancelled&) {
        // If the caller gave up or the screen went away, that is no fault and stays quiet. What
        // remains is the time limit, which is logged.
        if (token.IsCancelled() || !ui || !ui->IsDisplayed()) co_return false;
        Log::Error("[UIManager] {} 等待顯示準備逾時。{}", NameOf(type), ui->GetUITransitionReadyDebugText());
        TellOfSilence();
        co_return false;
    }
    // Readiness counts only if the same screen is still registered; one built anew under this type
    // has not been waited for.
    co_return !limit.IsCancelled() && ui && GetUI(type) == ui.Get();
}

// StageUI and FightUI are exempt even when full, so the scene stays visible behind them. A type
// without a built screen hides nothing.
bool UIManager::HidesScene(UIType type) const {
    return GetUI(type) && IsFull(type) && type != UIType::StageUI && type != UIType::FightUI;
}

void UIManager::HideSceneObjRootForNormalUITransition(UIType type) {
    if (auto* scene = ISceneObjects::Current(); scene && HidesScene(type))
        scene->SetSceneObjRootActiveForUITransition(false);
}

void UIManager::RestoreSceneObjRootIfNormalUIStackEmpty() {
    if (auto* scene = ISceneObjects::Current(); scene && !TopNormalUI())
        scene->SetSceneObjRootActiveForUITransition(true);
}

// Sets the scene either way, whereas the two functions above can only hide it or only show it. No
// normal screen means that it is shown.
void UIManager::RefreshSceneObjRootForCurrentNormalUI() {
    const auto* top = TopNormalUI();
    if (auto* scene = ISceneObjects::Current())
        scene->SetSceneObjRootActiveForUITransition(!top || !HidesScene(top->type));
}

}  // namespace client
