#pragma once

#include "engine/scene/component.h"
#include "engine/task/generation.h"
#include "engine/task/task.h"

namespace engine {
class Animator;
class Image;
struct Sprite;
}  // namespace engine

namespace client {

using namespace engine;

/// The letter of a training's rank, from 1 to 4. A new one is stamped down.
class TrainingRankIcon : public Component {
    DESCRIBE(TrainingRankIcon, Component, FIELDS(currentRankIcon, OPTIONAL(RankUpAnimation), COUNT(ratingSprites, 4)))

 public:
    void SetRankIcon(int rank);
    void SetTargetRankAndTriggerRankUp(int rank);

 private:
    void Enabled() override;
    Task<> ShowUnderStamp();
    void ShowTarget();

    Ref<Image> currentRankIcon;
    Ref<Animator> RankUpAnimation;
    std::vector<std::shared_ptr<const Sprite>> ratingSprites;

    int currentTargetRank = -1;
    Generation changes{this};
};

}  // namespace client
