#pragma once

#include "core/subscriptions.h"
#include "game/eggs/screens/hatchery_box.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Animator;
}

namespace client {

class ButtonPlus;
class HatcheryPanel;
class HatcherySlot;
class TokenInfo;

/// The hatchery: eight boxes in a row, one of them in full, and what can be done with it. From here eggs are cared for,
/// and what comes out of them goes on to its training and its meals.
class EggFactoryDetailUI : public UIBase, public IPlotGuideHub {
    DESCRIBE(EggFactoryDetailUI, UIBase,
             FIELDS(mobiInfo, hatchCoinInfo, COUNT(slots, 8), panel, arrows, leftButton, rightButton, greenButton,
                    redButton, discardButton, explorationLock, pairingLock, trainingPhase, trainingProgress))

 public:
    /// Goes on with the training of that creature.
    void RequestServerDrivenOpenForTraining(int box);
    /// Begins it without books, under a curtain that is down already.
    Task<> StartTrainingWithoutProphecyWhileCovered(int box);

    bool IsPlotGuideActive() const override { return Object().IsActive(); }
    Control* PlotGuideControl(PlotGuideTargetId target) const override;

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    void OnDisplay() override;
    bool UseDefaultBackTransition() const override { return true; }

    void Refresh();
    void RefreshPrices();
    void ShowChosen();
    Task<> OpenLock();
    void Select(int box);
    void Step(int direction, const char* animation);

    void ShowButtons(const HatcheryBox& box);
    void OfferTraining(const HatcheryBox& box);
    static void Offer(const Ref<ButtonPlus>& button, const std::string& textId, std::function<void()> action);
    Task<> Release(int box, bool isEgg);

    // What the server has to answer before the next screen opens. It is about the chosen box: whoever looks at another
    // one wants it no more.
    void CareFor();
    void Feed();
    Task<bool> Train(int box, const Question& ask, CoveredRequest::Cover cover = CoveredRequest::Cover::Curtain);

    Ref<TokenInfo> mobiInfo, hatchCoinInfo;
    std::vector<Ref<HatcherySlot>> slots;
    Ref<HatcheryPanel> panel;
    Ref<Animator> arrows;
    Ref<ButtonPlus> leftButton, rightButton, greenButton, redButton, discardButton;
    Ref<SceneObject> explorationLock, pairingLock;  // on the green and the red button
    Ref<SceneObject> trainingPhase;
    Ref<Label> trainingProgress;

    int chosen = 0;                                           // of the boxes, from 1; kept while the screen lives
    int lockedBox = 0;                                        // the chosen one, while it shows as locked
    int openingBox = 0;                                       // the chosen one, while its lock falls off
    PlotGuideTargetId guideTarget = PlotGuideTargetId::None;  // what the green button is for the guide
    CoveredRequest care{this}, feeding{this}, training{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
