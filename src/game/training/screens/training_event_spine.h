#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class SkeletonData;
class SkeletonGraphic;
}  // namespace engine

namespace client {

using namespace engine;

/// Of which kind the attribute is that a big event raises: damage, what is taken of it, resistance to states.
enum class BigEventType { DI, DR, R };

/// A big event that has a look of its own for one attribute.
struct BigEventAttrSpine {
    int attrId = 0;
    std::shared_ptr<const SkeletonData> skeletonData;
    std::string animationName;
    RECORD(BigEventAttrSpine, attrId, OPTIONAL(skeletonData), animationName)
};

/// Plays what happens around a creature in training: the log that it hits, the bowl that it is given, the great moment
/// of a medal, the end of a duel. Each task ends with its animation, also when another takes its place, and at once
/// when there is nothing to play.
class TrainingEventSpine : public Component {
    DESCRIBE(TrainingEventSpine, Component,
             FIELDS(skeletonGraphic, COUNT(skeletonDatas, 12), OPTIONAL(bigEventDISkeletonData),
                    bigEventDIAnimationName, OPTIONAL(bigEventDRSkeletonData), bigEventDRAnimationName,
                    OPTIONAL(bigEventRSkeletonData), bigEventRAnimationName, OPTIONAL(bigEventMedalSkeletonData),
                    OPTIONAL(bigEventSkillSkeletonData), OPTIONAL(bigEventAttrSpines), OPTIONAL(winSpineGraphic),
                    OPTIONAL(loseSpineGraphic)))

 public:
    /// Gets the things of a small event: six for those that fail, then six for those that succeed.
    void SetType(int type);
    void Play(const std::string& animation, const std::string& thenInLoop = {});
    /// Ends already when the creature is to react: the clip says so.
    Task<> PlayToCue(std::string animation);

    Task<> PlayValueBigEvent(BigEventType type, int attribute);
    Task<> PlayMedalBigEvent(int medal);
    Task<> PlaySkillBigEvent(bool isGivenUp);
    Task<> PlayWinLose(bool wins);

    /// Stops what plays, as it is at that second: a picture that stays.
    void HoldAt(float second);
    /// Shows nothing.
    void ResetVisualState();

 private:
    void Destroyed() override { ResetVisualState(); }
    Task<> PlayFrom(std::shared_ptr<const SkeletonData> data, std::string animation);
    SceneObject* PageOf(bool wins) const;

    Ref<SkeletonGraphic> skeletonGraphic;
    std::vector<std::shared_ptr<const SkeletonData>> skeletonDatas;
    std::shared_ptr<const SkeletonData> bigEventDISkeletonData, bigEventDRSkeletonData, bigEventRSkeletonData,
        bigEventMedalSkeletonData, bigEventSkillSkeletonData;
    std::string bigEventDIAnimationName, bigEventDRAnimationName, bigEventRAnimationName;
    std::vector<BigEventAttrSpine> bigEventAttrSpines;
    Ref<SkeletonGraphic> winSpineGraphic, loseSpineGraphic;  // each on its page
};

}  // namespace client
