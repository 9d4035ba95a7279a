/*
 * Keeps a count and its limits in step with the label and buttons: single steps and held buttons
 * both go through Change, which shows the count and then calls updateHandler. A held button works
 * out its total steps from the time since the press and adds the difference, so slow frames lose
 * nothing.
 */
#include "ui/widgets/buttons/count_adjust.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(CountAdjust)

namespace {

constexpr float holdTime = 0.3f;

/// How far the count has come so many seconds after the press.
int StepsAfter(double seconds) {
    // Keeps a product such as 16.99999 from being cut to 16.
    constexpr double rounding = 0.0001;
    // The three speeds meet without a jump: 17 steps at 2 seconds, 417 at 6.
    if (seconds < 2) return std::max(0, int((seconds - holdTime) * 10 + rounding));
    if (seconds < 6) return 17 + int((seconds - 2) * 100 + rounding);
    return 417 + int((seconds - 6) * 1000 + rounding);
}

}  // namespace

void CountAdjust::Created() {
    CountOnWhileHeld(*addButton, 1);
    CountOnWhileHeld(*subButton, -1);
}

void CountAdjust::CountOnWhileHeld(ButtonPlus& button, int step) {
    button.isLongPress = true;
    button.holdTime = holdTime;
    button.gapTime = 0;
    button.onLongPress.Add([this] {
        // Dated back to the touch, so the count starts from StepsAfter(0.3), which is 0.
        heldSince = Clock::UnscaledTime() - holdTime;
        heldSteps = 0;
    });
    button.onLongPressCombo.Add([this, step] {
        const int steps = StepsAfter(Clock::UnscaledTime() - heldSince);
        const int more = steps - std::exchange(heldSteps, steps);
        // The range is widened to hold the count itself: at 12 with a limit of 10, plus stays at
        // 12 and minus goes to 11 instead of leaping to 10.
        const int next = std::clamp(count + step * more, std::min(minCount, count), std::max(maxCount, count));
        if (next != count) Change(next);
    });
}

void CountAdjust::SetCount(int newCount, int newMaxCount, int newMinCount) {
    maxCount = newMaxCount;
    minCount = newMinCount;
    Change(newCount);
}

void CountAdjust::SetMaxCount(int newMaxCount) {
    maxCount = newMaxCount;
    ShowLimits();
}

void CountAdjust::ShowLimits() {
    for (const auto& button : {addButton, maxButton})
        if (button) button->SetInteractable(count < maxCount);
    for (const auto& button : {subButton, minButton})
        if (button) button->SetInteractable(minCount < count);
}

void CountAdjust::UpdateCount() {
    countText->SetText(std::to_string(count));
    ShowLimits();
    if (updateHandler) updateHandler();
}

}  // namespace client
