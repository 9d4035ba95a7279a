/*
 * Turns pointer events into a control's state and shows it by tint, sprite, sinking or a cover.
 * The handlers change flags and then call ShowState, which asks State for the look and lets a
 * tween carry the tint to Paint. Live toggles stand in their group's list, joining in Enabled and
 * leaving in Disabled. A group only switches flags; whoever called it raises `changed` afterwards,
 * if at all.
 */
#include "engine/ui/control.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace engine {

REGISTER(Control)
REGISTER(Button)
REGISTER(Toggle)
REGISTER(ToggleGroup)

Color ControlLook::Tint(State state) const {
    // Indexed by State, so the order must be that of the enum.
    const Color tints[] = {normal, highlighted, pressed, selected, disabled};
    return tints[state];
}

std::shared_ptr<const Sprite> ControlLook::StandIn(State state) const {
    const std::shared_ptr<const Sprite> sprites[] = {nullptr, highlightedSprite, pressedSprite, selectedSprite,
                                                     disabledSprite};
    return sprites[state];
}

bool ControlLook::SwapsSprites() const {
    return highlightedSprite || pressedSprite || selectedSprite || disabledSprite;
}

Graphic* Control::Target() const {
    return target ? target.Get() : Get<Graphic>();
}

bool Control::CanBeUsed() const {
    return IsLive() && isInteractable && CanvasGroup::LetsUse(Object());
}

void Control::SetInteractable(bool canBeUsed) {
    isInteractable = canBeUsed;
    // Otherwise a control made usable again before the pointer goes up would still show as
    // pressed.
    if (!canBeUsed) isPressed = false;
    ShowState();
}

void Control::Enabled() {
    ShowState();
    // Ends the fade that ShowState may have begun, so the control appears in its final tint at
    // once.
    tintFade.Complete();
}

void Control::Disabled() {
    // Cleared before SetPressed, which shows the state only if a press ends; otherwise the look
    // catches up in Enabled.
    isUnderMouse = false;
    SetPressed(false);
    tintFade.Complete();
}

void Control::SetPressed(bool pressed) {
    if (std::exchange(isPressed, pressed) != pressed) ShowState();
}

void Control::OnPointerEnter(PointerEvent& event) {
    if (event.pointer != leftMouse) return;
    isUnderMouse = true;
    ShowState();
}

void Control::OnPointerExit(PointerEvent& event) {
    if (event.pointer != leftMouse) return;
    isUnderMouse = false;
    ShowState();
}

void Control::OnPointerDown(PointerEvent&) {
    if (!CanBeUsed()) return;
    isPressed = true;
    Pointers::Select(&Object());
    ShowState();
}

void Control::OnPointerUp(PointerEvent&) {
    isPressed = false;
    ShowState();
}

// The first match wins: pressed under the mouse is Pressed, not Highlighted. Groups above, which
// CanBeUsed asks, play no part here.
ControlLook::State Control::State() const {
    if (!isInteractable) return ControlLook::Disabled;
    if (isPressed) return ControlLook::Pressed;
    if (isUnderMouse) return ControlLook::Highlighted;
    return Pointers::Selected() == &Object() ? ControlLook::Selected : ControlLook::Normal;
}

void Control::ShowState() {
    if (disabledCover) disabledCover->SetActive(!isInteractable);
    auto* graphic = Target();
    if (!graphic) return;
    const Color wanted = look.Tint(State());
    // `tint` is the goal, `shownTint` what is seen now. Only a new goal starts a fade, and it
    // starts from `shownTint`, so one cut short goes on without a jump.
    if (std::exchange(tint, wanted) != wanted) {
        tintFade.Kill();
        tintFade = TweenValue<Color>(this, shownTint, tint, look.fade, [this](Color now) { Paint(now); }).SetUnscaled();
    }
    // Moves by the difference, so repeated calls do not add up. With `sinks` at 4, pressing adds 0
    // - 4 = -4 to y, and releasing adds 4 - 0 = 4.
    if (const float before = std::exchange(sunk, isPressed ? look.sinks : 0); before != sunk)
        graphic->Rect().SetAnchoredPosition(graphic->Rect().AnchoredPosition() + glm::vec2(0, before - sunk));
    auto* image = look.SwapsSprites() ? dynamic_cast<Image*>(graphic) : nullptr;
    if (image) image->SetStandIn(look.StandIn(State()));
}

void Control::Paint(Color now) {
    shownTint = now;
    if (auto* graphic = Target()) graphic->SetTint(now);
}

void Button::Click() {
    clicked();
}

void Button::OnPointerClick(PointerEvent&) {
    if (CanBeUsed()) Click();
}

void Toggle::Enabled() {
    Control::Enabled();
    if (group) JoinGroup();
    if (mark) mark->Object().SetActive(isOn);
}

/// Those that were set while nobody saw them have not told each other: the last one counts.
void Toggle::JoinGroup() {
    // Asked before this one is listed, or Active could return this very toggle. If the other has
    // turn 5 and this one 3, this one goes off; equal turns, as 0 and 0 where neither was ever
    // set, favour the newcomer. No event is raised.
    auto* other = isOn ? group->Active() : nullptr;
    group->toggles.push_back(this);
    if (other && other->turn > turn)
        Set(false);
    else if (other)
        group->TurnOff(this);
}

void Toggle::Disabled() {
    if (group) std::erase(group->toggles, this);
    Control::Disabled();
}

void Toggle::Set(bool on) {
    static int64_t turns = 0;
    turn = ++turns;
    isOn = on;
    if (mark) mark->Object().SetActive(isOn);
}

void Toggle::SetOnSilently(bool on) {
    if (on && group && IsLive()) group->TurnOff(this);
    Set(on);
}

void Toggle::SetOn(bool on) {
    if (isOn == on) return;
    std::vector<Ref<Toggle>> off;
    if (group && IsLive()) {
        // Where one must stay on, a click on the active toggle thus does nothing.
        if (!on && !group->AllowsNone()) return;
        if (on) off = group->TurnOff(this);
    }
    Set(on);
    // Every flag is set before anyone hears of it, and who went off tells first.
    const Ref<Toggle> self = this;
    // Held by Ref and tested each time, since a listener may destroy toggles, this one included.
    for (const auto& other : off)
        if (other) other->changed(false);
    if (self) changed(on);
}

void Toggle::SetGroup(ToggleGroup* newGroup) {
    if (group && IsLive()) std::erase(group->toggles, this);
    group = newGroup;
    // Only live toggles are listed; any other just remembers the group and joins it in Enabled.
    if (!group || !IsLive()) return;
    group->toggles.push_back(this);
    if (!isOn) return;
    for (const auto& other : group->TurnOff(this))
        if (other) other->changed(false);
}

void Toggle::OnPointerClick(PointerEvent&) {
    if (CanBeUsed()) SetOn(!isOn);
}

Toggle* ToggleGroup::Active() const {
    const auto active = std::ranges::find_if(toggles, &Toggle::IsOn);
    return active == toggles.end() ? nullptr : *active;
}

std::vector<Ref<Toggle>> ToggleGroup::TurnOff(const Toggle* allBut) {
    // Collected before any is set, since Set switches mark objects, which could change `toggles`
    // during the loop.
    std::vector<Ref<Toggle>> off;
    for (auto* toggle : toggles)
        if (toggle != allBut && toggle->IsOn()) off.push_back(toggle);
    for (const auto& toggle : off) toggle->Set(false);
    return off;
}

void ToggleGroup::AllOff() {
    for (const auto& toggle : TurnOff(nullptr))
        if (toggle) toggle->changed(false);
}

}  // namespace engine
