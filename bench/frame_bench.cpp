#include <benchmark/benchmark.h>

#include "engine/base/process_state.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "engine/scene/transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace engine {
namespace {

class Mover : public Component {
    DESCRIBE(Mover, Component)
    void Update() override { GetTransform().SetLocalPosition({x += 0.01f, 0, 0}); }
    float x = 0;
};
REGISTER(Mover)

/// 3,000 objects, 300 of them moving, and a screen of 500 controls on which nothing changes.
void OrdinaryFrame(benchmark::State& state) {
    ProcessStateBase::DropAll();
    for (int i = 0; i < 3000; ++i) {
        auto& object = SceneObject::Make("object");
        if (i % 10 == 0) object.Add<Mover>();
    }
    auto& canvas = SceneObject::MakeAsleep("canvas", nullptr, true);
    canvas.Add<Canvas>();
    canvas.SetActive(true);
    for (int i = 0; i < 500; ++i) {
        auto& button = SceneObject::Make("button", &canvas);
        button.Add<Image>();
        button.Add<Button>();
        SceneObject::Make("text", &button).Add<Label>().SetText("領取");
    }
    for (auto _ : state) {
        Frame::Run(1 / 60.0);
        for (auto* shown : Canvas::OnScreen()) benchmark::DoNotOptimize(&shown->Picture());
    }
    ProcessStateBase::DropAll();
}
BENCHMARK(OrdinaryFrame)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
