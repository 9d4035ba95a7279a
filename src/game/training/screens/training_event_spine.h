#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class SkeletonData;
class SkeletonGraphic;
struct SkeletonPlay;
}  // namespace engine

namespace client {

using namespace engine;

/// What a small event trains, and how it turns out.
enum class TrainingSpineType { HP_F, ATK_F, DEF_F, MATK_F, MDEF_F, SPD_F, HP_S, ATK_S, DEF_S, MATK_S, MDEF_S, SPD_S };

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
             FIELDS(OPTIONAL(skeletonGraphic), OPTIONAL(skeletonDatas), OPTIONAL(bigEventDISkeletonData),
                    bigEventDIAnimationName, OPTIONAL(bigEventDRSkeletonData), bigEventDRAnimationName,
                    OPTIONAL(bigEventRSkeletonData), bigEventRAnimationName, OPTIONAL(bigEventMedalSkeletonData),
                    OPTIONAL(bigEventSkillSkeletonData), OPTIONAL(bigEventAttrSpines), OPTIONAL(winSpineGraphic),
                    OPTIONAL(loseSpineGraphic)))

 public:
    /// Gets the things of a small event.
    void SetType(TrainingSpineType type);
    Task<> Play(std::string animation);
    void PlayInLoop(const std::string& animation);
    /// What the clips of small events raise: "Mob_receive", "Mob_happy", "Mob_sad".
    Event<const std::string&> SpineEvent;

    Task<> PlayValueBigEvent(int attribute);
    Task<> PlayMedalBigEvent(int medal);
    Task<> PlaySkillBigEvent(bool isGivenUp);
    Task<> PlayWin();
    Task<> PlayLose();

    /// Shows nothing.
    void ResetVisualState();

 private:
    std::shared_ptr<SkeletonPlay> Begin(const std::string& animation, bool loops);
    Task<> PlayFrom(std::shared_ptr<const SkeletonData> data, std::string animation);
    Task<> PlayPage(Ref<SkeletonGraphic> graphic, std::string pageName);

    Ref<SkeletonGraphic> skeletonGraphic;
    std::vector<std::shared_ptr<const SkeletonData>> skeletonDatas;  // by TrainingSpineType
    std::shared_ptr<const SkeletonData> bigEventDISkeletonData, bigEventDRSkeletonData, bigEventRSkeletonData,
        bigEventMedalSkeletonData, bigEventSkillSkeletonData;
    std::string bigEventDIAnimationName, bigEventDRAnimationName, bigEventRAnimationName;
    std::vector<BigEventAttrSpine> bigEventAttrSpines;
    Ref<SkeletonGraphic> winSpineGraphic, loseSpineGraphic;  // each on its page
};

}  // namespace client
