#pragma once

#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "game/eggs/screens/hatchery_box.h"

namespace engine {
class Animator;
class Image;
class Label;
}  // namespace engine

namespace client {

using namespace engine;

class SpineMD;
class TrainingUIModuleBoardBG;
class TrainingUIModuleSkill;

/// The middle of the hatchery: what the chosen box holds, or what it takes to open it.
class HatcheryPanel : public Component {
    DESCRIBE(HatcheryPanel, Component,
             FIELDS(FxFarm, locked, lock, priceTag, price, empty, egg, eggName, eggGeneration, eggIcon, eggImage,
                    creature, meadow, COUNT(meadows, 3), mobName, mobGeneration, mobIcon, spine, skill, board))

 public:
    /// Over when its egg or creature stands there.
    Task<> Show(const HatcheryBox& box);
    void ShowPrice();
    /// Over when the lock of the box that shows has fallen off.
    Task<> OpenLock();

 private:
    void ShowPage(const Ref<SceneObject>& page);
    Task<> ShowEgg(const HatcheryBox& box);
    Task<> ShowCreature(const HatcheryBox& box);
    Task<> ShowModel(std::shared_ptr<const PetData> kind);
    Task<> Load(std::shared_ptr<const PetData> kind);

    Ref<SceneObject> FxFarm;  // what floats over the meadow once the box is open
    Ref<SceneObject> locked, priceTag, empty, egg, creature;
    Ref<Animator> lock;
    Ref<Label> price, eggName, eggGeneration, mobName, mobGeneration;
    Ref<Image> eggIcon, eggImage, mobIcon, meadow;
    std::vector<std::string> meadows;  ///< under creatures of water, fire and wind
    Ref<SpineMD> spine;
    std::string shownKind;  // in the model, or on its way there
    Task<> loading;
    Ref<TrainingUIModuleSkill> skill;
    Ref<TrainingUIModuleBoardBG> board;
};

}  // namespace client
