#pragma once

#include "engine/task/task.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"

namespace client {

using namespace engine;

/// A text that pulses from its first frame on.
class TextAlphaTween : public Component {
    DESCRIBE(TextAlphaTween, Component, FIELDS(loopType, count, fAlpha, fTime))

    void Started() override;

    LoopKind loopType = LoopKind::Restart;
    int count = 0;
    float fAlpha = 0, fTime = 0;
};

/// An image that changes its size and fades when it is told to.
class ImageSacleTween : public Component {
    DESCRIBE(ImageSacleTween, Component,
             FIELDS(loopType, count, fStartSacle, fEndSacle, fTime, fStartAlpha, fEndtAlpha), OPERATIONS(OnPlay))

 public:
    void OnPlay();

 private:
    void Disabled() override;

    LoopKind loopType = LoopKind::Restart;
    int count = 0;
    float fStartSacle = 1;  // times the size it has by then
    float fEndSacle = 1, fTime = 0, fStartAlpha = 0, fEndtAlpha = 0;
    Tween size, fade;
};

/// An entry of a list that can fade in.
class ItemAnimation : public Component {
    DESCRIBE(ItemAnimation, Component)

 public:
    void SetAlpha(float value);
    void SetFadeIn();

 private:
    CanvasGroup& Group();

    Tween fade;
};

/// Lets the entries of a screen's list fade in one after the other.
class ItemAnimationMgr {
 public:
    /// Collects an entry, unless all have been, and makes it that faint.
    void SetAlpha(ItemAnimation& item, float value);
    /// One more each frame, in the order in which they were collected.
    void FadeIn() { FadeInOneByOne(items).Forget(); }
    /// Those that are still faint show at once: their list may use them for something else.
    void Reset();

    bool IsPostProduction() const { return isPostProduction; }
    void SetIsPostProduction(bool isDone);

 private:
    using Items = std::vector<Ref<ItemAnimation>>;
    static Task<> FadeInOneByOne(std::shared_ptr<Items> items);

    std::shared_ptr<Items> items = std::make_shared<Items>();
    bool isPostProduction = false;
};

}  // namespace client
