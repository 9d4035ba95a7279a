#pragma once

#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace engine {
class CanvasGroup;
class GridLayout;
class RectTransform;
class ScrollArea;
}  // namespace engine

namespace client {

using namespace engine;

class ButtonPlus;

/// The village's offers: two beside each other, and an arrow that folds them away. From seven on they scroll.
class MainUI2DSecondGroupFoldController : public Component {
    DESCRIBE(MainUI2DSecondGroupFoldController, Component,
             FIELDS(arrowRect, arrowSign, contentRect, contentCanvasGroup, scrollRect))

 public:
    void ToggleFold();
    bool IsFolded() const { return isFolded; }

 private:
    void Created() override;
    void Enabled() override;
    void LateUpdate() override;
    void Disabled() override;

    int CountVisible() const;
    /// What it is now, at once.
    void Settle();
    void LayOut(int visible);

    Ref<ButtonPlus> arrowRect;
    Ref<RectTransform> arrowSign, contentRect;
    Ref<CanvasGroup> contentCanvasGroup;
    Ref<ScrollArea> scrollRect;

    bool isFolded = false;
    int shownCount = -1;
    Tween transition;
};

}  // namespace client
