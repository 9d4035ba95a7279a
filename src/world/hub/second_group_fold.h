#pragma once

#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace engine {
class CanvasGroup;
class RectTransform;
class ScrollArea;
}  // namespace engine

namespace client {

using namespace engine;

class ButtonPlus;

/// The hub's offers, and an arrow that folds them away. They take the room that those in sight need.
class SecondGroupFold : public Component {
    DESCRIBE(SecondGroupFold, Component, FIELDS(arrowRect, arrowSign, contentRect, contentCanvasGroup))

 public:
    void ToggleFold();

 protected:
    struct Shape {
        glm::vec2 size, arrow;
    };
    virtual void LayOut(int visible) = 0;
    virtual Shape FoldedShape() const = 0;
    /// Once they are laid out.
    virtual Shape OpenShape(int visible) const = 0;
    virtual Ease Movement() const = 0;

    Ref<ButtonPlus> arrowRect;
    Ref<RectTransform> arrowSign, contentRect;
    Ref<CanvasGroup> contentCanvasGroup;
    bool isFolded = false;

 private:
    void Created() override;
    void Enabled() override;
    void LateUpdate() override;
    void Disabled() override;

    int CountVisible() const;
    Shape Prepare();
    /// What it is now, at once.
    void Settle();

    int shownCount = -1;
    Tween transition;
};

/// In the village: two beside each other, which scroll from seven on.
class MainUI2DSecondGroupFoldController : public SecondGroupFold {
    DESCRIBE(MainUI2DSecondGroupFoldController, SecondGroupFold, FIELDS(scrollRect))

 private:
    void LayOut(int visible) override;
    Shape FoldedShape() const override;
    Shape OpenShape(int visible) const override;
    Ease Movement() const override { return Ease::InOutCubic; }

    Ref<ScrollArea> scrollRect;
};

/// In the plaza: in a row.
class MainUISecondGroupFoldController : public SecondGroupFold {
    DESCRIBE(MainUISecondGroupFoldController, SecondGroupFold)

 private:
    void LayOut(int visible) override;
    Shape FoldedShape() const override;
    Shape OpenShape(int visible) const override;
    Ease Movement() const override { return isFolded ? Ease::InBack : Ease::OutBack; }
};

}  // namespace client
