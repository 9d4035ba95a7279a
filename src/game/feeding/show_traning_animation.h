#pragma once

#include "engine/task/generation.h"
#include "engine/tween/tween.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Animator;
class Image;
class ScrollBar;
struct Sprite;
}  // namespace engine

namespace client {

class SpineMD;
class TrainingRankIcon;
struct TrainingPowerRankState;

/// What a creature was given, and what came of it.
struct ShowTraningAnimationData {
    int SlotIndex = 0;  ///< its box
    std::string CharMotion;
    FeedEffect effect;
    std::string food;  ///< the item that flies into its mouth; empty for an answer
};

/// Lets the player see a creature eat, what that gave it, and how the rank of its training grows. Its argument is a
/// ShowTraningAnimationData.
class ShowTraningAnimation : public UIBase {
    DESCRIBE(ShowTraningAnimation, UIBase,
             FIELDS(bgImg, COUNT(bgSprite, 4), foodImg, animator, contentTxt, successEffect, greenBar, orangeBar,
                    trainingRankIcon, personSpine))

 private:
    void OnShow(const Arg& data) override;
    Task<> Eat(std::string motion, FeedEffect effect);
    void ShowContent(const FeedEffect& effect);
    void ShowRank(const FeedEffect& effect);
    void PlayNormalRankAnimation(const TrainingPowerRankState& before, int powerAfter);
    void PlayRankUpAnimation(const TrainingPowerRankState& before, const TrainingPowerRankState& after);
    Tween FillGreen(float from, float to, float seconds);

    Ref<Image> bgImg, foodImg;
    std::vector<std::shared_ptr<const Sprite>> bgSprite;  // by element
    Ref<Animator> animator;                               // has a clip for each kind of gain
    Ref<Label> contentTxt;
    Ref<SceneObject> successEffect;
    Ref<ScrollBar> greenBar, orangeBar;  // the way to the next rank: where it is, and where it will be
    Ref<TrainingRankIcon> trainingRankIcon;
    Ref<SpineMD> personSpine;

    std::shared_ptr<const HatchData> box;
    Generation meals{this};
};

}  // namespace client
