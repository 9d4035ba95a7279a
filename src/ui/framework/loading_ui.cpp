/*
 * Brings up the scene with the loading bar and takes it away again, and runs the loading screen
 * that covers and uncovers by animation. For the bar, callers speak through static methods and the
 * event bus; what is wanted and which stage is filled lie in process-wide state, as the component
 * comes and goes with its scene. RegisterShowLoadingUI has to run before ShowAndWait, which waits
 * for an answer from the listener set up there. For the animated screen, Cover comes first and
 * CloseLoadingSence undoes it.
 */
#include "ui/framework/loading_ui.h"

#include "core/scene_extensions.h"
#include "core/string_tool.h"
#include "engine/anim/animator.h"
#include "engine/asset/scene_loader.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "ui/framework/canvas_order.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(LoadingUI)
REGISTER(LoadingScreenUI)

namespace {

constexpr const char* sceneName = "Loading";

/// Whether the scene is wanted, and whether it is there.
struct LoadingScene : ProcessWide {
    void Show(const std::function<void()>& action) {
        // Until the next Hide only the first call loads; the action of a later one is dropped,
        // which is why ShowAndWait asks Showing first.
        if (!std::exchange(isWanted, true)) Load(action).Forget();
    }
    void Hide() {
        isWanted = false;
        // The next loading gets the whole bar again, not the last stage of this one.
        stageBegin = 0, stageEnd = 1;
        Close();
    }

    /// Also those that stay over loads.
    static void Close() {
        Scenes::Close(sceneName);
        for (auto* object : Scenes::KeptObjects())
            if (object->Get<LoadingUI>()) object->Destroy();
    }

    Task<> Load(std::function<void()> action) {
        if (!co_await LoadScene(sceneName, SceneLoad::Added)) {
            Log::Error("the scene {} is missing", sceneName);
            // Lets a later Show try again; the action below is still called.
            isWanted = false;
        }
        if (!isWanted)
            Close();  // it was hidden while it loaded
        else if (auto* display = Scenes::Find("LoadingUI"))
            Scenes::KeepOverLoads(*display);  // the scene that it covers closes all others
        if (action) action();                 // whoever waits must go on in any case
    }

    Subscriptions subscriptions{this};
    bool isWanted = false;
    float stageBegin = 0, stageEnd = 1;
};
ProcessState<LoadingScene> scene;

}  // namespace

void LoadingUI::RegisterShowLoadingUI() {
    scene->subscriptions.Listen<&LoadingScene::Show>(NotifyKey::SHOW_LOADING_UI);
    scene->subscriptions.Listen<&LoadingScene::Hide>(NotifyKey::HIDE_LOADING_UI);
}

bool LoadingUI::Showing() {
    return scene->isWanted;
}

Task<> LoadingUI::ShowAndWait() {
    if (Showing()) co_return;
    const auto isThere = std::make_shared<bool>(false);
    Notify(NotifyKey::SHOW_LOADING_UI, [isThere] { *isThere = true; });
    co_await Until([isThere] { return *isThere; });
}

Task<> LoadingUI::FadeAway(float seconds) {
    if (auto* display = Scenes::Find("LoadingUI"))
        co_await TweenAlpha(display->GetOrAdd<CanvasGroup>(), 0, seconds).SetUnscaled();
    Notify(NotifyKey::HIDE_LOADING_UI);
}

void LoadingUI::SetProgress(float part, std::string info, std::string speed) {
    Notify(NotifyKey::SET_LOADING_BAR, part);
    Notify(NotifyKey::SET_LOADING_UI_DATA, LoadingViewData{std::move(info), std::move(speed)});
}

void LoadingUI::SetStage(float from, float to) {
    scene->stageBegin = from, scene->stageEnd = to;
}

void LoadingUI::SetCount(int loaded, int total) {
    // The total must be above 0, as it divides: 3 of 12 gives 0.25.
    SetProgress(float(loaded) / float(total), Format(InLanguage("讀取資料 {0}/{1}", "Loading {0}/{1}"), loaded, total));
}

void LoadingUI::Enabled() {
    loadBar->SetSize(0);
    // The login page has such a bar, too, on the canvas of all screens.
    if (auto* canvas = Object().Get<Canvas>()) canvas->SetOrder(CanvasOrder::LoadingScene);
    subscriptions.Listen<&LoadingUI::SetBar>(NotifyKey::SET_LOADING_BAR);
    subscriptions.Listen<&LoadingUI::SetTexts>(NotifyKey::SET_LOADING_UI_DATA);
}

void LoadingUI::SetBar(float part) {
    // The part counts within the stage: with a stage from 0.5 to 1, a part of 0.4 puts the bar at
    // 0.7.
    const float value = scene->stageBegin + part * (scene->stageEnd - scene->stageBegin);
    barTween.Complete();  // steps may come faster than it moves
    // Only a rise is animated, and a full bar is set at once. From 0.7, a step to 0.9 glides,
    // while one to 0.2 jumps.
    if (value <= loadBar->Size() || value == 1)
        loadBar->SetSize(value);
    else
        barTween =
            TweenValue<float>(this, loadBar->Size(), value, 0.3f, [this](float size) { loadBar->SetSize(size); });
}

void LoadingUI::SetTexts(const LoadingViewData& data) {
    Info->SetText(data.info);
    speed->SetText(data.speed);
}

void LoadingScreenUI::OnShow(const Arg&) {
    // A trigger left from the last time could start the closing animation on a screen that has
    // just opened.
    Extensions::ResetAllTrigger(*animator);
    isDone = isCovering = false;
}

void LoadingScreenUI::OnClose() {
    Extensions::ResetAllTrigger(*animator);
    animator->SetTrigger("Close");
}

Task<> LoadingScreenUI::Cover() {
    UI().Hide(UIType::LoadingScreenUI);  // one that still covers the screen would not play its animation again
    co_await UI().Show(UIType::LoadingScreenUI, {}, false);
    const Ref<LoadingScreenUI> screen = UI().GetComponent<LoadingScreenUI>(UIType::LoadingScreenUI);
    // If another animation has begun meanwhile, this one no longer speaks for the screen and must
    // not mark it as covering.
    if (screen && co_await screen->AnimationEnds()) screen->isCovering = true;
}

Task<> LoadingScreenUI::CloseLoadingSence() {
    // Clearing the mark at once turns a second call during the closing animation into one that
    // does nothing.
    if (!std::exchange(isCovering, false)) co_return;
    // Still true from the covering animation; left so, the wait below would end before the closing
    // one has played.
    isDone = false;
    OnClose();
    if (co_await AnimationEnds()) Object().SetActive(false);
}

Task<bool> LoadingScreenUI::AnimationEnds() {
    constexpr double longestAnimation = 5;
    // Makes any earlier run stale, so whoever still waits for that one goes on and gets false.
    const auto run = animations.Begin();
    // Ends with SetFinish, with a newer run or after five seconds of unscaled time, whichever
    // comes first. Running out of time is logged but still gives true, so a missing SetFinish
    // cannot hold up the game for good.
    co_await HoldsWithin(
        longestAnimation, [this, run] { return !run || isDone; }, &Clock::UnscaledTime);
    if (run && !isDone) Log::Error("the loading screen's animation does not end");
    co_return bool(run);
}

}  // namespace client
