/*
 * Shows a level, the experience within it and a bar, and lets two arrows ask for the neighbouring
 * levels. An arrow only reports through `browsed`; the level on show changes when the owner
 * answers with one of the public showing methods. Each of these goes through ShowLevel, SetFill
 * and Pulse, so it replaces what an earlier one left behind, be it a running fill or a pulsing
 * preview.
 */
#include "game/pets/widgets/intimacy_bar.h"

#include <cmath>

#include "core/string_tool.h"
#include "data/tables/rows/pet_intimacy.h"
#include "data/tables/table.h"
#include "engine/base/clock.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(IntimacyBar)

void IntimacyBar::Created() {
    LeafWhileHeld(*leftButton, -1);
    LeafWhileHeld(*rightButton, 1);
}

/// Slowly at first, then faster.
void IntimacyBar::LeafWhileHeld(ButtonPlus& button, int step) {
    constexpr float holdTime = 0.3f, slowGap = 1 / 3.0f, fastGap = 0.1f, fastAfter = 2;
    const auto leaf = [this, step] {
        // `level` is read afresh at each call, so a held arrow gets further only if the owner has
        // shown the new level meanwhile. The lookup stops it at either end of the table.
        if (browsed && Find<pet_intimacy>(level + step)) browsed(level + step);
    };
    const auto hold = [this, &button] {
        // Set back by the hold time, so that the count starts at the press: the fast pace begins 2
        // s after the press, 1.7 s after this call.
        heldSince = Clock::UnscaledTime() - holdTime;
        button.gapTime = slowGap;
    };
    const auto leafOn = [this, &button, leaf] {
        // Chosen anew at each repeat: about 3 levels a second at first, 10 later.
        button.gapTime = Clock::UnscaledTime() - heldSince < fastAfter ? slowGap : fastGap;
        leaf();
    };
    Extensions::On(button, leaf, ButtonClickSoundType::Common,
                   {.longPress = hold, .combo = leafOn, .holdTime = holdTime, .gapTime = slowGap});
}

void IntimacyBar::Show(const Intimacy& now) {
    Pulse(false);
    ShowLevel(now.level);
    nowText->SetText(ToText(now.exp));
    nextText->SetText(ToText(now.Needed()));
    SetFill(now.Progress());
}

void IntimacyBar::ShowMeal(const Intimacy& now, const Intimacy& then) {
    ShowLevel(then.level);
    nowText->SetText(ToText(then.exp));
    nextText->SetText(ToText(then.Needed()));
    // A meal that lifts the level begins the new one from empty; otherwise the present progress
    // stays under the preview, which spans from 0 to the progress after the meal.
    SetFill(now.level == then.level ? now.Progress() : 0);
    previewHandle->Rect().SetAnchors({0, 0}, {then.Progress(), 1});
    Pulse(true);
}

void IntimacyBar::ShowOtherLevel(int otherLevel) {
    Pulse(false);
    ShowLevel(otherLevel);
    nowText->SetText("--");
    nextText->SetText("--");
    SetFill(0);
}

void IntimacyBar::ShowLevel(int newLevel) {
    level = newLevel;
    levelText->SetText(ToText(level));
    leftButton->Object().SetActive(Find<pet_intimacy>(level - 1));
    rightButton->Object().SetActive(Find<pet_intimacy>(level + 1));
}

void IntimacyBar::SetFill(float progress) {
    // A fill that still runs would overwrite the size set here.
    filling.Kill();
    bar->SetSize(progress);
}

void IntimacyBar::FillUp(const Intimacy& before, const Intimacy& now) {
    constexpr float seconds = 0.3f;
    // Must come first, because it stops an earlier fill and sets the level and the amount needed.
    // The tween then takes bar and number back to `before`: from 20 to 50, a part of 0.5 shows 35.
    Show(now);
    filling = Tween::Make(this, seconds, [this, before, now](float part) {
        bar->SetSize(std::lerp(before.Progress(), now.Progress(), part));
        nowText->SetText(ToText(std::lround(std::lerp(float(before.exp), float(now.exp), part))));
    });
    filling.SetEase(Ease::OutCubic).SetUnscaled();
}

void IntimacyBar::Pulse(bool isOn) {
    constexpr float strongest = 0.5f, seconds = 0.5f;
    previewHandle->Object().SetActive(isOn);
    // A pulse that already runs keeps its rhythm when another meal is previewed.
    if (isOn == pulse.IsRunning()) return;
    pulse.Kill();
    previewHandle->SetAlpha(0);
    if (isOn)
        pulse = TweenAlpha(*previewHandle, strongest, seconds)
                    .SetEase(Ease::OutCubic)
                    .SetLoops(-1, LoopKind::Yoyo)
                    .SetUnscaled();
}

}  // namespace client
