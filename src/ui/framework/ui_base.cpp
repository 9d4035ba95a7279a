/*
 * Takes a screen through set-up, show, hide and close, and handles its back presses. Show resets
 * the loading gate, OnShow fills it, and Hide and Close complete it at once, so that a curtain
 * does not go on waiting for a screen that has left. Back presses with a transition pass through
 * one flag, which lets a single transition of the screen run at a time.
 */
#include "ui/framework/ui_base.h"

#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/device/screen.h"
#include "engine/scene/binding.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/canvas.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(UIBase)
REGISTER(UnbuiltUI)

namespace {

/// Who taps twice in haste has opened the screen by the first tap, and does not mean the dark around it by the second.
/// That is a button behind everything else; one that is alone is the screen itself.
Task<> SpareSecondTap(const SceneObject& screen) {
    constexpr double longest = 0.3;
    if (screen.ChildCount() < 2 || !screen.Child(0).Get<Button>()) co_return;
    const Ref<CanvasGroup> group(&screen.Child(0).GetOrAdd<CanvasGroup>());
    group->SetInteractable(false);
    co_await UnscaledDelay(longest);
    // The screen may have been destroyed during the delay, so the reference is checked again.
    if (group) group->SetInteractable(true);
}

}  // namespace

void UIBase::Init() {
    // The flag is set before the set-up runs, so a nested call returns at once.
    if (std::exchange(isInit, true)) return;
    InitOnceComponents();
    InitOnceEvents();
}

Task<> UIBase::OnPreLoad(Arg, CancelToken) {
    co_return;
}

void UIBase::Show(const Arg& obj) {
    Log::Info("Show {}", Object().Name());
    isCovered = false;
    Object().SetIndex(Object().Parent() ? Object().Parent()->ChildCount() : 0);
    Object().SetActive(true);
    ApplySafeArea();
    SpareSecondTap(Object()).Forget();
    // Kept so that IsBehindItsCurtain can tell this curtain from a later one; 0 stands for none.
    if (const auto* manager = UIManager::Instance()) shownBehind = manager->RunningTransition();
    loading.Reset(std::string(Type().name));
    {
        // If OnShow resets the gate itself to wait for the server, the version no longer matches
        // and the gate is left for the screen to complete. Otherwise it completes here once its
        // loads are done, even if OnShow throws.
        const ScopeExit complete([this, version = loading.Version()] {
            if (loading.Version() == version) loading.CompleteWhenIdle();
        });
        OnShow(obj);
    }
    if (Object().IsDoomed() || !Object().IsSwitchedOn()) return;  // it had nothing to show, and has closed
    TellGuide(&IPlotGuide::OnHubShow);
}

void UIBase::Display() {
    Log::Info("Display {}", Object().Name());
    isCovered = false;
    Object().SetIndex(Object().Parent() ? Object().Parent()->ChildCount() : 0);
    Object().SetActive(true);
    OnDisplay();
    TellGuide(&IPlotGuide::OnHubDisplay);
}

void UIBase::Hide() {
    Log::Info("Hide {}", Object().Name());
    OnHide();
    loading.CompleteNow();
    TellGuide(&IPlotGuide::OnHubHide);
    Object().SetActive(false);
}

void UIBase::Close() {
    Log::Info("Close {}", Object().Name());
    // The close actions and the manager may destroy this object, so its members are touched again
    // only after this reference is checked.
    const Ref<UIBase> self(this);
    // Both lists are emptied before they are walked, so an action that adds another does not alter
    // the list in use.
    const auto before = std::exchange(beforeClose, {}), after = std::exchange(afterClose, {});
    // Last added runs first: A then B are called as B, A. The actions after the manager's part run
    // in the order they were added.
    for (auto action = before.rbegin(); action != before.rend(); ++action) GuardListener(this, *action);
    if (auto* manager = UIManager::Instance()) manager->ScreenCloses(*this);
    for (const auto& action : after) GuardListener(this, action);
    if (!self) return;
    beforeClose.clear();  // what the others added meanwhile was for this close
    afterClose.clear();
    OnClose();
    loading.CompleteNow();
    TellGuide(&IPlotGuide::OnHubClose);
}

bool UIBase::IsBehindItsCurtain() const {
    const auto* manager = UIManager::Instance();
    return shownBehind != 0 && manager && manager->RunningTransition() == shownBehind;
}

void UIBase::TellGuide(void (IPlotGuide::*change)(UIType)) {
    if (TellsGuideAtOnce()) Tell(change, type);
}

void UIBase::ApplySafeArea() {
    const auto& sides = Settings().safeArea;
    const auto& safe = Screen::SafeArea();
    const glm::vec2 screen(Screen::Now().size);
    // Anchors are fractions of the screen. With a width of 2400 and a safe area from 100 to 2300,
    // a screen that heeds both sides gets 0.042 and 0.958; a side not heeded stays at 0 or 1.
    Rect().SetAnchors(
        {sides.left ? safe.x / screen.x : 0, sides.bottom ? safe.y / screen.y : 0},
        {sides.right ? (safe.x + safe.width) / screen.x : 1, sides.top ? (safe.y + safe.height) / screen.y : 1});
    Rect().SetOffsets({0, 0}, {0, 0});
}

bool UIBase::TryConsumeUIManagerBack() {
    return UseDefaultBackTransition() && TryConsumeBackWithUITransition();
}

void UIBase::OnBack() {
    auto* manager = UIManager::Instance();
    if (!manager) return;
    // Popups and fixed screens are closed by type, since a back press would concern the stack of
    // normal screens.
    if (Settings().isPopup || Settings().isFixed)
        manager->Close(type);
    else
        manager->Back();
}

bool UIBase::TryBeginUITransition(std::string_view transitionName, std::string_view debugContext) {
    // A refused caller leaves the flag set, so only the one that got true may end the transition.
    if (!std::exchange(isUITransitionInProgress, true)) return true;
    Log::Warning("[{}] {} 轉場尚未完成，忽略重複操作。{}{}", Type().name, transitionName,
                 debugContext.empty() ? "" : " ", debugContext);
    return false;
}

bool UIBase::TryConsumeBackWithUITransition(std::function<void()> beforeBackAction) {
    if (TryBeginUITransition("back")) BackWithTransition(std::move(beforeBackAction)).Forget();
    return true;
}

Task<> UIBase::BackWithTransition(std::function<void()> beforeBackAction) {
    // Clears the flag even when the transition throws; otherwise this screen would swallow each
    // later back press.
    const ScopeExit end([this] { EndUITransition(); });
    if (auto* manager = UIManager::Instance())
        co_await manager->BackWithUITransition(this, std::move(beforeBackAction));
}

void UnbuiltUI::OnShow(const Arg&) {
    Log::Warning("{} is not available yet", NameOf(type));
    if (titleText) titleText->SetText(std::string(NameOf(type)));
}

}  // namespace client
