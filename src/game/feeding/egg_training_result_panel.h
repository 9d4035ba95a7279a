#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "game/eggs/hatch_data.h"

namespace engine {
class Image;
class Label;
class Toggle;
}  // namespace engine

namespace client {

using namespace engine;

class ButtonPlus;
class PetLevelStar;
class ResultComparison;
class TrainingRankIcon;
class TrainingUIModuleAbility;
class TrainingUIModuleBoardBG;
class TrainingUIModuleMedal;
class TrainingUIModuleMobview;
class TrainingUIModuleSkill;

/// What became of a creature by its training, if need be beside the one of its kind that the player has already. He
/// marks it and keeps it, or lets it go.
class EggTrainingResultPanel : public Component {
    DESCRIBE(EggTrainingResultPanel, Component,
             FIELDS(moduleMobview, moduleSkill, starLevel, medalRoot, medalIcon, rankIcon, powerText, pointsText,
                    single, moduleBoardBG, moduleAbility, moduleMedal, comparison, tagToggles, collectBtn, abandonBtn))

 public:
    /// A way to leave. What the player has decided is told to the server under the curtain.
    struct Exit {
        std::string name;
        std::function<void()> tell;
        bool waitsForReward = false;
    };
    using Leave = std::function<void(Exit)>;

    void ShowResult(const HatchData& result, Leave leave);
    /// Lets the numbers count up, and stamps the letter of its rank.
    Task<> Celebrate();
    /// Once the server has sent the pet.
    void RefreshTrainingResultStarLevel();
    void ResetPanelState();

    /// The pet stands beside another one of its kind.
    bool IsComparison() const;
    ButtonPlus* CollectButton() const { return collectBtn.Get(); }

 private:
    void Created() override;
    void RefreshTags();
    void ShowSummary();
    void OnClickCollect();
    void OnClickAbandon();
    /// The mark that the player has chosen; 0 for none.
    int SelectedPetTag() const;

    Ref<TrainingUIModuleMobview> moduleMobview;
    Ref<TrainingUIModuleSkill> moduleSkill;
    Ref<PetLevelStar> starLevel;
    Ref<SceneObject> medalRoot;  // of this training
    Ref<Image> medalIcon;
    Ref<TrainingRankIcon> rankIcon;
    Ref<Label> powerText, pointsText;

    Ref<SceneObject> single;  // what shows when there is nothing to compare it with
    Ref<TrainingUIModuleBoardBG> moduleBoardBG;
    Ref<TrainingUIModuleAbility> moduleAbility;
    Ref<TrainingUIModuleMedal> moduleMedal;
    Ref<ResultComparison> comparison;

    std::vector<Ref<Toggle>> tagToggles;
    Ref<ButtonPlus> collectBtn, abandonBtn;

    std::shared_ptr<const HatchData> result;
    Leave leave;
};

}  // namespace client
