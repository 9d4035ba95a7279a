/*
 * Times whole frames of an artificial scene when nothing on the screen changes, when one text
 * does, when an image moves on a second canvas, and when the pointer moves. Each benchmark builds
 * its own world before the loop; the world drops the process state before it builds and again when
 * it goes. A timed step runs one frame and then asks the canvases on screen for their pictures, so
 * that making a picture counts as part of the frame.
 */
#include <benchmark/benchmark.h>

#include "engine/base/process_state.h"
#include "engine/device/input.h"
#include "engine/scene/frame.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace engine {
namespace {

// Moves its object by a fixed hundredth per update, whatever the length of the frame, so that
// there is a transform to set each time.
class Mover : public Component {
    DESCRIBE(Mover, Component)
    void Update() override { GetTransform().SetLocalPosition({x += 0.01f, 0, 0}); }
    float x = 0;
};
REGISTER(Mover)

/// 3,000 objects, 300 of them moving, and a screen of 500 controls, each with a text.
class World {
 public:
    World() {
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
            // 25 columns and 20 rows around the middle: the first control is at -600, -340 and the
            // last at 24 * 50 - 600 = 600 and 19 * 36 - 340 = 344.
            button.Rect().SetAnchoredPosition({i % 25 * 50 - 600, i / 25 * 36 - 340});
            button.Rect().SetSizeDelta({48, 34});
            button.Add<Image>();
            button.Add<Button>();
            texts.push_back(&SceneObject::Make("text", &button).Add<Label>());
            texts.back()->SetText("領取");
        }
    }
    ~World() { ProcessStateBase::DropAll(); }

    static void RunFrame() {
        Frame::Run(1 / 60.0);
        for (auto* shown : Canvas::OnScreen()) benchmark::DoNotOptimize(&shown->Picture());
    }

    // Points to labels that belong to the scene. They are good only until the process state is
    // dropped, which the destructor does.
    std::vector<Label*> texts;
};

// The 300 movers go on moving here, but none of them is on the canvas.
void UnchangedScreen(benchmark::State& state) {
    const World world;
    for ([[maybe_unused]] auto _ : state) World::RunFrame();
}
BENCHMARK(UnchangedScreen)->Unit(benchmark::kMillisecond);

void OneTextChanges(benchmark::State& state) {
    const World world;
    int seconds = 0;
    for ([[maybe_unused]] auto _ : state) {
        // Counts 1, 2 and so on to 99, then 0, so the text differs from the one before in each
        // iteration. Setting an equal text could cost less.
        world.texts[250]->SetText(std::to_string(++seconds % 100));
        World::RunFrame();
    }
}
BENCHMARK(OneTextChanges)->Unit(benchmark::kMillisecond);

// The second canvas needs no clearing up of its own: it goes with the process state when the world
// is destroyed.
void SomethingMovesOnAnotherCanvas(benchmark::State& state) {
    const World world;
    auto& canvas = SceneObject::MakeAsleep("scenery", nullptr, true);
    canvas.Add<Canvas>();
    canvas.SetActive(true);
    auto& cloud = SceneObject::Make("cloud", &canvas);
    cloud.Add<Image>();
    cloud.Add<Mover>();
    for ([[maybe_unused]] auto _ : state) World::RunFrame();
}
BENCHMARK(SomethingMovesOnAnotherCanvas)->Unit(benchmark::kMillisecond);

void MouseMovesOverTheScreen(benchmark::State& state) {
    const World world;
    float x = 0;
    for ([[maybe_unused]] auto _ : state) {
        // Posted ahead of the frame that is to handle it. The pointer goes right by 7 at a
        // constant height and starts over at the edge: after 1274 comes 1281, which wraps to 1.
        Input::Post({.kind = InputEvent::PointerMove, .position = {x = std::fmod(x + 7, 1280.f), 360}});
        World::RunFrame();
    }
}
BENCHMARK(MouseMovesOverTheScreen)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
