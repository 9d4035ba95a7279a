#include <benchmark/benchmark.h>

#include "engine/asset/template.h"
#include "engine/base/process_state.h"
#include "engine/scene/component_type.h"
#include "engine/scene/frame.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "engine/ui/generated/generated_panel.h"
#include "engine/ui/scroll_area.h"

namespace engine {
namespace {

/// One frame in which a list of icons is scrolled on by a third of a row; however long it is, that takes the same time.
void ScrollingAList(benchmark::State& state, const char* length) {
    ProcessStateBase::DropAll();
    auto& canvas = SceneObject::MakeAsleep("canvas", nullptr, true);
    canvas.Add<Canvas>();
    canvas.SetActive(true);
    const auto* type = ComponentType::Find("SampleLongListUI");
    const Template made(MakeGenerated(*type));
    auto& screen = made.Make(&canvas);
    for (int i = 0; i < 3; ++i) Frame::Run(1 / 60.0);
    for (auto* component : screen.Components())
        if (&component->Type() == type) type->Operation(length)->run(*component, {});
    auto& content = *screen.GetBelow<ScrollArea>()->Content();
    int step = 0;
    for ([[maybe_unused]] auto _ : state) {
        content.SetAnchoredPosition({content.AnchoredPosition().x, float(++step % 6) * 40});
        Frame::Run(1 / 60.0);
        for (auto* shown : Canvas::OnScreen()) benchmark::DoNotOptimize(&shown->Picture());
    }
    ProcessStateBase::DropAll();
}
BENCHMARK_CAPTURE(ScrollingAList, Of60, "ShowFew")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ScrollingAList, Of10000, "ShowMany")->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
