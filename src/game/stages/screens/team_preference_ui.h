#pragma once

#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Toggle;
}

namespace client {

class ButtonPlus;

/// Puts a team together from a few wishes; in each row the first toggle means any. Its argument is the Team, which the
/// editor below shows then.
class TeamPreferenceUI : public UIBase, public IPlotGuideHub {
    DESCRIBE(TeamPreferenceUI, UIBase,
             FIELDS(COUNT(teamTypeToggles, 3), COUNT(elementToggles, 4), COUNT(strategyToggles, 4),
                    COUNT(damageTypeToggles, 4), confirmButton),
             OPERATIONS(CheckFormation))

 public:
    bool IsPlotGuideActive() const override { return false; }  // only the team's editor leads here
    Control* PlotGuideControl(PlotGuideTargetId target) const override;

 private:
    using Toggles = std::vector<Ref<Toggle>>;

    void InitOnceComponents() override;
    void OnShow(const Arg& edited) override { team = edited; }
    void OnClose() override { team = {}; }
    void CheckFormation();
    void Formation();

    Toggles teamTypeToggles, elementToggles, strategyToggles, damageTypeToggles;
    Ref<ButtonPlus> confirmButton;
    Arg team;
};

}  // namespace client
