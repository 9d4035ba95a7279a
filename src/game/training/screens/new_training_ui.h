#pragma once

#include "core/subscriptions.h"
#include "game/eggs/hatch_data.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/load_ready_gate.h"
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
class UnlockIconAnimation;

/// Trains a creature round by round: the player asks for a day, the server rolls it, and the stage, the diary and the
/// board show what it was. Some days offer a duel or a choice. After the last one the creature goes on to its meals.
class NewTrainingUI : public UIBase, public IUITransitionLoadReady, public IPlotGuideHub {
    DESCRIBE(NewTrainingUI, UIBase,
             FIELDS(nextRoundBtn, nextRoundBtnCDImage, nextRoundBtnText, rejectRoundBtnText, rejectRoundBtn,
                    acceptBettleBtn, eventSelectAnimator, eventSelectRankIcon, slotMachineAnimator, maxSuccessAnimator,
                    minSuccessAnimator, moduleRank, moduleBoardBG, moduleMedal, moduleAbility, moduleSkill,
                    moduleMobview, moduleScreen, moduleEventGroup, moduleEventSelect, slotMachineInfo,
                    SmallEventNextRoundCooldownMs, autoBtn, autoPanelBtn, autoCountDownObj, autoCountDownImage,
                    autoCountDownText, autoCountDownNumberText, autoNextRoundDelay, toggleSkipBtn,
                    toggleSkipBackgroundImage, toggleSkipOnSprite, toggleSkipOffSprite, OPTIONAL(toggleSkipUnlockIcon)),
             OPERATIONS(OpenWebUrl))

 public:
    Task<> WaitUITransitionReady(CancelToken token) override { return loading.WaitAsync(std::move(token)); }
    std::string GetUITransitionReadyDebugText() const override { return loading.GetDebugText(); }

    bool IsPlotGuideActive() const override { return Object().IsActive(); }
    int PlotGuidePageVersion() const override { return hubPageVersion; }
    Control* PlotGuideControl(PlotGuideTargetId target) const override;
    RectTransform* PlotGuideRect(PlotGuideTargetId target) const override;

 private:
    void OnShow(const Arg& boxIndex) override;
    void OpenWebUrl();

    Ref<ButtonPlus> nextRoundBtn, rejectRoundBtn, acceptBettleBtn;
    Ref<Image> nextRoundBtnCDImage;
    Ref<Label> nextRoundBtnText, rejectRoundBtnText;
    Ref<Animator> eventSelectAnimator, slotMachineAnimator, maxSuccessAnimator, minSuccessAnimator;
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
    Ref<UnlockIconAnimation> toggleSkipUnlockIcon;

    std::shared_ptr<HatchData> hatchData;
    UITransitionLoadReadyGate loading{"NewTrainingUI"};
    int hubPageVersion = 0;
    Subscriptions subscriptions{this};
};

}  // namespace client
