#pragma once

#include "ui/framework/ui_base.h"

namespace engine {
class Animator;
class Image;
class ScrollBar;
}  // namespace engine

namespace client {

/// What a care has brought.
struct ShowCareAnimationData {
    std::string content;
    int happiness = 0;        ///< in per cent
    int animationCareId = 0;  ///< 1 to 8 are movements of the egg; others leave it calm
    int eggImage = 0;         ///< which egg: 0 water, 1 fire, 2 wind
};

/// An egg enjoys what was done for it, while a bar fills.
class ShowCareAnimation : public UIBase {
    DESCRIBE(ShowCareAnimation, UIBase, FIELDS(eggImg, content, scrollbar, animator))

 public:
    void SetEggAnimState(int movement);

 private:
    void OnShow(const Arg& obj) override;

    Ref<Image> eggImg;
    Ref<Label> content;
    Ref<ScrollBar> scrollbar;
    Ref<Animator> animator;
};

}  // namespace client
