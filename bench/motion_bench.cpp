/*
 * Times frames in which a crowd of objects is moved by tweens, by sequences, by animators or by
 * skeletons. Each benchmark drops the process state and sets up its crowd ahead of the loop, so a
 * result is the time of one frame for the whole crowd and not for one object. The motions repeat
 * without end, so the load stays however many iterations the library chooses. Only the skeletons
 * need the catalog, and only they are asked for pictures.
 */
#include <benchmark/benchmark.h>

#include "engine/anim/animator.h"
#include "engine/anim/skeleton.h"
#include "engine/asset/assets.h"
#include "engine/asset/disk_catalog.h"
#include "engine/base/process_state.h"
#include "engine/render/viewpoint.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "engine/tween/tween.h"

namespace engine {
namespace {

/// As many objects as the argument says, each moved by one endless tween.
void SingleTweens(benchmark::State& state) {
    // Objects left by an earlier benchmark would be stepped in each frame too, and nothing here
    // clears them away at the end.
    ProcessStateBase::DropAll();
    for (int64_t i = 0; i < state.range(0); ++i)
        TweenLocalPosition(SceneObject::Make("object").GetTransform(), {1, 0, 0}, 1).SetLoops(-1, LoopKind::Yoyo);
    for ([[maybe_unused]] auto _ : state) Frame::Run(1 / 60.0);
}
BENCHMARK(SingleTweens)->Arg(5000)->Unit(benchmark::kMicrosecond);

/// The same in sequences of two movements and a callback.
void Sequences(benchmark::State& state) {
    ProcessStateBase::DropAll();
    for (int64_t i = 0; i < state.range(0); ++i) {
        auto& transform = SceneObject::Make("object").GetTransform();
        // A second out, the callback, and a second back to the origin, so each round starts where
        // the last one ended. At 60 frames a second a round takes about 120 frames.
        Tween::Sequence(&transform)
            .Append(TweenLocalPosition(transform, {1, 0, 0}, 1))
            .AppendCallback([] {})
            .Append(TweenLocalPosition(transform, {0, 0, 0}, 1))
            .SetLoops(-1);
    }
    for ([[maybe_unused]] auto _ : state) Frame::Run(1 / 60.0);
}
BENCHMARK(Sequences)->Arg(5000)->Unit(benchmark::kMicrosecond);

/// Each plays a loop with three curves and asks for one transition.
void Animators(benchmark::State& state) {
    ProcessStateBase::DropAll();
    auto machine = std::make_shared<StateMachine>();
    // The transition wants this to equal 1, and nothing here sets it.
    machine->parameters["walk"] = ParameterKind::Bool;
    // A key is a time followed by its values. The position is at 1, 1 after half a second and back
    // at zero after one, the length of the clip; angles and scale end away from their start and
    // jump back when the loop begins again.
    machine->states.push_back({.name = "Walk",
                               .clip = {.length = 1,
                                        .loops = true,
                                        .curves = {{"", "position", {{0, 0, 0}, {0.5f, 1, 1}, {1, 0, 0}}},
                                                   {"", "angles", {{0, 0, 0, 0}, {1, 0, 0, 90}}},
                                                   {"", "scale", {{0, 1, 1, 1}, {1, 2, 2, 2}}}}},
                               .transitions = {{"Stand", {{"walk", AnimationCondition::Equals, 1}}}}});
    // All animators share the one machine, so its description is in memory once however many there
    // are.
    for (int64_t i = 0; i < state.range(0); ++i) SceneObject::Make("object").Add<Animator>().SetMachine(machine);
    for ([[maybe_unused]] auto _ : state) Frame::Run(1 / 60.0);
}
BENCHMARK(Animators)->Arg(500)->Unit(benchmark::kMicrosecond);

/// Walking creatures of nine parts, each with a picture for the camera in every frame. Run it from the project's root.
void Skeletons(benchmark::State& state) {
    ProcessStateBase::DropAll();
    Assets::Install(std::make_unique<DiskCatalog>("catalog"));
    const auto loading = Assets::Load<SkeletonData>("SkeletonData/StandIn");
    Frame::Run(1 / 60.0);
    // The load gets a single frame. If it isn't done by then, or found nothing, as happens when
    // the program runs in another folder, the benchmark ends here before the missing data is used.
    if (!loading.IsDone() || !loading.Result()) return state.SkipWithError("there is no catalog here");
    std::vector<SkeletonRenderer*> all;
    for (int64_t i = 0; i < state.range(0); ++i) {
        all.push_back(&SceneObject::Make("creature").Add<SkeletonRenderer>());
        all.back()->SetData(loading.Result());
        // All creatures start the walk before the first timed frame, so they go in step.
        all.back()->Tracks()->Set(0, "MM_walk_001", true);
    }
    for ([[maybe_unused]] auto _ : state) {
        Frame::Run(1 / 60.0);
        // The pointers were gathered during the setup, which keeps a search of the scene out of
        // the timing.
        for (auto* creature : all) benchmark::DoNotOptimize(creature->PictureFrom({}));
    }
}
BENCHMARK(Skeletons)->Arg(100)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
