#pragma once

#include <optional>

#include "core/control_bindings.h"
#include "engine/ui/control.h"
#include "ui/widgets/buttons/press_scale.h"

namespace engine {
class Label;
class ScrollArea;
}  // namespace engine

namespace client {

class ButtonPlusExtraColorTint;
class MultiImageTargetGraphics;

/// How a button answers the finger, besides its tint.
enum class ExtendTransition { None = 0, Scale = 1, PressedSpriteFade = 2 };
ENUM_NAMES(ExtendTransition, None, Scale, PressedSpriteFade)

/// The button of every screen. It knows long presses, shrinks under the finger, and gets along with the list it is in:
/// a press that leaves it scrolls the list, and whoever scrolled does not click. Screens bind it by Extensions::On.
class ButtonPlus : public Button, public DragHandler {
    DESCRIBE(ButtonPlus, Button,
             FIELDS(extendTransition, transScale, isLongPress, holdTime, gapTime, BlockScrollRect,
                    OPTIONAL(watchedScrollArea), BlockThreshold, OPTIONAL(text), normalColor, disabledColor,
                    onLongPress, onLongPressCombo, OPTIONAL(targetGraphics), OPTIONAL(extraColorTint)))

 public:
    struct TransScale {
        Ref<RectTransform> scaleTarget;  ///< unset: the button's picture
        float size = 0.9f;               ///< while it is pressed
        RECORD(TransScale, OPTIONAL(scaleTarget), size)
    };

    ExtendTransition extendTransition = ExtendTransition::None;
    TransScale transScale;

    bool isLongPress = false;
    float holdTime = 1;    ///< seconds of play until the long press
    float gapTime = 0.1f;  ///< seconds, at any time scale, between the combo events that follow
    BoundEvent<> onLongPress{this}, onLongPressCombo{this};
    /// A list that takes the long press away when it moves farther than the threshold.
    bool BlockScrollRect = false;
    Ref<ScrollArea> watchedScrollArea;
    float BlockThreshold = 50;

    /// The label of a button that shows its state by other sprites, and its colours; the first one below if not set.
    Ref<Label> text;
    std::string normalColor, disabledColor;

    /// Lets go: ends all that a press has begun, without a click.
    void Recover(bool immediateScale);
    /// Looks as if it had been pressed.
    void PlayClickEffect();
    /// The long press; comes by itself.
    void EnableHold();

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnPointerExit(PointerEvent& event) override;
    void OnBeforeDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override { OnDrag(event); }
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent&) override {}

 protected:
    void Created() override;
    void Enabled() override;
    void Update() override;
    void LateUpdate() override;
    void Disabled() override;
    void ShowState() override;
    void Paint(Color now) override;

 private:
    /// One press, from the finger's touch to the end of the frame in which it leaves.
    struct Press {
        int pointer = leftMouse;
        glm::vec2 at{0, 0}, last{0, 0};
        ScreenQuad area;       ///< of the button as it was then, however small it is now
        Ref<ScrollArea> list;  ///< that the button is in, if any
        glm::vec2 listThen{0, 0};
        bool isInside = true, hasListMoved = false, wasHeld = false, isReleased = false;
    };

    RectTransform& ScaleTarget() const;
    ScrollArea* ListAround() const;
    void BeginPress(const PointerEvent& event);
    void Follow(glm::vec2 position);
    bool HasListMoved(std::string_view reason);
    bool IsFingerDown() const;
    bool ShouldRecoverClick();
    void ShowPress();
    void EndHold();
    void EndEffects(bool isImmediate);
    void BeginSpriteFade();
    void EndSpriteFade();
    void ColorLabel();
    void LogScrollClick(std::string_view reason) const;

    Ref<MultiImageTargetGraphics> targetGraphics;
    Ref<ButtonPlusExtraColorTint> extraColorTint;

    std::optional<Press> press;
    bool isHold = false;
    float gapTimer = 0;
    glm::vec2 onHoldScrollPos{0, 0};

    PressScale scale;
    Ref<Graphic> fadingGraphic;
    float restAlpha = 1;
    Tween spriteFade;
    bool isShownBefore = false;
};

namespace Extensions {

/// What else a ButtonPlus can do.
struct Holding {
    std::function<void()> longPress = {}, combo = {};  ///< the latter again and again while it is held
    float holdTime = 1, gapTime = 0.1f;                ///< seconds until the long press, and between the others
    bool blocksRepeat = false;                         ///< deaf for two seconds after a click
};
void On(ButtonPlus& button, std::function<void()> clicked, const std::string& soundId, Holding holding = {});
void On(ButtonPlus& button, std::function<void()> clicked, ButtonClickSoundType sound = ButtonClickSoundType::Common,
        Holding holding = {});

}  // namespace Extensions

}  // namespace client
