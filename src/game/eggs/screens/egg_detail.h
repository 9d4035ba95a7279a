#pragma once

#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "game/eggs/screens/hatchery_box.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

using namespace engine;

class BeastIcon;
class ButtonPlus;
class SkillIcon;

/// A box of the hatchery as a card in a list, with all that can be done with it.
class EggDetail : public Component {
    DESCRIBE(EggDetail, Component,
             FIELDS(beastIcon, NAME(nameTxt), generationTxt, trainCountTxt, lockText, COUNT(skillList, 2), stepIcon,
                    trainningNotice, buttonLock, buttonCare, buttonParticle, buttonExplore, buttonFarm, buttonAdopt),
             OPERATIONS(OnBorn))

 public:
    /// Once for each card.
    void Init(int box);
    /// Whenever the hatchery has changed.
    void RefreshUI();
    /// Lets the egg hatch without any care.
    void OnBorn();

 private:
    void SetUiSkin(int element);
    void ShowCreature(const HatcheryBox& box);
    void Train();
    Task<> OnAdopt();

    Ref<BeastIcon> beastIcon;
    Ref<Label> nameTxt, generationTxt, trainCountTxt, lockText;
    std::vector<Ref<SkillIcon>> skillList;
    Ref<Image> stepIcon;               ///< of what it needs next: care, training or food
    Ref<SceneObject> trainningNotice;  ///< it waits for the player's answer
    Ref<ButtonPlus> buttonLock, buttonCare, buttonParticle, buttonExplore, buttonFarm, buttonAdopt;

    int slotId = -1;
};

}  // namespace client
