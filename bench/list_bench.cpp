/*
 * Times a frame of scrolling through a panel that is generated from a component type, once with a
 * short list and once with a long one. The order of the setup matters: catalog and tables, then
 * the canvas and the panel, then the width, and last the operation that fills the list. Only after
 * that is the length of the way taken from the content's height. Each timed step moves the
 * content, runs a frame and fetches the pictures.
 */
#include <benchmark/benchmark.h>

#include <cmath>

#include "data/tables/game_data_manager.h"
#include "engine/asset/assets.h"
#include "engine/asset/disk_catalog.h"
#include "engine/asset/template.h"
#include "engine/base/process_state.h"
#include "engine/scene/component_type.h"
#include "engine/scene/frame.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "engine/ui/generated/generated_panel.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"

namespace engine {
namespace {

/// One frame in which a list of things with their pictures is scrolled on by a third of a row, from one end to the
/// other and back. It is three things wide, so that twenty of them scroll too.
void ScrollingAList(benchmark::State& state, const char* length) {
    ProcessStateBase::DropAll();
    Assets::Install(std::make_unique<DiskCatalog>("catalog"));
    // The task moves on while frames run, so they are run until it is done, with a length of zero
    // to let no time pass in them. The template further down is awaited in the same way.
    const auto tables = client::Tables().ReadData([](int, int) {});
    while (!tables.IsDone()) Frame::Run(0);

    auto& canvas = SceneObject::MakeAsleep("canvas", nullptr, true);
    canvas.Add<Canvas>();
    canvas.SetActive(true);
    const auto* type = ComponentType::Find("SampleLongListUI");
    const auto made = BuildTemplate("Generated", WritePanel(*type));
    while (!made.IsDone()) Frame::Run(0);
    auto& screen = made.Result()->Make(&canvas);
    for (int i = 0; i < 3; ++i) Frame::Run(1 / 60.0);
    auto& area = *screen.GetBelow<ScrollArea>();
    // Takes the area out of its parent's layout, which could otherwise replace the width that is
    // set next.
    area.Object().GetOrAdd<LayoutElement>().SetIgnored(true);
    area.Rect().SetSize({420, area.Rect().Height()});
    Frame::Run(1 / 60.0);
    // The operation runs on the component of the panel's own type; its name comes from the
    // benchmark's argument.
    for (auto* component : screen.Components())
        if (&component->Type() == type) type->Operation(length)->run(*component, {});

    auto& content = *area.Content();
    // How far the content can go. It must be above zero, because fmod by zero gives no number.
    const float way = content.Height() - area.Viewport().Height();
    float scrolled = 0;
    for ([[maybe_unused]] auto _ : state) {
        scrolled = std::fmod(scrolled + 40, 2 * way);
        // Folds the growing distance into a way there and back. With a way of 100, distances of
        // 40, 80, 120, 160 and 0 give positions of 40, 80, 80, 40 and 0.
        content.SetAnchoredPosition({content.AnchoredPosition().x, way - std::abs(way - scrolled)});
        Frame::Run(1 / 60.0);
        for (auto* shown : Canvas::OnScreen()) benchmark::DoNotOptimize(&shown->Picture());
    }
    // Another width could put another number of things in a row, and the times would not compare.
    if (area.Viewport().Width() != 420) state.SkipWithError("the list has another width");
    ProcessStateBase::DropAll();
}
BENCHMARK_CAPTURE(ScrollingAList, Of20, "ShowFew")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ScrollingAList, Of10000, "ShowMany")->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
