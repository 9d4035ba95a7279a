/*
 * Declares what a hatching hands over and the screen that presents it. OnShow keeps the
 * HatchResult, and the later steps read it from there, with its box number as the key for release
 * and training. The button handlers start their tasks and don't wait for them. As a hub for the
 * guide, the screen reports when it shows, is displayed, hides and closes.
 */
#pragma once

#include <memory>

#include "engine/task/generation.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"

namespace client {

class ButtonPlus;
class EggHatchingAnimation;
class Pet;
class SpineMD;
class TrainingUIModuleAbility;
class TrainingUIModuleBoardBG;
class TrainingUIModuleMedal;
class TrainingUIModuleMobview;
class TrainingUIModuleSkill;

/// What came out of an egg.
struct HatchResult {
    // Must not be null: OnShow stops with an error before anything is filled in.
    std::shared_ptr<Pet> pet;
    int box = 0;
    bool isNew = false;  ///< to the player's book
};

/// An egg hatches, and its creature introduces itself. The player trains it at once, lets it go, or returns to the
/// hatchery. Its argument is a HatchResult.
class EggTransformMobUI : public UIBase, public IPlotGuideHub {
    DESCRIBE(EggTransformMobUI, UIBase,
             FIELDS(hatching, mainGroup, TITLE(titleTxt), adoptBtnTxt, continueBtn, personSpine, moduleBoardBG,
                    moduleMedal, moduleAbility, moduleSkill, moduleMobview),
             OPERATIONS(Back, OnAdopt, OnOk))

 public:
    bool IsPlotGuideActive() const override { return Object().IsActive(); }
    Control* PlotGuideControl(PlotGuideTargetId target) const override;

 private:
    void OnShow(const Arg& obj) override;
    void OnDisplay() override { Tell(&IPlotGuide::OnHubDisplay, type); }
    void OnHide() override { Tell(&IPlotGuide::OnHubHide, type); }
    void OnClose() override { Tell(&IPlotGuide::OnHubClose, type); }
    bool TryConsumeUIManagerBack() override { return TryConsumeBackWithUITransition(); }
    // Hatch tells OnHubShow itself after the animation, when the buttons are there to point at.
    bool TellsGuideAtOnce() const override { return false; }

    Task<> Hatch();
    void Fill();

    void Back() { TryConsumeBackWithUITransition(); }
    void OnAdopt() { LetGo().Forget(); }
    Task<> LetGo();
    void OnOk() { GoOnToTraining().Forget(); }
    Task<> GoOnToTraining();

    Ref<EggHatchingAnimation> hatching;
    Ref<SceneObject> mainGroup;
    Ref<Label> titleTxt, adoptBtnTxt;
    Ref<ButtonPlus> continueBtn;
    Ref<SpineMD> personSpine;
    Ref<TrainingUIModuleBoardBG> moduleBoardBG;
    Ref<TrainingUIModuleMedal> moduleMedal;
    Ref<TrainingUIModuleAbility> moduleAbility;
    Ref<TrainingUIModuleSkill> moduleSkill;
    Ref<TrainingUIModuleMobview> moduleMobview;

    HatchResult result;
    // Marks the run of Hatch that counts, as a second showing can begin while the first still
    // waits.
    Generation shows{this};
};

}  // namespace client
