#pragma once

#include "engine/tween/tween.h"
#include "ui/framework/ui_base.h"

namespace engine {
class CanvasGroup;
class Image;
class SkeletonGraphic;
struct Sprite;
}  // namespace engine

namespace client {

class TrainingUIModuleBoardBGItem;

struct SpiritBeastStarLevelUpArgs {
    int StarLevel = 0;                ///< that was reached, from 1 to 15
    std::vector<int> AttributeGains;  ///< hit points, attack, defence, magic attack, magic defence, speed
};

/// Celebrates the star that a creature reached in its training, and tells what it gained by it.
class SpiritBeastStarLevelUp : public UIBase {
    DESCRIBE(SpiritBeastStarLevelUp, UIBase,
             FIELDS(starTierSprites, COUNT(filledStars, 3), OPTIONAL(awakeningSkeletonGraphic), awakeDataCanvasGroup,
                    COUNT(awakeDataItems, 6)))

 private:
    void OnShow(const Arg& obj) override;
    void OnClose() override { reveal.Kill(); }

    void ApplyStarLevel(int level);
    void PlayAwakeningAnimation();
    bool ApplyAwakeData(const std::vector<int>& gains);
    void RevealAwakeData();

    std::vector<std::shared_ptr<const Sprite>> starTierSprites;
    std::vector<Ref<Image>> filledStars;
    Ref<SkeletonGraphic> awakeningSkeletonGraphic;
    Ref<CanvasGroup> awakeDataCanvasGroup;
    std::vector<Ref<TrainingUIModuleBoardBGItem>> awakeDataItems;

    Tween reveal;
};

}  // namespace client
