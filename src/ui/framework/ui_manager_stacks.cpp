/*
 * Keeps two stacks of open screen types, normalTypes and popupTypes, with the foremost screen
 * last, while uiBases holds the built screens themselves. BeginDisplay pushes a type and
 * ScreenCloses takes it off; fixed screens stay off both stacks. When the normal stack runs empty,
 * the main hub of the current scene is displayed again. A full screen opened by ShowNext covers
 * the one before it, and LateUpdate or Back brings that one back.
 */
#include <algorithm>

#include "app/config.h"
#include "core/audio_ctrl.h"
#include "core/common_services.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "net/mud_server_mgr.h"
#include "net/network.h"
#include "net/packet_frame.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/panel.h"
#include "ui/framework/ui_manager.h"

// Which screens are open, in which order, and how they go.
namespace client {

namespace {

using Layer = ScreenSettings::LayerType;

/// Only these say whether what is behind them can be touched.
bool SetsNormalBlock(const ScreenSettings& settings) {
    return !settings.isPopup && (settings.layer == Layer::Background || settings.layer == Layer::FixedRatio);
}

bool IsOverAll(const ScreenSettings& settings) {
    return settings.layer == Layer::Foreground || settings.layer == Layer::Exclusive;
}

bool IsFramed(const UIBase* ui) {
    return ui && (ui->Settings().isFixedRatio || ui->Settings().layer == Layer::FixedRatio);
}

}  // namespace

// A scene not named here falls back to MainUI3D. A new kind of hub needs an entry both here and in
// CloseMainHubUIs.
UIType UIManager::GetMainHubUIType() const {
    const auto& scene = CommonServices::curSceneName();
    if (scene == Config::SceneName::Main) return UIType::MainUI2D;
    if (scene == Config::SceneName::BrawlIsland) return UIType::FightIslandBattleUI;
    if (scene == Config::SceneName::FarmYard) return UIType::FarmMainUI;
    return scene == Config::SceneName::Farmhouse ? UIType::FarmDecUI : UIType::MainUI3D;
}

// Entries whose screen no longer exists are dropped on the way, so asking for the top may shorten
// the stack. Null means that nothing is left.
UIBase* UIManager::Top(std::vector<UIType>& stack) {
    while (!stack.empty()) {
        if (auto* ui = GetUI(stack.back())) return ui;
        Log::Error("UIManager - found stale stack type {}.", NameOf(stack.back()));
        stack.pop_back();
    }
    return nullptr;
}

// Closing normally concerns the top, which is popped without a warning. With [A, B, C], removing B
// warns and leaves [A, C]. Below the top std::erase takes out every entry of the type, at the top
// just one goes.
void UIManager::RemoveStackType(std::vector<UIType>& stack, UIType type) {
    if (!stack.empty() && stack.back() == type) return stack.pop_back();
    const char* name = &stack == &normalTypes ? "normalTypes" : "popupTypes";
    if (stack.empty())
        Log::Warning("UIManager - {} cannot remove {}, stack is empty.", name, NameOf(type));
    else if (std::erase(stack, type) > 0)
        Log::Warning("UIManager - {} removed {} below stack top.", name, NameOf(type));
    else
        Log::Warning("UIManager - {} cannot find {}.", name, NameOf(type));
}

// ---- a screen begins and ends to be displayed

void UIManager::BeginDisplay(UIBase& ui) {
    // A new cancel source for this one display, tied to the screen's own token. ScreenCloses
    // cancels it, so work bound to an earlier display doesn't reach into the next.
    ui.display.emplace(std::vector{ui.Token()});
    const auto& settings = ui.Settings();
    if (!settings.isFixed) (settings.isPopup ? popupTypes : normalTypes).push_back(ui.type);
    if (settings.isPopup) {
        PlacePopups();
        AudioFunc::PlayPopupUIShowSound();
    }
    // Held until ScreenCloses calls End.
    if (IsFull(ui.type)) ui.moveHold.Begin();
    if (SetsNormalBlock(settings)) normalBlock->SetActive(IsFramed(&ui));
}

void UIManager::MoveToTop(const UIBase& ui) {
    auto& stack = ui.Settings().isPopup ? popupTypes : normalTypes;
    const auto found = std::ranges::find(stack, ui.type);
    // The screens above move down by one and keep their order: with [A, B, C], moving B gives [A,
    // C, B].
    if (found != stack.end()) std::rotate(found, found + 1, stack.end());
    if (ui.Settings().isPopup) PlacePopups();
}

/// Each on a canvas of its own, so that the curtain can fall between them.
void UIManager::PlacePopups() {
    constexpr int distance = 40;
    // Popups get the orders 40, 80, 120 from the bottom up. A type without a screen takes no place
    // and leaves no gap. The numbers follow the stack, so they are set anew whenever a popup is
    // pushed or moved.
    int place = 0;
    for (const auto type : popupTypes)
        if (auto* ui = GetUI(type)) StandAt(ui->Object(), place += distance);
}

void UIManager::ScreenCloses(UIBase& ui) {
    const auto settings = ui.Settings();
    // Read before the display source is reset, because the stack work below depends on whether the
    // screen was displayed.
    const bool wasDisplayed = ui.IsDisplayed();
    // Cancelling comes before the reset, so that holders of the display token learn of the end.
    if (wasDisplayed) ui.display->Cancel();
    ui.display.reset();
    ui.moveHold.End();

    // Another screen of the same type may be registered by now, and it must not be destroyed in
    // place of this one.
    if (GetUI(ui.type) == &ui) {
        if (ShouldKeepLoaded(ui.type)) {
            ui.Object().SetActive(false);
        } else if (!settings.dontDestroy) {
            ui.Object().Destroy();
            uiBases.erase(ui.type);
        }
    }
    // A screen that was not displayed has no stack entry to give back; going on would log a false
    // warning or remove the entry of another screen of its type.
    if (!wasDisplayed) return;
    if (!settings.isFixed) RemoveStackType(settings.isPopup ? popupTypes : normalTypes, ui.type);
    if (SetsNormalBlock(settings)) RefreshNormalBlock();
    // Must follow the removal, since the hub returns only when normalTypes is empty.
    if (!settings.isFixed && !settings.isPopup) CheckShowMainUi();
}

void UIManager::RefreshNormalBlock() {
    const auto* top = TopNormalUI();
    // With no normal screen left, the hub decides whether the block is needed.
    normalBlock->SetActive(IsFramed(top ? top : GetUI(GetMainHubUIType())));
}

void UIManager::CheckHideMainUi(UIBase& ui) {
    // With an empty stack nothing stands in front of the hub, and a popup leaves it visible.
    if (normalTypes.empty() || ui.Settings().isPopup) return;
    Tell(&IMyCharacter::StopMePlayerMove, false);
    const auto hub = GetMainHubUIType();
    // A dialogue is held in front of the flat hub.
    const bool keepsHub = ui.Settings().layer == Layer::Foreground ||
                          (hub == UIType::MainUI2D &&
                           (ui.type == UIType::DialogueUI || (ui.type == hub && CheckIsShowing(UIType::DialogueUI) &&
                                                              normalTypes.back() == UIType::DialogueUI)));
    // A Foreground screen keeps any hub. If the hub is MainUI2D, it also stays for DialogueUI, and
    // when MainUI2D itself is opened while a showing dialogue is on top of the stack. In other
    // cases it is hidden.
    if (!keepsHub) Hide(hub);
}

void UIManager::CheckShowMainUi() {
    if (!normalTypes.empty()) return;
    RestoreSceneObjRootIfNormalUIStackEmpty();  // a curtain may have hidden it
    if (GetUI(GetMainHubUIType())) Display(GetMainHubUIType());
    RefreshNormalBlock();
    // The flag counts for one return to the hub and is used up here even without a connection.
    const bool isSilent = std::exchange(suppressNextMainUiBackward, false);
    if (!isSilent && CommonServices::Network().IsConnected(GAME_SERVER_ID))
        CommonServices::ServerManager().SClick.SendData("backward", Player().area);
    UnlockDialogueTouch("回到 MainUI");
}

// ---- showing one after the other

Task<bool> UIManager::ShowFirst(UIType type, Arg obj, bool doShowLoading) {
    CloseNormalAll();
    co_return co_await Show(type, std::move(obj), doShowLoading);
}

Task<bool> UIManager::ShowNext(UIType type, Arg obj, bool doShowLoading) {
    // Taken before Show, which may change the stack. As a Ref it turns null if the screen is
    // destroyed during the wait.
    const Ref<UIBase> previous = normalTypes.empty() ? nullptr : GetUI(normalTypes.back());
    const bool shown = co_await Show(type, std::move(obj), doShowLoading);
    // A screen that isn't full leaves the previous one visible, and showing the same screen again
    // must not cover it with itself.
    if (shown && IsFull(type) && previous && previous->IsDisplayed() && previous.Get() != GetUI(type)) Cover(*previous);
    co_return shown;
}

// The mark separates a screen hidden for a newer one from a screen hidden by other calls; Uncover
// brings back just the former.
void UIManager::Cover(UIBase& below) {
    below.Hide();
    below.isCovered = true;
}

/// Screens close in many ways, often one after the other, or to make room for the next one. So this waits for the end
/// of the frame, or of what happens behind the curtain.
UIType UIManager::Uncover() {
    auto* top = TopNormalUI();
    if (!top || !top->isCovered) return UIType::None;
    DisplayAgain(*top);
    return top->type;
}

void UIManager::LateUpdate() {
    if (!IsSceneTransitionRunning()) Uncover();
}

void UIManager::DisplayAgain(UIBase& below) {
    below.Display();
    // The screen over it may have had no need of the scene.
    if (auto* scene = ISceneObjects::Current(); scene && !HidesScene(below.type))
        scene->SetSceneObjRootActiveForUITransition(true);
}

// One press does one thing: it closes the foremost panel inside the top screen, or is consumed by
// that screen, or closes it. The screen passed in is closed without being asked. None means that
// the press was consumed or that no normal screen is left; otherwise the result is the screen
// displayed again.
UIType UIManager::Back(const UIBase* backConsumerToIgnore) {
    if (auto* top = TopNormalUI()) {
        if (top != backConsumerToIgnore && (IPanel::CloseForemost(top->Object()) || top->TryConsumeUIManagerBack()))
            return UIType::None;
        top->Close();
    }
    auto* below = TopNormalUI();
    if (!below) return UIType::None;
    DisplayAgain(*below);
    return below->type;
}

// True means that a popup was there, even if the press closed just a panel inside it or was
// consumed.
bool UIManager::CloseTopPopup() {
    auto* top = TopPopupUI();
    if (top && !IPanel::CloseForemost(top->Object()) && !top->TryConsumeUIManagerBack()) top->Close();
    return top != nullptr;
}

// ---- closing and hiding

void UIManager::Close(UIType type) {
    // Comes first, so that a screen still being built doesn't appear after it was closed.
    CancelConstruction(type);
    auto* ui = GetUI(type);
    // A retained screen that is switched off and not displayed is already at rest, so there is
    // nothing to close.
    const bool rests = ui && ShouldKeepLoaded(type) && !ui->Object().IsSwitchedOn() && !ui->IsDisplayed();
    if (ui && !rests) ui->Close();
}

// The top is read anew in each round, and the loop ends because a closed screen leaves the stack.
// Closing the last one also brings back the hub.
void UIManager::CloseNormalAll() {
    while (auto* ui = TopNormalUI()) ui->Close();
}

void UIManager::ClosePopupAll() {
    while (auto* ui = TopPopupUI()) ui->Close();
}

void UIManager::CloseAll(const std::vector<UIType>& except) {
    const auto isKept = [&](UIType type) { return std::ranges::find(except, type) != except.end(); };
    // Both loops walk over copies, because cancelling and closing can change the maps.
    // Constructions go first, so that none of them finishes into the set of screens being closed.
    for (const auto& [type, work] : std::map(constructions))
        if (!isKept(type)) CancelConstruction(type);
    for (const auto& [type, ui] : std::map(uiBases))
        if (ui && !isKept(type)) Close(type);
}

void UIManager::CloseMainHubUIs() {
    Close(UIType::MainUI3D);
    Close(UIType::MainUI2D);
    Close(UIType::FightIslandBattleUI);
    Close(UIType::FarmMainUI);
    Close(UIType::FarmDecUI);
}

void UIManager::Display(UIType type) {
    if (auto* ui = GetUI(type))
        ui->Display();
    else
        Log::Warning("UIManager - Display {} does not exist.", NameOf(type));
}

void UIManager::Hide(UIType type) {
    if (auto* ui = GetUI(type)) ui->Hide();
}

// Goes through the built screens, not the stack, so fixed screens and the hub are hidden too.
// Foreground and Exclusive screens stay.
void UIManager::HideNormalAll() {
    for (const auto& [type, ui] : std::map(uiBases))
        if (ui && !ui->Settings().isPopup && !IsOverAll(ui->Settings())) ui->Hide();
}

void UIManager::HidePopupAll() {
    for (const auto& [type, ui] : std::map(uiBases))
        if (ui && ui->Settings().isPopup) ui->Hide();
}

void UIManager::HideAll() {
    HideNormalAll();
    HidePopupAll();
}

}  // namespace client
