/*
 * Takes the player through the steps of one guide and notes in the marks what he has done. Play
 * picks the steps due for a trigger, sets step to the one it is at and awaits Take, which chooses
 * the coroutine for its kind. The coroutines for presses look at their target through a new Sight
 * at the end of each frame, because screens and controls come and go meanwhile. Stop cancels the
 * token that the waits hang on and puts the light out.
 */
#include "story/guide/screens/plot_guide_run.h"

#include <algorithm>

#include "data/state/data_center.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/rect_transform.h"
#include "engine/task/waits.h"
#include "engine/ui/canvas.h"
#include "engine/ui/control.h"
#include "story/dialogue/dialogue_packet.h"
#include "story/guide/screens/help_page.h"
#include "story/guide/screens/tutorial_manager.h"
#include "story/guide/screens/tutorial_mask_ui.h"
#include "story/quests/storyline_group.h"
#include "ui/framework/ui_manager.h"
#include "world/hub/main_ui_2d.h"

namespace client {
namespace {

TutorialMaskUI* Mask() {
    return UI().GetComponent<TutorialMaskUI>(UIType::TutorialMaskUI);
}

/// Some steps lead on to a popup.
UIType ScreenOf(PlotGuideTargetId target, UIType hub) {
    switch (target) {
        case PlotGuideTargetId::TeamPreferenceConfirm:
            return UIType::TeamPreferenceUI;
        case PlotGuideTargetId::ConfirmMessageConfirm:
            return UIType::ConfirmMessage;
        case PlotGuideTargetId::SelectableItemUse:
            return UIType::SelectableItemUI;
        default:
            return hub;
    }
}

/// Where the player is to read before he agrees.
bool IsQuestion(PlotGuideTargetId target) {
    using enum PlotGuideTargetId;
    return target == PetUpConfirmPageConfirm || target == ConfirmMessageConfirm || target == TeamPreferenceConfirm;
}

/// Whether a finger would meet something else there, as a panel of the same screen. The mask passes presses on.
bool IsCovered(const Control& control) {
    const auto* mask = Mask();
    // The first hit that is not part of the mask decides: the control itself, or something inside
    // it, leaves it free. Just the centre is probed, so a control overlapped at its edge counts as
    // free, as does one where nothing but the mask is hit.
    for (const auto* hit : Canvas::HitsAt(CanvasToScreen(control.Rect(), control.Rect().Bounds().Center()))) {
        const auto& object = hit->Object();
        if (!mask || !object.IsBelow(mask->Object()))
            return &object != &control.Object() && !object.IsBelow(control.Object());
    }
    return false;
}

/// A target as the player sees it.
struct Sight {
    Control* control = nullptr;
    RectTransform* rect = nullptr;  // null when something else lies over it, or it is not there
    Camera* camera = nullptr;

    // Fills the fields as far as it gets; each early return leaves the later ones null, and a null
    // rect means out of sight.
    Sight(PlotGuideTargetId target, UIType hub) {
        const auto screen = ScreenOf(target, hub);
        const auto* popup = UI().TopPopupUI();
        // A popup covers the target unless it is the one the target lies on. For
        // ConfirmMessageConfirm the screen is ConfirmMessage, so that popup is no hindrance, while
        // another on top would be.
        const bool isCovered =
            (popup && popup->Object().IsActive() && popup->type != screen) || UI().CheckIsShowing(UIType::DialogueUI);
        const auto* shown = isCovered || !UI().CheckIsShowing(screen) ? nullptr : IPlotGuideHub::At(screen);
        if (!shown || (screen == hub && !shown->IsPlotGuideActive())) return;
        control = shown->PlotGuideControl(target);
        // The control stays set although rect is null, so WaitClick keeps watching a button that
        // is covered for a moment.
        if (control && IsCovered(*control)) return;
        rect = shown->PlotGuideRect(target);
        camera = shown->PlotGuideCamera(target);
    }

    bool CanBePressed() const { return rect && control && control->CanBeUsed(); }
    /// It is a toggle that is on already.
    bool IsChosen() const {
        const auto* toggle = rect && control ? control->As<Toggle>() : nullptr;
        return toggle && toggle->IsOn();
    }
};

/// Looks on while a button is pressed, or a toggle switched on.
Subscription Watch(Control* control, std::function<void()> pressed) {
    // Switching a toggle off does not count. A control that is neither button nor toggle, or is
    // null, gives an empty subscription.
    if (auto* button = control ? control->As<Button>() : nullptr) return button->clicked.Watch(std::move(pressed));
    auto* toggle = control ? control->As<Toggle>() : nullptr;
    if (!toggle) return {};
    return toggle->changed.Watch([pressed = std::move(pressed)](bool on) {
        if (on) pressed();
    });
}

}  // namespace

// ---- what is left to do

bool PlotGuideMarks::IsThrough(const PlotGuideDef& guide) const {
    // Steps that are not presses do not count, so a guide without any press is through from the
    // start.
    return std::ranges::all_of(guide.steps,
                               [this](const auto& step) { return !step.IsPress() || done.contains(&step); });
}

void PlotGuideMarks::BeginAnew(const PlotGuideDef& guide) {
    // The known set is left as it is, so a forced step that is done again becomes a glow that
    // waits for the click.
    for (const auto& step : guide.steps)
        if (!step.IsWords()) done.erase(&step);
}

void PlotGuideRun::SetDone(const PlotGuideStep* which) {
    // Two sets, as BeginAnew erases from the first and not from the second.
    marks.done.insert(which);
    marks.known.insert(which);
}

bool PlotGuideRun::IsLeftOut(const PlotGuideStep& which) const {
    // Who only has to find his way back needs no more words.
    const bool isOnWayBack =
        guide.hub == UIType::ExploreMap && Player().storylineGroup->IsMainPlotComplete(guide.plotId);
    return marks.done.contains(&which) || (isOnWayBack && which.IsWords());
}

/// The first step after this one whose target can be pressed now; null when there is none.
const PlotGuideStep* PlotGuideRun::NextInSight() const {
    // The step pointer must point into guide.steps, as the search runs from the place behind it to
    // the end of that array. Steps of another trigger are passed over.
    const auto* end = guide.steps.data() + guide.steps.size();
    const auto* found = std::find_if(step + 1, end, [this](const PlotGuideStep& later) {
        return later.IsPress() && later.trigger == step->trigger && Sight(later.targets[0], guide.hub).CanBePressed();
    });
    return found == end ? nullptr : found;
}

/// What the player has done before is not there to be pressed, but what comes after it is.
bool PlotGuideRun::IsPassed(bool isThere) {
    constexpr double patience = 1;  // it may still be on its way
    const auto now = Clock::UnscaledTime();
    const auto* next = isThere ? nullptr : NextInSight();
    // The waiting time starts over whenever the target is there or nothing later is in sight, so
    // the second must pass without a break. With waitsSince at 10.0, a look at 10.5 still waits
    // and one at 11.0 goes on.
    if (!next) waitsSince = now;
    if (!next || now - waitsSince < patience) return false;
    // Marks the presses that were jumped over, so that Play leaves them out. Other steps in
    // between stay unmarked and still get their turn.
    for (; step != next; ++step)
        if (step->IsPress()) SetDone(step);
    return true;
}

// ---- from step to step

Task<> PlotGuideRun::Play(PlotGuideTrigger trigger) {
    // Asked again at each turn of the loop, as IsPassed may have marked later steps in the
    // meantime.
    const auto isDue = [this, trigger](const PlotGuideStep& one) { return one.trigger == trigger && !IsLeftOut(one); };
    if (trigger == PlotGuideTrigger::OnAttach) {
        const auto first = std::ranges::find_if(guide.steps, isDue);
        // Nobody presses a button, only to be spoken to on the screen behind it.
        if (first != guide.steps.end() && first->IsWords() && Mask()) Mask()->KeepTouchesAway();
        co_await HubReady();
        PutOut();
    }
    for (const auto& next : guide.steps) {
        if (!isDue(next)) continue;
        step = &next;
        waitsSince = Clock::UnscaledTime();
        co_await Take();
        // Some steps end without looking at the token, such as one that shows a hub page. This
        // keeps the next step from starting after Stop.
        life.Token().ThrowIfCancelled();
    }
}

void PlotGuideRun::Stop() {
    // Cancelled before the light goes out, so that KeepGlow is not left to light it up again.
    life.Cancel();
    PutOut();
}

Task<> PlotGuideRun::HubReady() {
    const auto token = life.Token();
    co_await Until([hub = guide.hub] { return IPlotGuideHub::IsActive(hub) && UI().CheckIsShowing(hub); }, token);
    co_await UI().WaitUITransitionReady(guide.hub, token);
    co_await Until([] { return !UI().IsSceneTransitionRunning(); }, token);
    co_await EndOfFrame(token);
}

Task<> PlotGuideRun::Take() {
    // Hands on the task of the chosen step. A forced step that was done once before becomes a
    // WaitClick. Without a MainUI2D there is no page to show, and the empty task lets Play go on.
    switch (step->kind) {
        case PlotGuideStep::Kind::PlayAvg:
            return PlayAvg();
        case PlotGuideStep::Kind::KeepGlow:
            return KeepGlow();
        case PlotGuideStep::Kind::WaitClick:
            return WaitClick();
        case PlotGuideStep::Kind::ForceClick:
            return marks.known.contains(step) ? WaitClick() : ForceClick();
        case PlotGuideStep::Kind::ShowWebView:
            return ShowWebView();
        case PlotGuideStep::Kind::WaitUntilUiClosed:
            return WaitUntilUiClosed();
        case PlotGuideStep::Kind::WaitUntilOnPage:
            return WaitUntilOnPage();
        case PlotGuideStep::Kind::ShowGlow:
            return ShowGlow();
        case PlotGuideStep::Kind::ShowHubPage:
            if (auto* hub = UI().GetComponent<MainUI2D>(UIType::MainUI2D)) return hub->ShowHubPage(step->page);
    }
    return {};
}

// ---- words

/// One talk at a time. What else closes it leaves it unheard.
Task<> PlotGuideRun::PlayAvg() {
    const auto token = life.Token();
    const auto isOpen = [] { return UI().CheckIsShowing(UIType::DialogueUI); };
    co_await Until([isOpen] { return !isOpen(); }, token);
    // Holds the run and the talk itself: the dialogue may call this after the director has let go
    // of the run, or after step has moved on.
    const auto heard = [self = shared_from_this(), talk = step] {
        self->SetDone(talk);
        if (const int lesson = self->guide.terms.lesson) TutorialManager::Report(lesson);
    };
    co_await UI().Show(
        UIType::DialogueUI,
        DialoguePacket{
            .dialogueMode = DialoguePacket::AvgMode, .arg = step->avgId, .action = heard, .heldOver = guide.hub});
    // Ends when the talk was heard or its screen is gone. In the second case the step stays
    // unmarked and is due again in a later run.
    co_await Until([this, isOpen] { return IsDone() || !isOpen(); }, token);
}

Task<> PlotGuideRun::ShowWebView() {
    co_await ReadTutorialPage(step->film, step->illustrated, life.Token());
    // A cancelled read throws before this line, so a page the player was taken away from is shown
    // again.
    SetDone(step);
}

// ---- what is to be pressed

/// Shows the first of them that is in sight, wherever it moves.
void PlotGuideRun::LightUp(const std::vector<PlotGuideTargetId>& targets) const {
    const auto isSeen = [&](PlotGuideTargetId target) { return Sight(target, guide.hub).rect != nullptr; };
    // The order of the targets is the order of choice: with GoBeastVillage and EggFactory, the
    // second lights up when the first is out of sight.
    const auto found = std::ranges::find_if(targets, isSeen);
    const auto target = found == targets.end() ? PlotGuideTargetId::None : *found;
    auto* hub = IPlotGuideHub::At(guide.hub);
    auto* mask = Mask();
    // The hub is told even when the target is None, which lets it drop a light of its own. If it
    // lights the target itself, the mask shows no second light.
    const bool isLit = hub && hub->LightUpPlotGuideTarget(target);
    if (!mask) return;
    const Sight sight(target, guide.hub);
    if (isLit || !sight.rect)
        mask->HideGuideLight();
    else
        mask->PlayGuideLight(*sight.rect, sight.camera);
}

Task<> PlotGuideRun::KeepGlow() {
    // Has no end of its own and marks nothing; cancelling the token is what ends it, so steps
    // placed behind it would not be reached.
    for (;;) {
        co_await EndOfFrame(life.Token());
        LightUp(step->targets);
    }
}

Task<> PlotGuideRun::WaitClick() {
    int clicks = 0;
    Ref<Control> watched;
    Subscription watch;
    // The watcher writes to the local click count, so it must end with this coroutine, also when a
    // cancelled wait throws.
    const ScopeExit end([&watch] { watch.End(); });
    while (clicks < step->times) {
        co_await EndOfFrame(life.Token());
        const Sight sight(step->targets[0], guide.hub);
        // A toggle that is already on needs no press, and the step counts as done.
        if (sight.IsChosen()) break;
        // By now step points at a later one, so leaving without SetDone keeps that one from being
        // marked.
        if (IsPassed(sight.rect)) co_return PutOut();
        auto* control = sight.control;
        // A screen may replace its control. The watch moves to the new one and the count is kept:
        // with times at 2, one press on the old and one on the new are enough.
        if (control != watched.Get()) {
            watch.End();
            watch = Watch(control, [&clicks] { ++clicks; });
            watched = control;
        }
        LightUp(step->targets);
    }
    SetDone(step);
    // Kept in the marks for the director, which closes these screens when asked to. It replaces a
    // list left by an earlier step.
    marks.closing = step->closesAfterClick;
    PutOut();
}

/// The mask goes while its target is out of sight or cannot be used: nobody may be locked in.
Task<> PlotGuideRun::ForceClick() {
    // Shared, as the mask may still hold the callback when this coroutine has been cancelled.
    const auto isPressed = std::make_shared<bool>(false);
    Ref<RectTransform> masked;
    Ref<Control> control;
    std::array<glm::vec3, 4> place;
    while (!*isPressed) {
        co_await EndOfFrame(life.Token());
        auto* mask = Mask();
        if (!mask) co_return;
        const Sight sight(step->targets[0], guide.hub);
        const bool isReady = sight.CanBePressed();
        if (sight.IsChosen()) break;
        if (IsPassed(isReady)) co_return PutOut();
        if (!isReady && masked) mask->HideGuideLight();
        // Forgotten, so that a target coming back is masked anew even if it stands in the same
        // place.
        if (!isReady) masked = nullptr;
        // The mask is laid again when the target is another or its corners have moved; otherwise
        // it would be rebuilt in each frame.
        if (!isReady || (masked.Get() == sight.rect && place == sight.rect->WorldCorners())) continue;
        masked = sight.rect;
        control = sight.control;
        place = sight.rect->WorldCorners();
        mask->ResetContent();
        mask->Object().SetActive(true);
        mask->SetMaskTarget(*sight.rect, {.next = [isPressed] { *isPressed = true; },
                                          .isPlayLight = true,
                                          .isQuestion = IsQuestion(step->targets[0])});
        mask->PlayGuideLightWithMask(*sight.rect);
    }
    SetDone(step);
    PutOut();
    // Comes after SetDone, so a guide begun by what listens to the toggle already finds the step
    // done.
    if (auto* toggle = control ? control->As<Toggle>() : nullptr)
        toggle->SetOn(true);  // the mask only passes clicks on
}

Task<> PlotGuideRun::ShowGlow() {
    const Sight sight(step->targets[0], guide.hub);
    // A target out of sight does not hold up the guide: the step stays unmarked and Play goes on.
    if (!sight.rect || !Mask()) co_return;
    if (co_await Mask()->PlayGuideLightTimes(sight.rect, step->times, life.Token(), sight.camera)) SetDone(step);
}

// ---- what is to come

Task<> PlotGuideRun::WaitUntilUiClosed() {
    const auto isShowing = [screen = step->screen] { return UI().CheckIsShowing(screen); };
    // Waits for the screen to open first, as one that has not opened yet would pass for closed. In
    // PL10009 the message follows the press on QuestClear, and the talk follows its closing.
    co_await Until(isShowing, life.Token());
    if (step->screen == UIType::ConfirmMessage) UI().SuppressNextMainUiBackward();
    co_await Until([isShowing] { return !isShowing(); }, life.Token());
    SetDone(step);
}

Task<> PlotGuideRun::WaitUntilOnPage() {
    // Marks nothing, so a later run waits here again before it goes on to the steps behind.
    co_await Until([this] { return Sight(step->targets[0], guide.hub).rect != nullptr; }, life.Token());
}

}  // namespace client
