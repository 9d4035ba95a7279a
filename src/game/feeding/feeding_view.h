#pragma once

#include <memory>

#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "engine/tween/tween.h"
#include "game/eggs/hatch_data.h"
#include "game/pets/beast_data.h"

namespace engine {
class Label;
class ScrollBar;
}  // namespace engine

namespace client {

using namespace engine;

class EggFeedModuleBoardBG;
class TrainingRankIcon;
class TrainingUIModuleAbility;
class TrainingUIModuleMobview;
class TrainingUIModuleSkill;
struct TraningItemData;
struct TrainingPowerRankState;

/// How the rank bar tells what food would bring at least and at most.
enum class PreviewAnimationType {
    Stretch,    ///< one grows from the least to the most, and back
    Blink,      ///< the least stays, the most comes and goes
    Sequential  ///< both come and go in turn
};
ENUM_NAMES(PreviewAnimationType, Stretch, Blink, Sequential)

/// A creature at its meals: how it lives, what it has and can, and how far food has brought it.
class FeedingView : public Component {
    DESCRIBE(FeedingView, Component,
             FIELDS(COUNT(meadows, 3), board, moduleMobview, moduleAbility, moduleSkill, trainingCountTxt, rankIcon,
                    nextRankIcon, arrowObj, rankBar, rankValueTxt, PreviewRankBarMin, PreviewRankBarMax,
                    previewAnimationType))

 public:
    /// Another creature comes to the table; ends when it is there.
    Task<> Begin(std::shared_ptr<const HatchData> box);
    /// All of it anew. What came of the meals is the server's own sum, or the one that the client has counted. Food
    /// that the player has chosen is previewed; null for none.
    void Show(const HatchData& box, bool byServer, const TraningItemData* food);
    /// Nobody looks any more.
    void Leave();

 private:
    void ShowMeadow(ElementType element);
    void UpdateTrainingRank(const TrainingPowerRankState& rank);
    void UpdatePreviewRankBar(const TrainingPowerRankState& rank, int leastPower, int mostPower);
    void PlayStretchAnimation(float least, float most);
    void PlayBlinkAnimation();
    void PlaySequentialAnimation();
    void HidePreviewRankBar();

    std::vector<Ref<SceneObject>> meadows;  // of water, fire and wind
    Ref<EggFeedModuleBoardBG> board;
    Ref<TrainingUIModuleMobview> moduleMobview;
    Ref<TrainingUIModuleAbility> moduleAbility;
    Ref<TrainingUIModuleSkill> moduleSkill;
    Ref<Label> trainingCountTxt;  // meals that are left

    Ref<TrainingRankIcon> rankIcon, nextRankIcon;
    Ref<SceneObject> arrowObj;  // from one to the other
    Ref<ScrollBar> rankBar;
    Ref<Label> rankValueTxt;
    Ref<ScrollBar> PreviewRankBarMin, PreviewRankBarMax;  // where the chosen food would bring it, at least and at most
    PreviewAnimationType previewAnimationType = PreviewAnimationType::Sequential;
    Tween previewBarSequence;
};

}  // namespace client
