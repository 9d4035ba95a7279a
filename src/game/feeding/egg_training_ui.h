#pragma once

#include "core/subscriptions.h"
#include "engine/ui/pointer.h"
#include "game/feeding/training_settlement.h"
#include "game/feeding/traning_item_data.h"
#include "net/packet_fields.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"

namespace client {

class ButtonPlus;
class EggMedalPopupUI;
class EggTrainingResultPanel;
class FeedMenu;
class FeedingView;
class TrainingEventStagePanel;
struct FeedEffect;

/// The last days of a training: the player feeds a creature and answers its wishes, until he wants to see what became
/// of it. Its argument is the number of the box.
class EggTrainingUI : public UIBase, public IPlotGuideHub, public ClickHandler {
    DESCRIBE(EggTrainingUI, UIBase,
             FIELDS(view, menu, moduleScreen, trainingBtn, trainingBtnLabel, skipTrainingBtn, skipTrainingBtnLabel,
                    eggMedalPopupUI, trainingResultPanel),
             OPERATIONS(ShowMedalPopup))

 public:
    /// The newest record of its box; null while the screen is closed.
    std::shared_ptr<const HatchData> Box() const { return hatchData; }

    bool IsPlotGuideActive() const override { return Object().IsActive() && settlement.IsCelebrated(); }
    bool ShowsPlotGuidePage(PlotGuidePage page) const override;
    Control* PlotGuideControl(PlotGuideTargetId target) const override;

    /// A tap beside everything: the player gives nothing after all.
    void OnPointerClick(PointerEvent& event) override;

 private:
    friend class TrainingSettlement;

    void InitOnceEvents() override;
    void OnShow(const Arg& boxIndex) override;
    void OnDisplay() override;
    void OnHide() override { Tell(&IPlotGuide::OnHubHide, type); }
    void OnClose() override;
    bool UseDefaultBackTransition() const override { return true; }
    bool TellsGuideAtOnce() const override { return false; }
    void Refresh();
    void ShowMedalPopup();

    // ---- what the player wants
    void EnterTraningShow();
    void OnClickSkipTraining();
    void Feed();
    void AnswerWish();
    Task<> GiveUpWish();
    Task<> AskToSettle();
    void Give(const Meal& meal);

    // ---- what the server says
    void OnBoxes();
    void OnBox(int boxIndex);
    void OnFed(int boxIndex, const FeedEffect& effect);

    Ref<FeedingView> view;
    Ref<FeedMenu> menu;
    Ref<TrainingEventStagePanel> moduleScreen;  // what led here; also beside the result
    Ref<ButtonPlus> trainingBtn, skipTrainingBtn;
    Ref<Label> trainingBtnLabel, skipTrainingBtnLabel;
    Ref<EggMedalPopupUI> eggMedalPopupUI;
    Ref<EggTrainingResultPanel> trainingResultPanel;

    std::shared_ptr<const HatchData> hatchData;
    CoveredRequest request{this};
    TrainingSettlement settlement{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
