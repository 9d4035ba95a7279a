#pragma once

#include "engine/task/task.h"
#include "engine/tween/tween.h"
#include "ui/framework/scene_transition.h"

namespace engine {
class RectTransform;
}

namespace client {

using namespace engine;

class UIBase;

/// The panel of a boss's stage where the scene's camera goes to him: it appears once he stands in the picture, and when
/// the player leaves, the camera goes back before the screen closes.
class BossCinematicPanel {
 public:
    /// Both are members of the screen: its panel, and what takes all touches while it lies over everything.
    BossCinematicPanel(UIBase* of, const Ref<RectTransform>& area, const Ref<SceneObject>& cover)
        : screen(of), panel(area), inputBlocker(cover) {}

    /// There at once; or not to be seen until FadeIn, while a camera is on its way.
    void Show(bool waits);
    /// A camera has brought the player, so he sees the scene behind the panel.
    bool IsInScene() const { return isInScene; }

    void SetInteraction(bool canBeUsed);
    /// Then it can be used.
    Task<> FadeIn(float seconds);
    /// Nothing can be touched from now on.
    Task<> FadeOut(float seconds);

    /// The way out, which also closes the screen.
    void RegisterExit(AsyncAction way) { exit = std::move(way); }
    /// Without it the screen closes as any other.
    void ForgetExit();
    /// True when that way begins, or has begun: the screen need not do anything then.
    bool TryBeginExit();

 private:
    Task<> Fade(float alpha, float seconds);
    static Task<> RunExit(Ref<UIBase> screen, AsyncAction way);

    UIBase* screen;
    const Ref<RectTransform>& panel;
    const Ref<SceneObject>& inputBlocker;
    Tween fade;
    AsyncAction exit;
    bool isInScene = false, isExitRunning = false;
};

}  // namespace client
