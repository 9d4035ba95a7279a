#pragma once

#include "engine/task/generation.h"
#include "ui/framework/scene_transition.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Canvas;
class CanvasGroup;
class Image;
class Label;
class Material;
}  // namespace engine

namespace client {

/// The black curtain, which lies over everything else but what the player is asked.
class GlobalTransitionUI : public UIBase {
    DESCRIBE(GlobalTransitionUI, UIBase, FIELDS(blackImage, OPTIONAL(loadingPicture), OPTIONAL(loadingText)))

 public:
    /// Covers the screen, or uncovers it, in real time. What comes in one way cannot go out by the same.
    Task<> Enter(SceneTransitionStepArgs step);
    Task<> Exit(SceneTransitionStepArgs step);
    Task<> FadeBlack(float fromAlpha, float toAlpha, float seconds);
    /// Transparent, in its place, with its own look.
    void Reset();

    void SetBlackAlpha(float alpha);
    /// Whether it swallows touches.
    void SetBlackRaycastTarget(bool isEnable);
    /// Something to look at during long waits, with a word that says so.
    void FadeLoadingPicture(float toAlpha, float seconds);
    /// The same after a second, unless the curtain lifts before.
    Task<> ExplainLongWait();

 private:
    void InitOnceComponents() override;
    void Update() override;

    Task<> Slide(float side, bool isEnter, float seconds);
    /// One of the brushes that paint the screen black and wipe it clean.
    Task<> PaintWipe(int effect, bool isEnter, float seconds);
    Task<> PlayLoadingText(Generation::Run run);

    Ref<Image> blackImage;
    Ref<CanvasGroup> loadingPicture;
    Ref<Label> loadingText;           // on that picture
    std::shared_ptr<Material> paint;  // made at the first use of a brush
    Generation waits{this}, darkness{this};
};

}  // namespace client
