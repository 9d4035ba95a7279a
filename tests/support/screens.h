#pragma once

#include "engine/asset/template.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "engine/ui/generated/generated_panel.h"
#include "engine/ui/layout.h"

namespace engine {

/// The canvas on which a test's screens stand.
inline SceneObject& TestCanvas() {
    if (auto* known = Scenes::Find("TestCanvas")) return *known;
    auto& canvas = SceneObject::MakeAsleep("TestCanvas", nullptr, true);
    canvas.Add<Canvas>();
    canvas.SetActive(true);
    return canvas;
}

/// Opens a screen or widget that nobody has drawn, in one line.
template <class T>
T& MakeScreen() {
    const auto made = BuildTemplate("Generated", WritePanel(TypeOf<T>()));
    while (!made.IsDone()) Frame::Run(0);  // it has shared widgets where the test's catalog has them
    auto& screen = made.Result()->Make(&TestCanvas());
    LayoutNow(screen);
    return *screen.template Get<T>();
}

}  // namespace engine
