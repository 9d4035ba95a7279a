#pragma once

#include "core/subscriptions.h"
#include "game/farm/idle_income.h"
#include "game/training/beast_master_data.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"

namespace engine {
class ScrollBar;
}

namespace client {

class ButtonPlus;
class IdleInComeSelectItemPage;
class IdleInComeSelectMobPage;
class IncomePlace;

/// The farm's helpers earn something for the player, also while he is away. He chooses who they are, and takes what
/// they have earned.
class FarmIdleInComeUI : public UIBase, public IPlotGuideHub, public ILevelUpHost {
    DESCRIBE(FarmIdleInComeUI, UIBase,
             FIELDS(COUNT(inComeMobList, 4), coinUnit, masterExpUnit, inComeTimeBar, inComeTimeValue, btnSave, btnGet,
                    idleInComeSelectItemPage, idleInComeSelectMobPage),
             OPERATIONS(BtnSave, BtnGet, BtnPlayAd, OpenWebUrl))

 public:
    bool IsPlotGuideActive() const override { return Object().IsActive(); }
    Control* PlotGuideControl(PlotGuideTargetId target) const override;
    void ShowLevelUpLater(int points) override { levelUpPoints = points; }

 private:
    using Lineup = IdleInCome::Lineup;

    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    void OnDisplay() override { RefreshLater(); }
    void OnClose() override { ShowLevelUp(); }
    void Update() override;
    bool UseDefaultBackTransition() const override { return true; }
    bool TryConsumeUIManagerBack() override;
    void OpenWebUrl();

    // Who is to work there.
    void Refresh();
    void RefreshLater() { isStale = true; }
    void ClickPet(const std::string& guid);
    void ClickDropDownPet(size_t place);
    void OnChosen();
    void ShowSavedRates();
    void ShowRates(const std::string& coins, const std::string& experience);

    // What the player asks for.
    void BtnSave() { Save().Forget(); }
    Task<> Save();
    Task<> AskToSave();
    void BtnGet();
    void BtnUnLock();
    void BtnPlayAd();

    // What the server tells.
    void OnIncome();
    void OnLineup();
    void OnTime();
    void OnPreview(const Lineup& previewed, const std::string& coins, const std::string& experience);
    void ShowLevelUp();

    std::vector<Ref<IncomePlace>> inComeMobList;
    Ref<Label> coinUnit, masterExpUnit, inComeTimeValue;
    Ref<ScrollBar> inComeTimeBar;
    Ref<ButtonPlus> btnSave, btnGet;
    Ref<IdleInComeSelectItemPage> idleInComeSelectItemPage;
    Ref<IdleInComeSelectMobPage> idleInComeSelectMobPage;

    // For each open place a guid; empty for nobody.
    Lineup lineup, saved, sent;  // as the player wants it, as the server has it, and as it was told last
    bool isStale = false;        // packets come in crowds; the screen follows once a frame
    int levelUpPoints = 0;       // of a new level that waits until he has seen his rewards
    CoveredRequest saving{this}, claiming{this}, unlocking{this}, filming{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
