/*
 * Decides which screen a key or a tap reaches. Escape goes from the top down: popup, then normal
 * screen, then a panel in the hub, then the hub itself. A tap on the blank area goes to the normal
 * screen that is drawn foremost, and only while no popup is open. The keyboard answer is worked
 * out once a frame, and the dialogue lock is released by a call or by a timer.
 */
#include <algorithm>

#include "app/const.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/device/input.h"
#include "engine/ui/canvas.h"
#include "engine/ui/control.h"
#include "engine/ui/input_field.h"
#include "engine/ui/pointer.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/panel.h"
#include "ui/framework/ui_manager.h"

// What keys and taps mean to the screens.
namespace client {

namespace {

// Names the delayed call as well as the reason in the log; CallLater and CancelCalls must be given
// the same one.
constexpr const char* silence = "the server does not answer";

/// Where a screen is drawn: the foremost canvas that it has or stands on, then its place in the tree.
std::pair<int, std::vector<int>> DrawingPlace(const UIBase& ui) {
    std::vector<int> path;
    for (const auto* object = &ui.Object(); object->Parent(); object = object->Parent())
        path.push_back(object->Index());
    // From the root down, paths compare in tree order: {0, 3, 1} lies over {0, 2}. The canvas
    // order is compared first, so 10 beats 5 whatever the paths.
    std::ranges::reverse(path);
    const auto* canvas = Canvas::Of(ui.Object());
    int order = canvas ? canvas->Order() : 0;
    for (const auto* own : ui.Object().GetAllBelow<Canvas>())
        if (own->IsLive() && own->SortsItself()) order = std::max(order, own->Order());
    return {order, path};
}

}  // namespace

void UIManager::Update() {
    if (Input::WasPressed(Key::Escape)) TryHandleEscape();
}

void UIManager::TryHandleEscape() {
    // As for a finger: the player does not see what he would leave, or is asked to wait.
    const bool isCovered =
        IsSceneTransitionRunning() || CheckIsShowing(UIType::LoadingScreenUI) || CheckIsShowing(UIType::FreezeUI);
    if ((isCovered && !IsPlayerAsked()) || isLoadingVisualActive) return;
    // Under a cover this is reached only while a question is open; Escape may close a popup then,
    // but must not go on to the screens behind.
    if (CloseTopPopup() || isCovered) return;
    if (HasAnyUI()) {
        Back();
        return;
    }
    if (auto* hub = GetUI(GetMainHubUIType())) {
        if (IPanel::CloseForemost(hub->Object())) return;
        if (auto* mainUI = hub->Object().Get<IMainUI>()) mainUI->OnEscape();
    }
}

UIBase* UIManager::OpenQuestion() const {
    static constexpr UIType questions[] = {UIType::ConfirmMessage, UIType::ConfirmOptions, UIType::ConfirmSpend,
                                           UIType::WebViewerUI};
    // The last entry is on top, so searching from the front finds the lowest.
    const auto open = std::ranges::find_if(
        popupTypes, [this](UIType type) { return std::ranges::count(questions, type) > 0 && CheckIsShowing(type); });
    return open == popupTypes.end() ? nullptr : GetUI(*open);
}

UIBase* UIManager::TopVisibleNormalUI() const {
    UIBase* top = nullptr;
    // Goes through the registry and not the stack, because screens in the foreground layer count
    // even when normalTypes does not list them.
    for (const auto& [type, ui] : uiBases) {
        if (!ui || !ui->IsLive()) continue;
        const bool isNormal =
            std::ranges::find(normalTypes, type) != normalTypes.end() || ui->Object().Parent() == foreground.Get();
        if (isNormal && (!top || DrawingPlace(*ui) > DrawingPlace(*top))) top = ui.Get();
    }
    return top;
}

bool UIManager::TryInvokeTopNormalBlankClose() {
    auto* top = popupTypes.empty() ? TopVisibleNormalUI() : nullptr;
    if (!top) return false;
    // The screen's own answer is final; after a false the button is not tried.
    if (auto* own = top->Object().GetBelow<INormalBlockBlankClose>()) return own->TryInvokeNormalBlockBlankClose();
    const auto* black = top->Object().FindDeep("Comn_Black");
    const auto* button = black ? black->GetBelow<Button>(Among::All) : nullptr;
    if (!button || !button->CanBeUsed()) return false;
    button->clicked();
    return true;
}

bool UIManager::ShouldBlockGameKeyboardInput() {
    // Later calls in a frame get the first answer: a screen that opens after a call in frame 300
    // counts from frame 301.
    if (shouldBlockGameKeyboardInputFrame != Clock::Frame()) {
        shouldBlockGameKeyboardInput = ComputeShouldBlockGameKeyboardInput();
        shouldBlockGameKeyboardInputFrame = Clock::Frame();
    }
    return shouldBlockGameKeyboardInput;
}

bool UIManager::ComputeShouldBlockGameKeyboardInput() const {
    const auto hub = GetMainHubUIType();
    const auto* ui = GetUI(hub);
    const auto* mainUI = ui && ui->Object().IsActive() ? ui->Object().Get<IMainUI>() : nullptr;
    if (!mainUI || HasAnyUI() || mainUI->IsBlockingGameKeyboardInput()) return true;
    if (const auto* selected = Pointers::Selected(); selected && selected->GetAbove<InputField>()) return true;
    // Built screens whose object is inactive do not block; an active one does, unless it is among
    // the three exceptions.
    return std::ranges::any_of(uiBases, [hub](const auto& entry) {
        const auto& [type, other] = entry;
        const bool letsPlay = type == hub || type == UIType::MarqueeUI || type == UIType::PopupMsgUI;
        return !letsPlay && other && other->Object().IsActive();
    });
}

bool UIManager::TryLockDialogueTouch(std::string_view reason) {
    if (isDialogueTouchLocked) {
        Log::Warning("[對話觸控] 忽略重複對話點擊 reason:{}", reason);
        return false;
    }
    isDialogueTouchLocked = true;
    constexpr double patience = 5;
    // Fires once. If a dialogue is under way by then, the lock stays until another call releases
    // it.
    CallLater(silence, patience, [this] { TryUnlockDialogueTouchAfterNonDialogueResponse(silence); });
    return true;
}

void UIManager::UnlockDialogueTouch(std::string_view reason) {
    if (!std::exchange(isDialogueTouchLocked, false)) return;
    // Otherwise the old timer would cut the next lock short: locked at 0, released at 2 and locked
    // again at 4 seconds, it would be opened at 5.
    CancelCalls(silence);
    Log::Info("[對話觸控] 解鎖 reason:{}", reason);
}

void UIManager::TryUnlockDialogueTouchAfterNonDialogueResponse(std::string_view reason) {
    if (!Const::Get().isDialogue && !CheckIsShowing(UIType::DialogueUI)) UnlockDialogueTouch(reason);
}

}  // namespace client
