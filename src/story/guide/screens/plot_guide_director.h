#pragma once

#include <map>

#include "core/service.h"
#include "story/guide/screens/plot_guide_run.h"
#include "ui/framework/plot_guide.h"

namespace client {

/// Decides where the player is led: by the first guide that fits the screen before him and his step of the main story.
class PlotGuideDirector final : public ServiceBase, public IPlotGuide {
 public:
    void OnHubShow(UIType hub) override;
    void OnHubDisplay(UIType hub) override { Attach(hub); }
    void OnHubHide(UIType hub) override { Detach(hub); }
    void OnHubClose(UIType hub) override { Detach(hub); }
    Task<> NotifyTrigger(UIType hub, PlotGuideTrigger trigger) override;
    void OnStorylineChanged() override;
    bool ConsumePendingCloseNormalUis() override;

 private:
    static const PlotGuideDef* FindActiveGuide(UIType hub);
    PlotGuideMarks& MarksOf(UIType hub);
    void Attach(UIType hub);
    void Detach(UIType hub);
    void PointOnAgain(UIType hub);
    void Refresh();
    void Begin(PlotGuideTrigger trigger);
    void Stop();

    UIType currentHub = UIType::None;
    const PlotGuideDef* current = nullptr;  ///< what applies there
    std::shared_ptr<PlotGuideRun> run;
    PlotGuideTrigger played = PlotGuideTrigger::OnAttach;
    Task<> playing;                                                  // done when all has been shown
    std::map<std::pair<std::string, UIType>, PlotGuideMarks> marks;  // by player and screen
};

}  // namespace client
