#pragma once

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "game/pets/screens/pet_up_part.h"
#include "ui/framework/covered_request.h"

namespace engine {
class Animator;
class Image;
class RectTransform;
struct Sprite;
}  // namespace engine

namespace DataPacket {
struct CSoulBeast;
}

namespace client {

class ButtonPlus;
class Pet;
class SpineMD;

/// Has a creature awakened, celebrates its new star, and shows afterwards what else came of it.
class PetUpResult : public PetUpPart {
    DESCRIBE(PetUpResult, PetUpPart,
             FIELDS(shade, awakeningLevelUpAnimation, awakeningLevelUpCloseButton, awakeningLevelUpMobVisualArea,
                    awakeningLevelUpSpine, COUNT(awakeningLevelUpVfx, 15), COUNT(awakeningClassUpVfx, 4),
                    COUNT(awakeningStarSprites, 6), COUNT(awakeningLevelUpStars, 3),
                    COUNT(awakeningLevelUpStarFrames, 3), COUNT(awakeningClassUpStars, 3),
                    COUNT(awakeningClassUpStarFrames, 3)))

 public:
    /// Asks the server for the next star of that kind, at the price of these pets, by their guids, and items. Over when
    /// the player has seen all that came of it, or nothing did.
    Task<> Awaken(std::shared_ptr<const PetUpKind> kind, std::vector<std::string> materials);
    bool IsBusy() const { return isBusy; }

    void Leave() override;

 private:
    using Run = Generation::Run;
    using Sprites = std::vector<std::shared_ptr<const Sprite>>;

    void Created() override;
    Task<bool> Ask(std::shared_ptr<const PetUpKind> kind, std::vector<std::string> materials, Run run);

    Task<bool> LoadCreature(std::shared_ptr<const Pet> pet);
    void FitCreature();
    Task<> Celebrate(int star, Task<bool> creature, Run run);
    void EndCelebration();
    void ShowStars(int star);
    void ShowEffects(int star);

    Ref<SceneObject> shade;                   // as dark as behind the question that has just closed
    Ref<Animator> awakeningLevelUpAnimation;  // covers the screen while it is on
    Ref<ButtonPlus> awakeningLevelUpCloseButton;
    Ref<RectTransform> awakeningLevelUpMobVisualArea;  // which the creature fits into
    Ref<SpineMD> awakeningLevelUpSpine;
    std::vector<Ref<SceneObject>> awakeningLevelUpVfx;  // for each of the three stars, one in each class's colour
    std::vector<Ref<SceneObject>> awakeningClassUpVfx;  // from the second class on
    Sprites awakeningStarSprites;                       // an empty one, then one for each class
    std::vector<Ref<Image>> awakeningLevelUpStars, awakeningLevelUpStarFrames, awakeningClassUpStars,
        awakeningClassUpStarFrames;

    CoveredRequest request{this};
    bool isBusy = false;
    Generation awakenings{this};
};

}  // namespace client
