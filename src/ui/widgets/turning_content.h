#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "engine/task/generation.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

/// A part of a screen that shows one of several contents. At a turn the old one fades out, and the new one fades in as
/// soon as its pictures are there; nothing can be pressed meanwhile. Where it scrolls, each begins at its top.
///
///     goods->show = [this](int store) { return ShowGoods(store); };
///     loading.Track(goods->Open(first), "goods");
///     …
///     goods->TurnTo(other);  // at the tap on a tab
class TurningContent : public Component {
    DESCRIBE(TurningContent, Component)

 public:
    /// Puts the content of that number there; over when its pictures are loaded.
    std::function<Task<>(int content)> show;

    /// At once.
    Task<> Open(int content);
    /// One that is there, or on its way, comes no second time.
    void TurnTo(int content);
    /// Shows the same one anew, as when the player wants another order.
    void Renew() { Fade(wanted).Forget(); }
    int Shown() const { return shown; }

 private:
    Task<> Fade(int content);
    Task<> Begin(int content);
    void BePresent();

    int shown = 0, wanted = 0;
    Generation turns{this};
};

}  // namespace client
