/*
 * Works out from the state of the panels, frame by frame, what the player may do, and lets the two
 * automatic modes act under the same rules. IsBusy is the base: CanGoOn and WhatToDecide build on
 * it, and buttons, countdown and quick training ask those two. Both modes move on through
 * OnClickNextRound, as a tap does, so its checks hold for them too. StopGoingOn ends both when a
 * request has come to nothing.
 */
#include <algorithm>
#include <cmath>

#include "core/popup_text.h"
#include "data/tables/rows/args.h"
#include "data/tables/table.h"
#include "engine/asset/sprite.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/training/screens/new_training_ui.h"
#include "game/training/screens/training_event_log_panel.h"
#include "game/training/screens/training_event_selection_panel.h"
#include "game/training/screens/training_event_stage_panel.h"
#include "story/quests/story_gate.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"

// What the player can do at each moment, and what goes on without him. Both are looked at once a frame, so that it
// doesn't matter who has ended what.
namespace client {

void NewTrainingUI::Update() {
    if (!hatchData) return;
    // The modes act first and the buttons are set last, so that they show the state which this
    // frame's steps have left.
    if (isToggleSkipFastModeEnabled) SkipAhead();
    if (autoNextRound) GoOnByItself();
    RefreshActionButtonsState();
}

// ---- what can be done now

bool NewTrainingUI::IsFinalRound() const {
    // A maximum of 0 means that no round is the last. With a maximum of 30, round 30 is.
    return hatchData->MaxTrainingRound >= 1 && hatchData->TrainingRound >= hatchData->MaxTrainingRound;
}

bool NewTrainingUI::IsBusy() const {
    // A pending challenge is left out on purpose: CanGoOn adds it, while WhatToDecide needs a
    // challenge on a screen that is otherwise free. Small events are left to Cooldown.
    return !isTrainingScreenReady || UI().IsSceneTransitionRunning() || isSlotMachinePlaying || request.IsPending() ||
           moduleEventGroup->IsReplacing() || moduleEventGroup->IsHistoryExpanded() ||
           moduleScreen->IsBigEventPlaying() || moduleScreen->IsBattleStarting() ||
           moduleEventSelect->CurrentStep() != TrainingEventSelectionPanel::Step::Closed;
}

float NewTrainingUI::Cooldown() const {
    if (!moduleScreen->IsSmallEventPlaying()) return 0;
    // With a cooldown of 1500 ms, 0.6 seconds into the event give 1 - 600 / 1500 = 0.6. Past 1.5
    // seconds the clamp yields exactly 0, which CanGoOn relies on.
    return std::max(0.0f, 1 - float(moduleScreen->SecondsOfEvent()) * 1000 / float(SmallEventNextRoundCooldownMs));
}

bool NewTrainingUI::CanGoOn() const {
    return hatchData && !IsBusy() && !moduleEventGroup->HasPendingBattleCheck() && Cooldown() == 0;
}

NewTrainingUI::Decision NewTrainingUI::WhatToDecide() const {
    using enum TrainingEventSelectionPanel::Step;
    // The panel is looked at before IsBusy, because an open panel itself counts as busy and would
    // hide its own decision.
    const auto step = moduleEventSelect->CurrentStep();
    if (step == Choosing) return Decision::Choice;
    if (step == Replacing) return Decision::ForgottenSkill;
    return moduleEventGroup->HasPendingBattleCheck() && !IsBusy() ? Decision::Challenge : Decision::None;
}

void NewTrainingUI::RefreshActionButtonsState() {
    const bool isChallenged = moduleEventGroup->HasPendingBattleCheck(),
               canAnswer = WhatToDecide() == Decision::Challenge;
    nextRoundBtn->Object().SetActive(!isChallenged);
    // Quick training presses the button itself, so the player can't, except in the last round,
    // which he may finish by hand.
    nextRoundBtn->SetInteractable(CanGoOn() && (!isToggleSkipFastModeEnabled || IsFinalRound()));
    nextRoundBtnCDImage->SetFillAmount(Cooldown());
    for (const auto& button : {rejectRoundBtn, acceptBettleBtn}) {
        button->Object().SetActive(isChallenged);
        button->SetInteractable(canAnswer);
    }
    const char* label = IsFinalRound()                ? "Incubate_finish01"
                        : isToggleSkipFastModeEnabled ? "boost_train_02"
                                                      : "Incubate_train_step";
    // nextRoundLabel keeps the key shown last, so the text is looked up and set on a change and
    // not in every frame.
    if (nextRoundLabel != label) nextRoundBtnText->SetText(Text(nextRoundLabel = label));
    toggleSkipBtn->SetInteractable(isTrainingScreenReady);
}

Control* NewTrainingUI::PlotGuideControl(PlotGuideTargetId target) const {
    const auto inSight = [](const Ref<ButtonPlus>& button) {
        return button->Object().IsActive() ? button.Get() : nullptr;
    };
    switch (target) {
        case PlotGuideTargetId::TrainRound:
            return inSight(nextRoundBtn);
        case PlotGuideTargetId::ToggleSkip:
            return inSight(toggleSkipBtn);
        case PlotGuideTargetId::BattleAccept:
            // The guide gets this button once it can be pressed; while the challenge is still
            // being staged there is no target.
            return acceptBettleBtn->IsInteractable() ? inSight(acceptBettleBtn) : nullptr;
        default:
            return nullptr;
    }
}

RectTransform* NewTrainingUI::PlotGuideRect(PlotGuideTargetId target) const {
    const auto* control = PlotGuideControl(target);
    return control ? &control->Rect() : nullptr;
}

// ---- automatic training: one round after the other, and every decision after a countdown

void NewTrainingUI::SetAutoNextRound(bool on) {
    autoNextRound = on;
    autoBtn->Object().Find("Background/Checkmark")->SetActive(on);
    autoPanelBtn->Object().SetActive(on);
    autoCountDownObj->SetActive(false);
    if (!on) return;
    // With the decision noted and the countdown full, GoOnByItself doesn't start over: at 5
    // seconds of delay, the next frame passes 5 and decides. A decision that comes later counts
    // from 0.
    counted = WhatToDecide();  // what has waited for the player already waits no more
    countdown = autoNextRoundDelay;
}

void NewTrainingUI::StopAutoNextRound() {
    SetAutoNextRound(false);
    ShowPopupText(Text("training_stop_auto"));
}

void NewTrainingUI::StopGoingOn() {
    if (autoNextRound) StopAutoNextRound();
    if (isToggleSkipFastModeEnabled) SetToggleSkipFastMode(false);
}

void NewTrainingUI::GoOnByItself() {
    // The countdown stands still while the guide explains a challenge, so nothing is decided over
    // the player's head.
    if (!explanation.IsDone()) return;
    const auto decision = WhatToDecide();
    // A new kind of decision starts its own countdown, such as the skill to forget right after a
    // choice.
    if (std::exchange(counted, decision) != decision) countdown = 0;
    autoCountDownObj->SetActive(decision != Decision::None);
    if (decision == Decision::None) {
        // Tried in each frame; OnClickNextRound refuses until the screen is free. Unlike a tap,
        // which needs just the cooldown to be over, this lets the small event play to its end.
        if (!moduleScreen->IsSmallEventPlaying()) OnClickNextRound();
        return;
    }
    countdown += Clock::UnscaledDelta();
    ShowCountdown(countdown);
    if (countdown < autoNextRoundDelay) return;
    constexpr int leastChance = 50;
    // A win rate of 50 accepts the challenge, 49 declines it. The offer is there, since
    // WhatToDecide has just found it pending.
    if (decision == Decision::Challenge)
        AnswerChallenge(moduleEventGroup->PendingBattleCheck()->WinRate >= leastChance).Forget();
    else
        moduleEventSelect->DecideByItself();
}

void NewTrainingUI::ShowCountdown(float elapsed) {
    // Rounded up, so that 3.8 seconds left read as 4 and 0 appears when the time is over. The
    // clamp keeps a late frame from showing less than 0.
    const auto left = std::to_string(int(std::ceil(std::max(0.0f, autoNextRoundDelay - elapsed))));
    // A delay of 0 would divide by zero, so the image is simply full then.
    autoCountDownImage->SetFillAmount(autoNextRoundDelay > 0 ? elapsed / autoNextRoundDelay : 1);
    autoCountDownNumberText->SetText(left);
    autoCountDownText->SetText(left);
}

// ---- quick training: nothing is acted out, and one round follows the other up to the last

bool NewTrainingUI::HasUnlockedToggleSkipFastMode() {
    const auto* plot = Find<args>("newbie_training_boost");
    if (!plot) Log::Error("[NewTrainingUI] ToggleSkip 開啟條件判斷失敗：args 表缺少 newbie_training_boost");
    // A missing row keeps the mode locked. A value below 1 opens it to everyone, and any other
    // value is the story step that must be passed.
    return plot && (plot->args_value < 1 || IsStoryBeyond(StoryStep(plot->args_value)));
}

void NewTrainingUI::OnClickToggleSkipFastMode() {
    // Checked anew at each tap, so story progress counts even if the lock icon was set before it.
    if (HasUnlockedToggleSkipFastMode())
        SetToggleSkipFastMode(!isToggleSkipFastModeEnabled);
    else
        ShowPopupText(Text("boost_train_03"));
}

void NewTrainingUI::SetToggleSkipFastMode(bool on) {
    isToggleSkipFastModeEnabled = on;
    // Lets the first step come in the next frame that allows one, without the pause between
    // rounds.
    nextToggleSkipStepTime = 0;
    moduleEventGroup->SetFastForwardEnabled(on);
    moduleScreen->SetFastForwardEnabled(on);
    toggleSkipBackgroundImage->SetSprite(on ? toggleSkipOnSprite : toggleSkipOffSprite);
}

void NewTrainingUI::SkipAhead() {
    constexpr double secondsBetweenRounds = 0.3;
    const double now = Clock::UnscaledTime();
    // The pause is a lower bound: after a step at 12.0 the next can come at 12.3, or later if a
    // duel, a decision or a request is still open.
    if (now < nextToggleSkipStepTime || !CanGoOn()) return;
    if (IsFinalRound()) {
        // Switched off before moving on, so the last round isn't handled again in the next frame.
        // Unless the meals are to be skipped, the finish is left to the player.
        SetToggleSkipFastMode(false);
        if (hatchData->ShouldSkipFeedUi()) OnClickNextRound();
        return;
    }
    nextToggleSkipStepTime = now + secondsBetweenRounds;
    // The button is locked in this mode and gets no real taps, so its effect is played by hand.
    nextRoundBtn->PlayClickEffect();
    OnClickNextRound();
}

}  // namespace client
