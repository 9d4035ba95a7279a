#pragma once

#include <functional>

#include "engine/tween/tween.h"
#include "game/pets/intimacy.h"

namespace engine {
class Label;
class ScrollBar;
}  // namespace engine

namespace client {

using namespace engine;

class ButtonPlus;

/// How fond a creature is of its master, what a meal would add to that, and arrows that lead to the other levels.
class IntimacyBar : public Component {
    DESCRIBE(IntimacyBar, Component, FIELDS(levelText, nowText, nextText, bar, previewHandle, leftButton, rightButton))

 public:
    /// The player wants to look at that level.
    std::function<void(int level)> browsed;

    void Show(const Intimacy& now);
    /// Where a meal would lead pulses on it.
    void ShowMeal(const Intimacy& now, const Intimacy& then);
    /// One that the creature has not reached, or has left behind.
    void ShowOtherLevel(int otherLevel);
    /// Shows how it got there within the level.
    void FillUp(const Intimacy& before, const Intimacy& now);

 private:
    void Created() override;
    void LeafWhileHeld(ButtonPlus& button, int step);
    void ShowLevel(int newLevel);
    void SetFill(float progress);
    void Pulse(bool isOn);

    Ref<Label> levelText, nowText, nextText;
    Ref<ScrollBar> bar;
    Ref<Image> previewHandle;
    Ref<ButtonPlus> leftButton, rightButton;

    int level = 0;  // that shows
    double heldSince = 0;
    Tween filling, pulse;
};

}  // namespace client
