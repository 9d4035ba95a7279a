#pragma once

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "game/eggs/hatch_data.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Animator;
class Image;
struct Sprite;
}  // namespace engine

namespace client {

class ButtonPlus;
class SlotMachineInfo;
class TrainingEventLogPanel;
class TrainingEventSelectionPanel;
class TrainingEventStagePanel;
class TrainingRankIcon;
class TrainingUIModuleAbility;
class TrainingUIModuleBoardBG;
class TrainingUIModuleMedal;
class TrainingUIModuleMobview;
class TrainingUIModuleRank;
class TrainingUIModuleSkill;

/// Trains a creature round by round: the player asks for a day, the server rolls it, and the stage, the diary and the
/// board show what it was. Some days offer a duel or a choice. After the last one the creature goes on to its meals.
class NewTrainingUI : public UIBase, public IPlotGuideHub {
    DESCRIBE(NewTrainingUI, UIBase,
             FIELDS(nextRoundBtn, nextRoundBtnCDImage, nextRoundBtnText, rejectRoundBtnText, rejectRoundBtn,
                    acceptBettleBtn, eventSelectRankIcon, slotMachineAnimator, maxSuccessAnimator, minSuccessAnimator,
                    moduleRank, moduleBoardBG, moduleMedal, moduleAbility, moduleSkill, moduleMobview, moduleScreen,
                    moduleEventGroup, moduleEventSelect, slotMachineInfo, SmallEventNextRoundCooldownMs, autoBtn,
                    autoPanelBtn, autoCountDownObj, autoCountDownImage, autoCountDownText, autoCountDownNumberText,
                    autoNextRoundDelay, toggleSkipBtn, toggleSkipBackgroundImage, toggleSkipOnSprite,
                    toggleSkipOffSprite, toggleSkipUnlockIcon, gainText),
             OPERATIONS(OpenWebUrl))

 public:
    bool IsPlotGuideActive() const override { return Object().IsActive(); }
    Control* PlotGuideControl(PlotGuideTargetId target) const override;
    RectTransform* PlotGuideRect(PlotGuideTargetId target) const override;

 private:
    /// What the player has to decide before anything goes on.
    enum class Decision { None, Challenge, Choice, ForgottenSkill };

    void InitOnceEvents() override;
    void OnShow(const Arg& boxIndex) override;
    void OnDisplay() override;
    void OnHide() override;
    void OnClose() override;
    bool UseDefaultBackTransition() const override { return true; }
    void Update() override;
    void OpenWebUrl();

    // ---- the rounds
    Task<> Begin(int boxIndex);
    void OnBoxes();
    void OnRounds(int boxIndex);
    /// Ends all that goes on, since nobody will see it.
    void Leave();
    /// False when the box is another one. Its record may have been replaced.
    bool Fetch(int boxIndex);
    void RefreshUI();
    void RefreshTrainingRankUI(int boxIndex);
    /// Ends with true once the server has answered.
    Task<bool> Ask(int command, std::vector<int> values = {});
    void OnClickNextRound();
    Task<> AskForRound();
    void OnOption(int boxIndex);
    void PresentOption();
    Task<> AnswerChallenge(bool accepts);
    Task<> SubmitChoice(std::vector<int> choice);
    void OnRoundResult();
    Task<> ShowRound();
    Task<> ShowGain(AttrChange gain);
    Task<> PlayDuel(BattleCheckResult duel, int winRate);
    void EndDuel();
    Task<> ShowSuccess(Ref<Animator> overlay);
    void HideSuccess();
    Task<> GoToFeeding();

    // ---- what can be done now
    bool IsFinalRound() const;
    /// Something goes on that the player has to see or to decide first.
    bool IsBusy() const;
    /// How much of the time is left that every small event can be seen; from 1 to 0.
    float Cooldown() const;
    bool CanGoOn() const;
    Decision WhatToDecide() const;
    void RefreshActionButtonsState();

    // ---- what goes on by itself
    void SetAutoNextRound(bool on);
    void StopAutoNextRound();
    /// A request has brought nothing, and the next one would not either.
    void StopGoingOn();
    void GoOnByItself();
    void ShowCountdown(float elapsed);
    static bool HasUnlockedToggleSkipFastMode();
    void OnClickToggleSkipFastMode();
    void SetToggleSkipFastMode(bool on);
    void SkipAhead();

    Ref<ButtonPlus> nextRoundBtn, rejectRoundBtn, acceptBettleBtn;
    Ref<Image> nextRoundBtnCDImage;
    Ref<Label> nextRoundBtnText, rejectRoundBtnText;
    Ref<Animator> slotMachineAnimator, maxSuccessAnimator, minSuccessAnimator;
    Ref<TrainingRankIcon> eventSelectRankIcon;
    Ref<TrainingUIModuleRank> moduleRank;
    Ref<TrainingUIModuleBoardBG> moduleBoardBG;
    Ref<TrainingUIModuleMedal> moduleMedal;
    Ref<TrainingUIModuleAbility> moduleAbility;
    Ref<TrainingUIModuleSkill> moduleSkill;
    Ref<TrainingUIModuleMobview> moduleMobview;
    Ref<TrainingEventStagePanel> moduleScreen;
    Ref<TrainingEventLogPanel> moduleEventGroup;
    Ref<TrainingEventSelectionPanel> moduleEventSelect;
    Ref<SlotMachineInfo> slotMachineInfo;
    int SmallEventNextRoundCooldownMs = 0;

    Ref<ButtonPlus> autoBtn, autoPanelBtn, toggleSkipBtn;
    Ref<SceneObject> autoCountDownObj;
    Ref<Image> autoCountDownImage, toggleSkipBackgroundImage;
    Ref<Label> autoCountDownText, autoCountDownNumberText;
    float autoNextRoundDelay = 5;
    std::shared_ptr<const Sprite> toggleSkipOnSprite, toggleSkipOffSprite;
    Ref<SceneObject> toggleSkipUnlockIcon;  // the lock on the button
    Ref<Label> gainText;                    // flies from the creature to the board

    std::shared_ptr<HatchData> hatchData;
    int shownRound = 0;
    bool isTrainingScreenReady = false, isSlotMachinePlaying = false;
    bool isOutcomeAwaited = false;  // what the last round brought is still a secret
    bool autoNextRound = false, isToggleSkipFastModeEnabled = false;
    Task<> explanation;                 // of the first challenges, by the guide
    Decision counted = Decision::None;  // what the countdown will decide
    float countdown = 0;                // seconds of it that are over
    double nextToggleSkipStepTime = 0;
    std::string nextRoundLabel;

    CoveredRequest request{this};
    Generation displays{this}, rounds{this}, duels{this}, successes{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
