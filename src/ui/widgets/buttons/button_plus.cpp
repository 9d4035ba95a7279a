/*
 * Carries a press from the finger's touch to the frame in which it leaves, and settles whether it
 * becomes a click, a long press or a scroll of the list. `press` is the state that the steps
 * share: OnPointerDown fills it, Follow renews it from events and from Update, and Recover empties
 * it. The click comes from OnPointerClick or, in a list, from LateUpdate, which finds no press
 * left if the event came first. Follow, ShowPress, IsFingerDown and LogScrollClick read `press`
 * without a test, so their callers must make sure that there is one.
 */
#include "ui/widgets/buttons/button_plus.h"

#include "core/colorize.h"
#include "core/heard_now.h"
#include "core/string_tool.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "ui/widgets/buttons/button_tints.h"

namespace client {

REGISTER(ButtonPlus)

namespace {

constexpr float spriteFadeDuration = 0.3f;
constexpr const char* holdCall = "EnableHold";

// Gives zero without a list or content, so two such places lie no distance apart and count as no
// scrolling.
glm::vec2 PlaceOf(const Ref<ScrollArea>& list) {
    return list && list->Content() ? list->Content()->AnchoredPosition() : glm::vec2(0);
}

// Points into the input's own list, so a press keeps the finger's number and looks the touch up
// anew. Null once that finger is no longer listed.
const Touch* TouchOf(int finger) {
    const auto touch = std::ranges::find(Input::Touches(), finger, &Touch::finger);
    return touch == Input::Touches().end() ? nullptr : &*touch;
}

/// How a button sounds that an asset bound to it.
ButtonClickSoundType SoundOfOperation(const std::string& operation) {
    using enum ButtonClickSoundType;
    static const std::map<std::string, ButtonClickSoundType> sounds{
        {"OnBack", Close},       {"Close", Close},        {"Hide", Close},         {"HideMainUIMenu", Close},
        {"Add", IncreaseAmount}, {"Max", IncreaseAmount}, {"Sub", DecreaseAmount}, {"Min", DecreaseAmount}};
    const auto known = sounds.find(operation);
    return known == sounds.end() ? Common : known->second;
}

}  // namespace

// ---- the press

void ButtonPlus::OnPointerDown(PointerEvent& event) {
    // A second finger cannot take over while the first is down, but a press whose finger has gone
    // without an up event does not block the next one.
    const bool isHeldByAnother = press && !press->isReleased && IsFingerDown();
    if (!CanBeUsed() || event.pointer < leftMouse || isHeldByAnother) return;
    BeginPress(event);
    Button::OnPointerDown(event);
    if (extendTransition == ExtendTransition::PressedSpriteFade) BeginSpriteFade();
    if (isLongPress) {
        onHoldScrollPos = PlaceOf(watchedScrollArea);
        // Goes by a name so that EndHold can cancel it while it still waits.
        CallLater(holdCall, holdTime, [this] { EnableHold(); });
    }
}

void ButtonPlus::BeginPress(const PointerEvent& event) {
    // EndHold drops what an earlier press may have left waiting. SetTarget must come before
    // AreaAtRest, which measures that target, and ShowPress last, since it may begin to shrink it.
    EndHold();
    scale.SetTarget(extendTransition == ExtendTransition::Scale ? ScaleTarget() : Rect());
    press = Press{.pointer = event.pointer, .at = event.position, .last = event.position, .list = ListAround()};
    press->area = scale.AreaAtRest();
    press->listThen = PlaceOf(press->list);
    press->isInside = press->area.Contains(event.position);
    LogScrollClick("begin");
    ShowPress();
}

// The place to scale: the one set in the asset, else the button's picture, else the button's own
// rectangle.
RectTransform& ButtonPlus::ScaleTarget() const {
    if (transScale.scaleTarget) return *transScale.scaleTarget;
    const auto* picture = Target();
    return picture ? picture->Rect() : Rect();
}

ScrollArea* ButtonPlus::ListAround() const {
    const auto* parent = Object().Parent();
    return parent ? parent->GetAbove<ScrollArea>() : nullptr;
}

void ButtonPlus::Update() {
    if (press && !press->isReleased) {
        // Runs without an event too, so a list that moves under a still finger is noticed. A touch
        // that is no longer listed stays at its last known place.
        const auto* touch = TouchOf(press->pointer);
        Follow(press->pointer < 0 ? Input::PointerPosition() : touch ? touch->position : press->last);
    }
    if (!isHold || !CanBeUsed()) return;
    // Starts again from 0 instead of carrying the rest over, so a frame brings one combo event at
    // most. With a gap of 0.1 and frames of 0.04 seconds it comes at 0.12. A gap of 0 gives one
    // event per frame.
    gapTimer += Clock::UnscaledDelta();
    if (gapTimer < gapTime) return;
    gapTimer = 0;
    onLongPressCombo();
}

void ButtonPlus::Follow(glm::vec2 position) {
    press->last = position;
    const bool isInside = press->area.Contains(position);
    // The exchange lets this run only when the edge is crossed. Leaving ends the hold or the wait
    // for it, and coming back does not start it anew, since OnPointerDown alone sets the delayed
    // call.
    if (isInside != std::exchange(press->isInside, isInside)) {
        LogScrollClick(isInside ? "enter original rect" : "leave original rect");
        if (!isInside) EndHold();
    }
    // Called for its mark: the next line and ShowPress read hasListMoved.
    HasListMoved("cancel by content moved");
    if (!press->isReleased) SetPressed(isInside && !press->hasListMoved && CanBeUsed());
    ShowPress();
}

bool ButtonPlus::HasListMoved(std::string_view reason) {
    // The mark stays once set, so a list that scrolls back does not give the click back. With a
    // drag threshold of 3 the limit is 5: a move of 5 still passes, one of 5.1 marks the press.
    if (press->hasListMoved || !press->list) return press->hasListMoved;
    const float distance = glm::distance(PlaceOf(press->list), press->listThen);
    const float threshold = std::max(Pointers::DragThreshold(), 5.0f);
    if (distance <= threshold) return false;
    press->hasListMoved = true;
    LogScrollClick(Format("{0} | distance:{1:0.0} threshold:{2:0.0}", reason, distance, threshold));
    return true;
}

void ButtonPlus::ShowPress() {
    // Comes again with each Follow. That does no harm, as Shrink does nothing when already shrunk,
    // and Return nothing when at rest or on its way there.
    if (extendTransition != ExtendTransition::Scale || press->isReleased) return;
    if (press->isInside && !press->hasListMoved)
        scale.Shrink(press->at, transScale.size);
    else
        scale.Return(false, press->hasListMoved && scale.Moves(Rect()));
}

void ButtonPlus::OnPointerExit(PointerEvent& event) {
    Button::OnPointerExit(event);
    if (!press || press->isReleased || !CanBeUsed()) return;
    // Comes after the base's exit, so that the test against the area at rest has the last word on
    // whether the button looks pressed.
    Follow(event.position);
    // The finger may have left the smaller picture, and yet be on the button.
    if (extendTransition == ExtendTransition::Scale && press->isInside) return;
    if (!press->list) EndEffects(false);
    EndHold();
}

void ButtonPlus::EnableHold() {
    if (!press || !CanBeUsed()) return;
    // Measured from the place noted at the touch. A long press refused here is not tried again, as
    // the delayed call has been used up.
    const float moved = watchedScrollArea ? glm::distance(PlaceOf(watchedScrollArea), onHoldScrollPos) : 0;
    if (BlockScrollRect && moved > BlockThreshold) return;
    // Set before the event: a listener that calls Recover empties `press`, and there would be
    // nothing left to write to.
    isHold = press->wasHeld = true;
    onLongPress();
}

// Ends a running hold as well as one still waiting. It leaves wasHeld alone, so that letting go
// after a long press does not click.
void ButtonPlus::EndHold() {
    isHold = false;
    gapTimer = 0;
    CancelCalls(holdCall);
}

// ---- its end

void ButtonPlus::OnPointerUp(PointerEvent& event) {
    const bool isOwn = press && press->pointer == event.pointer;
    if (isOwn) {
        // Must precede isReleased, after which Follow no longer sets the pressed state. The press
        // itself stays, for the click or LateUpdate to close.
        Follow(event.position);
        press->isReleased = true;
    }
    Button::OnPointerUp(event);
    if (isOwn && !IsFingerDown()) EndEffects(false);
}

void ButtonPlus::OnPointerClick(PointerEvent& event) {
    if (!CanBeUsed() || !press || press->pointer != event.pointer) return;
    Follow(event.position);
    // Recover follows even when no click is passed on. It empties the press, so LateUpdate cannot
    // click a second time, and it copes with a listener that has already emptied it.
    if (!press->wasHeld && !press->hasListMoved) Button::OnPointerClick(event);
    Recover(false);
}

/// The click has come by now, if any does.
void ButtonPlus::LateUpdate() {
    if (!press || !press->isReleased || IsFingerDown()) return;
    if (press->list && ShouldRecoverClick()) {
        LogScrollClick("recover click");
        Click();
    }
    Recover(false);
}

/// In a list, a finger that leaves beside the shrunk picture, but within the button as it was, still clicks.
bool ButtonPlus::ShouldRecoverClick() {
    // A pointer that was lost in this frame did not let go by the player's will, so it must not
    // click.
    const bool isLost = std::ranges::any_of(Input::Events(), [this](const InputEvent& event) {
        return event.kind == InputEvent::PointerLost && event.pointer == press->pointer;
    });
    if (press->hasListMoved || press->wasHeld || isLost || !CanBeUsed()) {
        LogScrollClick("skip recover");
        return false;
    }
    // Looks once more, since the list may have moved after the last Follow.
    if (HasListMoved("skip recover by content moved")) return false;
    if (!press->isInside) LogScrollClick("skip recover by outside rect");
    return press->isInside;
}

bool ButtonPlus::IsFingerDown() const {
    // Negative pointers are the mouse. For a touch, one that is no longer listed counts as up,
    // just as one that ended or was lost.
    if (press->pointer < 0) return Input::IsDown(leftMouse);
    const auto* touch = TouchOf(press->pointer);
    return touch && touch->phase != Touch::Ended && touch->phase != Touch::Lost;
}

void ButtonPlus::Recover(bool immediateScale) {
    EndHold();
    // Before the reset, because EndEffects asks the press whether the list has moved.
    EndEffects(immediateScale);
    press.reset();
}

void ButtonPlus::EndEffects(bool isImmediate) {
    EndSpriteFade();
    scale.Return(isImmediate, press && press->hasListMoved && scale.Moves(Rect()));
}

void ButtonPlus::Disabled() {
    Button::Disabled();
    // At once rather than by a tween, so that the button is at rest when it is shown again.
    Recover(true);
}

void ButtonPlus::PlayClickEffect() {
    if (extendTransition != ExtendTransition::Scale) return;
    scale.SetTarget(ScaleTarget());
    scale.Punch(transScale.size);
}

// ---- drags

void ButtonPlus::OnBeforeDrag(PointerEvent& event) {
    if (auto* list = ListAround()) list->OnBeforeDrag(event);
}

void ButtonPlus::OnDrag(PointerEvent& event) {
    // Renews isInside before the test below: while the finger is within the area at rest, the drag
    // stays with the button, and beyond it goes to the list.
    if (press && !press->isReleased) Follow(event.position);
    auto* list = ListAround();
    if (!list || !list->IsLive() || (press && press->isInside)) return;
    // From now on the list is dragged, even if it takes this button away meanwhile.
    Pointers::HandOver(event, list->Object());
    if (press) LogScrollClick("begin scroll drag");
}

// ---- how it looks

void ButtonPlus::BeginSpriteFade() {
    // Puts the old alpha back before it is read below. A second press at an alpha of 0.4 would
    // otherwise take 0.4 for the value at rest, and the picture would stay faint.
    EndSpriteFade();
    fadingGraphic = Target();
    if (!fadingGraphic) return;
    restAlpha = fadingGraphic->Alpha();
    fadingGraphic->SetAlpha(0);
    spriteFade = TweenAlpha(*fadingGraphic, restAlpha, spriteFadeDuration).SetEase(Ease::OutCubic).SetUnscaled();
}

void ButtonPlus::EndSpriteFade() {
    spriteFade.Kill();
    if (fadingGraphic) fadingGraphic->SetAlpha(restAlpha);
    fadingGraphic = nullptr;
}

void ButtonPlus::Created() {
    if (!targetGraphics) targetGraphics = Get<MultiImageTargetGraphics>();
    if (!extraColorTint) extraColorTint = Get<ButtonPlusExtraColorTint>();
    // Code binds a sound with each call, an asset none; but some operations play their own.
    if (!clicked.bindings.empty())
        clicked.Watch([sound = SoundOfOperation(clicked.bindings[0].operation)] {
            if (!Extensions::IsHeardNow()) Extensions::PlaySound(sound);
        });
}

void ButtonPlus::Enabled() {
    // Reset before the base shows anything, so that the first state after enabling takes its extra
    // tint at once and later ones fade.
    isShownBefore = false;
    Button::Enabled();
}

void ButtonPlus::ShowState() {
    Button::ShowState();
    if (extraColorTint)
        extraColorTint->Show(extraColorTint->Colors().Tint(State()), !std::exchange(isShownBefore, true));
    if (look.SwapsSprites()) ColorLabel();
}

void ButtonPlus::Paint(Color now) {
    Button::Paint(now);
    if (!targetGraphics || look.SwapsSprites()) return;
    for (const auto& graphic : targetGraphics->GetTargetGraphics())
        if (graphic) graphic->SetTint(now);
}

void ButtonPlus::ColorLabel() {
    if (!text) text = Object().GetBelow<Label>(Among::All);
    if (!text) {
        if (IsValid(normalColor) || IsValid(disabledColor))
            Log::Warning("ButtonPlus: text is null , name: {}", Object().Name());
        return;
    }
    // While pressed, a usable button keeps the label colour it had.
    if (isInteractable && IsPressed()) return;
    if (const auto color = Color::Read(isInteractable ? normalColor : disabledColor)) text->SetColor(*color);
}

void ButtonPlus::LogScrollClick(std::string_view reason) const {
    if (!press->list || !Log::Listened()) return;
    const auto& corners = press->area.corners;
    // The corners may be turned or mirrored, so the bounds are taken over all four.
    const glm::vec2 low = glm::min(glm::min(corners[0], corners[1]), glm::min(corners[2], corners[3]));
    const glm::vec2 size = glm::max(glm::max(corners[0], corners[1]), glm::max(corners[2], corners[3])) - low;
    const glm::vec2 moved = PlaceOf(press->list) - press->listThen;
    LogIn(Colorize::Cyan,
          "[ButtonPlus][ScrollClick] {} | button:{} | rect:{} | rectSize:{:.1f}x{:.1f} | bounds:({:.1f}, {:.1f}) | "
          "pointer:({:.1f}, {:.1f}) | contentDelta:({:.1f}, {:.1f}) | insideRect:{} | scrolled:{} | held:{}",
          reason, Object().Path(), ScaleTarget().Object().Path(), size.x, size.y, low.x, low.y, press->last.x,
          press->last.y, moved.x, moved.y, press->isInside, press->hasListMoved, press->wasHeld);
}

void Extensions::On(ButtonPlus& button, std::function<void()> clicked, const std::string& soundId, Holding holding) {
    // What is not the call comes first: that may bind the button anew.
    const auto bind = [&soundId](BoundEvent<>& event, std::function<void()> call) {
        // A second binding replaces the first instead of adding to it. The sound is added even
        // without a call.
        event.RemoveListeners();
        event.Add([soundId] { PlaySound(soundId); });
        if (call) event.Add(std::move(call));
    };
    // Can switch long presses on but not off, so what the asset has set survives. The two times
    // are overwritten even by the defaults of Holding.
    button.isLongPress = button.isLongPress || holding.longPress || holding.combo;
    button.holdTime = holding.holdTime;
    button.gapTime = holding.gapTime;
    // Wraps the click alone; the long press and the combo get their calls unwrapped.
    if (holding.blocksRepeat)
        clicked = [of = Ref<Button>(&button), call = std::move(clicked)] {
            ButtonExtension::Clear(of, 2000).Forget();
            if (call) call();
        };
    bind(button.clicked, std::move(clicked));
    bind(button.onLongPress, std::move(holding.longPress));
    bind(button.onLongPressCombo, std::move(holding.combo));
}

void Extensions::On(ButtonPlus& button, std::function<void()> clicked, ButtonClickSoundType sound, Holding holding) {
    On(button, std::move(clicked), SoundOf(sound), std::move(holding));
}

}  // namespace client
