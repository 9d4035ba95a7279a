/*
 * Keeps one guide playing for the hub screen before the player and replaces it when the screen,
 * the storyline or a trigger asks for another. Attach and Detach follow the screen, Refresh looks
 * up the row that applies, and Begin swaps the running PlotGuideRun for a new one. What was done
 * is kept in marks by player and hub, outside the runs, so a guide that is begun again goes on
 * where it was left.
 */
#include "story/guide/screens/plot_guide_director.h"

#include <algorithm>

#include "data/state/data_center.h"
#include "data/state/neighbours.h"
#include "engine/task/combine.h"
#include "game/stages/episode.h"
#include "story/quests/storyline_group.h"
#include "ui/framework/ui_manager.h"

namespace client {
namespace {

/// All other screens leave the player to himself.
bool IsActiveHub(UIType screen) {
    const bool isHub = std::ranges::count(PlotGuideTable(), screen, &PlotGuideDef::hub) > 0;
    return isHub && IPlotGuideHub::IsActive(screen);
}

bool IsCleared(const std::string& episodeId) {
    const auto* episode = Player().episodes.Find(episodeId);
    return episode && (*episode)->clear;
}

}  // namespace

PlotGuideMarks& PlotGuideDirector::MarksOf(UIType hub) {
    // Makes empty marks at first use. The entries of a map stay in place when others are added, so
    // a run may hold the reference.
    return marks[{Player().Guid(), hub}];
}

// ---- what applies

const PlotGuideDef* PlotGuideDirector::FindActiveGuide(UIType screen) {
    const auto* hub = IPlotGuideHub::At(screen);
    const auto story = Player().storylineGroup->GetStoryLineData(int(StorylineType::Main));
    if (!IsActiveHub(screen) || !story) return nullptr;
    const auto applies = [&](const PlotGuideDef& guide) {
        const auto& terms = guide.terms;
        const auto* lessons = ITutorial::Current();
        // A row with a lesson applies while the tutorials exist and do not yet count that lesson
        // as done. If no hub object is found, the page is not asked about.
        return guide.hub == screen && (terms.atAnyStep || guide.plotId == story->GuestId) &&
               (terms.alsoWhenDone || !story->IsComplete()) && (!hub || hub->ShowsPlotGuidePage(terms.page)) &&
               (terms.clearedEpisode.empty() || IsCleared(terms.clearedEpisode)) &&
               (terms.lesson == 0 || (lessons && !lessons->IsDoTutorial(terms.lesson)));
    };
    const auto& all = PlotGuideTable();
    // The first fitting row wins. On PetUpUI the first row of PL10002 fits until the story step is
    // complete; after that the second does, through alsoWhenDone.
    const auto found = std::ranges::find_if(all, applies);
    return found == all.end() ? nullptr : &*found;
}

/// Goes on with what applies now, or lets it go on.
void PlotGuideDirector::Refresh() {
    const auto* guide = FindActiveGuide(currentHub);
    // The same guide still playing is left alone, or a change in the storyline would start its
    // present step over.
    if (!playing.IsDone() && guide == current) return;
    current = guide;
    Begin(PlotGuideTrigger::OnAttach);
}

void PlotGuideDirector::Begin(PlotGuideTrigger trigger) {
    // Has to come first: stopping puts the light out, and would put out that of the new run as
    // well.
    Stop();
    if (!current) return;
    run = std::make_shared<PlotGuideRun>(*current, MarksOf(currentHub));
    playing = run->Play(played = trigger);
    WithoutResult(playing).Forget();  // tells what went wrong
}

void PlotGuideDirector::Stop() {
    if (const auto stopped = std::exchange(run, nullptr)) stopped->Stop();
}

// ---- where the player is

/// The player may have come back before he was through with what it leads to.
void PlotGuideDirector::PointOnAgain(UIType hub) {
    for (const auto& guide : PlotGuideTable()) {
        // The StageUI row of PL10006 leads to TeamUI. While presses are left there, StageTeamEdit
        // is to be pressed again when the player comes back.
        const auto isLeft = [&](const PlotGuideDef& next) {
            return next.hub == guide.terms.leadsTo && next.plotId == guide.plotId && !MarksOf(next.hub).IsThrough(next);
        };
        if (guide.hub == hub && std::ranges::any_of(PlotGuideTable(), isLeft)) MarksOf(hub).BeginAnew(guide);
    }
}

void PlotGuideDirector::Attach(UIType hub) {
    if (!IsActiveHub(hub)) return;
    if (hub != currentHub) {
        // The old hub is left before currentHub changes, as Detach ignores a hub that is not the
        // current one.
        Detach(currentHub);
        PointOnAgain(hub);
    }
    currentHub = hub;
    Refresh();
}

void PlotGuideDirector::Detach(UIType hub) {
    // A screen that hides after another has taken its place must not stop the guide of that other
    // one.
    if (hub == UIType::None || hub != currentHub) return;
    if (current && current->terms.clicksAnew) MarksOf(hub).BeginAnew(*current);
    currentHub = UIType::None;
    current = nullptr;
    Stop();
}

/// What was left half done is to be begun anew, as the screen has forgotten it.
void PlotGuideDirector::OnHubShow(UIType hub) {
    auto& known = MarksOf(hub);
    for (const auto& guide : PlotGuideTable())
        if (guide.hub == hub && !known.IsThrough(guide)) known.BeginAnew(guide);
    Attach(hub);
}

void PlotGuideDirector::OnStorylineChanged() {
    if (IsActiveHub(currentHub)) Refresh();
}

/// A screen that comes back into sight tells of the same thing again.
Task<> PlotGuideDirector::NotifyTrigger(UIType hub, PlotGuideTrigger trigger) {
    const auto* guide = FindActiveGuide(hub);
    if (!guide) return {};
    // If this guide already plays for this trigger, the caller gets the running task and waits
    // along with it instead of starting it over.
    if (playing.IsDone() || guide != current || trigger != played) {
        currentHub = hub;
        current = guide;
        Begin(trigger);
    }
    return playing;
}

bool PlotGuideDirector::ConsumePendingCloseNormalUis() {
    std::vector<UIType> closing;
    // The lists are emptied before the first screen closes, since closing may call back into this
    // class and touch marks.
    for (auto& [place, known] : marks) std::ranges::move(std::exchange(known.closing, {}), std::back_inserter(closing));
    for (const auto screen : closing) UI().Close(screen);
    return !closing.empty();
}

}  // namespace client
