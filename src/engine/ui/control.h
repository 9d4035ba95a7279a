#pragma once

#include "engine/base/color.h"
#include "engine/scene/binding.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointer.h"

namespace engine {

class Graphic;
struct Sprite;

/// How a control's picture shows its state: by tints, by other sprites, or by sinking under the finger.
struct ControlLook {
    /// Highlighted is what lies under the mouse, selected what the player used last.
    enum State { Normal, Highlighted, Pressed, Selected, Disabled };

    Color normal = Color::white, highlighted{0.96f, 0.96f, 0.96f}, pressed{0.78f, 0.78f, 0.78f};
    Color selected = Color::white, disabled{0.78f, 0.78f, 0.78f, 0.5f};
    std::shared_ptr<const Sprite> highlightedSprite, pressedSprite, selectedSprite, disabledSprite;
    float sinks = 0;    ///< units down while it is pressed
    float fade = 0.1f;  ///< seconds from one tint to another
    RECORD(ControlLook, normal, highlighted, pressed, selected, disabled, highlightedSprite, pressedSprite,
           selectedSprite, disabledSprite, sinks, fade)

    Color Tint(State state) const;
    /// Null for the picture's own.
    std::shared_ptr<const Sprite> StandIn(State state) const;
    bool SwapsSprites() const;
};

/// Base of what the player uses: it can be used or not, and shows when it is pressed.
class Control : public Component, public PointerEnterHandler, public PointerDownHandler, public SelectHandler {
    DESCRIBE(Control, Component, FIELDS(isInteractable, OPTIONAL(target), look, OPTIONAL(disabledCover)))

 public:
    /// Switched on, and all groups above let it be used. A control that is switched off as a component shows and is
    /// dead.
    bool CanBeUsed() const;
    bool IsInteractable() const { return isInteractable; }
    virtual void SetInteractable(bool canBeUsed);
    bool IsPressed() const { return isPressed; }

    Graphic* Target() const;

    void OnPointerEnter(PointerEvent& event) override;
    void OnPointerExit(PointerEvent& event) override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnSelect() override { ShowState(); }
    void OnDeselect() override { ShowState(); }

 protected:
    ControlLook::State State() const;
    /// Shows the state; called when it may have changed.
    virtual void ShowState();
    /// One of the look's tints, or one on the way from one to another.
    virtual void Paint(Color now);
    /// Only how it looks, as when the finger slides off and back.
    void SetPressed(bool pressed);
    void Enabled() override;
    void Disabled() override;

    bool isInteractable = true;
    Ref<Graphic> target;  ///< unset: the graphic on the same object
    ControlLook look;
    Ref<SceneObject> disabledCover;  ///< shows while it cannot be used

 private:
    bool isPressed = false, isUnderMouse = false;
    float sunk = 0;
    Color shownTint = Color::white, tint = Color::white;  // now, and in the end
    Tween tintFade;
};

/// Calls back when it is pressed and released.
class Button : public Control, public ClickHandler {
    DESCRIBE(Button, Control, FIELDS(clicked))

 public:
    BoundEvent<> clicked{this};

    template <class Owner, class Result, class... P>
    Subscription OnClick(Result (Owner::*method)(P...), std::type_identity_t<Owner>* owner) {
        return clicked.Add(method, owner);
    }
    /// As if the player had clicked it.
    virtual void Click();
    void OnPointerClick(PointerEvent& event) override;
};

class ToggleGroup;

/// On or off.
class Toggle : public Control, public ClickHandler {
    DESCRIBE(Toggle, Control, FIELDS(isOn, OPTIONAL(mark), OPTIONAL(group), changed))

 public:
    BoundEvent<bool> changed{this};

    bool IsOn() const { return isOn; }
    /// Raises the event if that is new.
    void SetOn(bool on);
    /// Others of its group go off silently too.
    void SetOnSilently(bool on);
    ToggleGroup* Group() const { return group.Get(); }
    void SetGroup(ToggleGroup* newGroup);

    void OnPointerClick(PointerEvent& event) override;

 private:
    friend class ToggleGroup;
    void Enabled() override;
    void Disabled() override;
    void Set(bool on);
    void JoinGroup();

    bool isOn = false;
    int64_t turn = 0;   // a later one than that of whoever was set before it
    Ref<Graphic> mark;  ///< shows while it is on
    Ref<ToggleGroup> group;
};

/// At most one of its toggles is on.
class ToggleGroup : public Component {
    DESCRIBE(ToggleGroup, Component, FIELDS(allowsNone))

 public:
    bool AllowsNone() const { return allowsNone; }
    void SetAllowsNone(bool allows) { allowsNone = allows; }
    /// Those that are shown.
    const std::vector<Toggle*>& Toggles() const { return toggles; }
    /// The one that is on, or null.
    Toggle* Active() const;
    void AllOff();

 private:
    friend class Toggle;
    /// Turns all off but this one, and returns them.
    std::vector<Ref<Toggle>> TurnOff(const Toggle* allBut);

    bool allowsNone = false;
    std::vector<Toggle*> toggles;
};

}  // namespace engine
