#include "engine/ui/control.h"

#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace engine {

REGISTER(Control)
REGISTER(Button)
REGISTER(Toggle)
REGISTER(ToggleGroup)

Graphic* Control::Target() const {
    return target ? target.Get() : Get<Graphic>();
}

bool Control::CanBeUsed() const {
    return IsLive() && isInteractable && CanvasGroup::LetsUse(Object());
}

void Control::SetInteractable(bool canBeUsed) {
    isInteractable = canBeUsed;
    if (!canBeUsed) isPressed = false;
    ShowState();
}

void Control::Created() {
    if (const auto* image = dynamic_cast<Image*>(Target())) ownSprite = image->GetSprite();
}

void Control::Disabled() {
    isPressed = false;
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

void Control::ShowState() {
    if (disabledCover) disabledCover->SetActive(!isInteractable);
    auto* graphic = Target();
    if (!graphic) return;
    graphic->SetTint(!isInteractable ? look.disabled : isPressed ? look.pressed : look.normal);
    auto* image = dynamic_cast<Image*>(graphic);
    if (!image || (!look.pressedSprite && !look.disabledSprite)) return;
    const auto& other = !isInteractable ? look.disabledSprite : look.pressedSprite;
    image->SetSprite(other && (isPressed || !isInteractable) ? other : ownSprite);
}

void Button::Click() {
    clicked();
}

void Button::OnPointerClick(PointerEvent&) {
    if (CanBeUsed()) Click();
}

void Toggle::Enabled() {
    Control::Enabled();
    Show();
}

void Toggle::Show() {
    if (mark) mark->Object().SetActive(isOn);
}

void Toggle::SetOnSilently(bool on) {
    isOn = on;
    Show();
}

void Toggle::SetOn(bool on) {
    if (isOn == on) return;
    if (group && IsLive()) return group->Switch(*this, on);
    SetOnSilently(on);
    changed(on);
}

void Toggle::SetGroup(ToggleGroup* newGroup) {
    group = newGroup;
    if (isOn && group && IsLive()) {
        isOn = false;
        SetOn(true);
    }
}

void Toggle::OnPointerClick(PointerEvent&) {
    if (CanBeUsed()) SetOn(!isOn);
}

std::vector<Toggle*> ToggleGroup::Toggles() const {
    std::vector<Toggle*> own;
    for (auto* toggle : Scenes::FindAll<Toggle>())
        if (toggle->Group() == this && toggle->IsLive()) own.push_back(toggle);
    return own;
}

Toggle* ToggleGroup::Active() const {
    for (auto* toggle : Toggles())
        if (toggle->IsOn()) return toggle;
    return nullptr;
}

void ToggleGroup::AllOff() {
    const auto toggles = Toggles();
    std::vector<Ref<Toggle>> off;
    for (auto* toggle : toggles) {
        if (!toggle->IsOn()) continue;
        toggle->SetOnSilently(false);
        off.push_back(toggle);
    }
    for (const auto& toggle : off)
        if (toggle) toggle->changed(false);
}

void ToggleGroup::Switch(Toggle& toggle, bool on) {
    if (!on && !allowsNone) return;
    std::vector<Ref<Toggle>> off;
    if (on)
        for (auto* other : Toggles()) {
            if (other == &toggle || !other->IsOn()) continue;
            other->SetOnSilently(false);
            off.push_back(other);
        }
    toggle.SetOnSilently(on);
    const Ref<Toggle> switched = &toggle;
    for (const auto& other : off)
        if (other) other->changed(false);
    if (switched) switched->changed(on);
}

}  // namespace engine
