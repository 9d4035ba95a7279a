#pragma once

#include <memory>
#include <set>

#include "engine/task/cancellation.h"
#include "engine/task/task.h"
#include "story/guide/screens/plot_guide_table.h"

namespace client {

/// What the player has seen and done on a screen since it was opened.
struct PlotGuideMarks {
    std::set<std::string> talks;
    std::set<const PlotGuideStep*> steps;
    std::vector<UIType> closing;  ///< together with the screen, by a step that was done
};

/// Takes the player through the steps of a guide, once. What he has done already is left out.
class PlotGuideRun : public std::enable_shared_from_this<PlotGuideRun> {
 public:
    /// The marks stay as long as the process.
    PlotGuideRun(const PlotGuideDef& guide, PlotGuideMarks& marks) : guide(guide), marks(marks) {}

    /// Goes through the steps of that trigger. Those of a screen's show wait until it is ready.
    Task<> Play(PlotGuideTrigger trigger);
    /// Takes away what it shows.
    void Stop();
    /// It waits for another screen, which may hide its own.
    bool IsWaitingForScreen() const { return isWaitingForScreen; }

 private:
    Task<> HubReady();
    Task<> Take();
    Task<> PlayAvg(std::string id);
    Task<> KeepGlow();
    Task<> WaitClick();
    Task<> ForceClick();
    Task<> ShowWebView();
    Task<> WaitUntilUiClosed();
    Task<> WaitUntilOnPage();
    Task<> ShowGlow();

    void LightUp(const std::vector<PlotGuideTargetId>& targets) const;
    void PutOut() const { LightUp({}); }
    bool IsDone() const { return marks.steps.contains(step); }
    void SetDone() { marks.steps.insert(step); }

    const PlotGuideDef& guide;
    PlotGuideMarks& marks;
    const PlotGuideStep* step = nullptr;  // that it is at
    bool isWaitingForScreen = false;
    CancelSource life;
};

}  // namespace client
