#pragma once

#include <memory>
#include <set>

#include "engine/task/cancellation.h"
#include "engine/task/task.h"
#include "story/guide/screens/plot_guide_table.h"

namespace client {

/// What the player has heard and done on a screen.
struct PlotGuideMarks {
    std::set<const PlotGuideStep*> done;   ///< is left out
    std::set<const PlotGuideStep*> known;  ///< was done at least once: nobody is forced twice
    std::vector<UIType> closing;           ///< together with the screen, by a step that was done

    /// Whether he has pressed all that there is to press.
    bool IsThrough(const PlotGuideDef& guide) const;
    /// It is to be done again. Words are heard once.
    void BeginAnew(const PlotGuideDef& guide);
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

 private:
    Task<> HubReady();
    Task<> Take();
    Task<> PlayAvg();
    Task<> KeepGlow();
    Task<> WaitClick();
    Task<> ForceClick();
    Task<> ShowWebView();
    Task<> WaitUntilUiClosed();
    Task<> WaitUntilOnPage();
    Task<> ShowGlow();

    void LightUp(const std::vector<PlotGuideTargetId>& targets) const;
    void PutOut() const { LightUp({}); }
    bool IsLeftOut(const PlotGuideStep& which) const;
    const PlotGuideStep* NextInSight() const;
    bool IsPassed(bool isThere);
    bool IsDone() const { return marks.done.contains(step); }
    void SetDone(const PlotGuideStep* which);

    const PlotGuideDef& guide;
    PlotGuideMarks& marks;
    const PlotGuideStep* step = nullptr;  // that it is at
    double waitsSince = 0;                // for what is to be pressed there
    CancelSource life;
};

}  // namespace client
