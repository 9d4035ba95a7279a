#pragma once

#include "game/training/widgets/training_modules.h"

namespace client {

class SpineMD;

/// Shows a creature that is trained as it lives, with its name and kind.
class TrainingUIModuleMobview : public ElementModule {
    DESCRIBE(TrainingUIModuleMobview, ElementModule,
             FIELDS(mobNameText, generationText, spine, StrategyImage, RareImage, OPTIONAL(newObj)))

 public:
    /// The same creature again stays as it is. `isNew` marks one that the player's book doesn't know yet.
    void RefreshUI(const HatchData& box, bool isNew);
    /// Ends when the creature is there, or cannot come.
    Task<> ModelLoaded() const { return loading; }

 private:
    Task<> ShowModel(std::shared_ptr<const PetData> creature);

    Ref<Label> mobNameText, generationText;
    Ref<SpineMD> spine;
    Ref<Image> StrategyImage, RareImage;
    Ref<SceneObject> newObj;

    std::string shown;  // whose model is there, or on its way
    Task<> loading;
};

}  // namespace client
