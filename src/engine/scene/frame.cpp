/*
 * Runs a frame as a fixed row of steps, from input to drawing. Other parts hang their functions on
 * a place through Step, and these run there in the order of registration. Destruction comes after
 * all hooks and waits of the frame and before drawing.
 */
#include "engine/scene/frame.h"

#include <algorithm>
#include <map>
#include <vector>

#include "engine/base/clock.h"
#include "engine/base/posted_jobs.h"
#include "engine/base/process_state.h"
#include "engine/base/unhandled_error.h"
#include "engine/device/input.h"
#include "engine/scene/component_life.h"
#include "engine/scene/destruction.h"
#include "engine/task/waits.h"

namespace engine {
namespace {

std::map<Frame::Place, std::vector<Frame::Work>>& Works() {
    static auto* works = new std::map<Frame::Place, std::vector<Frame::Work>>;
    return *works;
}

void Do(Frame::Place place) {
    for (const auto work : Works()[place]) Guard([] { return "frame"; }, work);
}

struct FixedTime {
    double reached = 0;
};
ProcessState<FixedTime> fixedTime;

void RunFixedSteps() {
    // After a long pause the world goes on from where it was, or the steps of one frame would take another long pause.
    constexpr double most = 0.1, rounding = 1e-6;
    auto& reached = fixedTime->reached;
    // If 5 seconds were reached and the clock shows 8, this moves to 7.9, and only the last 0.1
    // seconds are stepped through.
    reached = std::max(reached, Clock::Time() - most);
    Clock::SetFixedStep(true);
    // Sums of steps drift by tiny amounts; the allowance keeps a step that is due now from
    // slipping to the next frame. Time short of a whole step is left for later frames.
    for (; reached + Clock::fixedStep <= Clock::Time() + rounding; reached += Clock::fixedStep) {
        ComponentLife::RunFixedUpdates();
        Do(Frame::Place::Physics);
        FrameWait::Run(WaitStep::Fixed);
    }
    Clock::SetFixedStep(false);
}

}  // namespace

Frame::Step::Step(Place place, Work work) {
    Works()[place].push_back(work);
}

void Frame::Run(double seconds) {
    Clock::BeginFrame(seconds);
    Input::BeginFrame();
    Do(Place::Input);
    RunPosted();
    ComponentLife::RunStarted();
    RunFixedSteps();
    // Jobs and fixed steps may have made more components live, and these must start before their
    // first update.
    ComponentLife::RunStarted();
    ComponentLife::RunUpdates();
    Do(Place::Assets);
    FrameWait::Run(WaitStep::Tasks);
    Do(Place::Tweens);
    Do(Place::Animation);
    ComponentLife::RunStarted();
    ComponentLife::RunLateUpdates();
    Do(Place::Layout);
    ComponentLife::RunRectChanges();
    FrameWait::Run(WaitStep::EndOfFrame);
    DestroyDoomed();
    FreeDestroyed();
    Do(Place::Draw);
}

}  // namespace engine
