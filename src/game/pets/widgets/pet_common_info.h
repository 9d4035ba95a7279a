#pragma once

#include "core/subscriptions.h"
#include "game/pets/widgets/pet_portrait.h"

namespace client {

class PetLevelStar;

/// One of the player's pets: the creature itself, where it is needed, how he has marked it, and its six values.
class PetCommonInfo : public Component {
    DESCRIBE(PetCommonInfo, Component,
             FIELDS(portrait, NAME(nameText), formationTip, farmTip, matingTip, tagImage, medalGroup, medalImage,
                    COUNT(attributeTexts, 6), OPTIONAL(petLevelStar)))

 public:
    // Loads a pet ahead, and shows it at once.
    Task<PetPortrait::Prepared> Prepare(std::shared_ptr<const Pet> pet) { return portrait->Prepare(std::move(pet)); }
    void Apply(const PetPortrait::Prepared& next);

 private:
    void Created() override;
    void Refresh();

    Ref<PetPortrait> portrait;
    Ref<Label> nameText;
    Ref<SceneObject> formationTip, farmTip, matingTip, medalGroup;
    Ref<Image> tagImage, medalImage;
    std::vector<Ref<Label>> attributeTexts;  // hit points, attack, defence, magic attack, magic defence, speed
    Ref<PetLevelStar> petLevelStar;

    std::string guid;  // of the pet
    Subscriptions subscriptions{this};
};

}  // namespace client
