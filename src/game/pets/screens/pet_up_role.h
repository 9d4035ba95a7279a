#pragma once

#include "game/pets/screens/pet_up_part.h"

namespace engine {
class Label;
}

namespace client {

class ItemIcon;
class PetLevelStar;
class PetUpPreviewUI;

/// How far the player has awakened the kind: its stars and what they have brought, and the egg that lies ahead.
class PetUpRole : public PetUpPart {
    DESCRIBE(PetUpRole, PetUpPart,
             FIELDS(roleStarGroup, roleStarLevelDisplay, roleStarNowText, petUpPreviewUI, roleStateTitleText,
                    COUNT(roleStateNumberTexts, 6), roleAbilityGroup, roleAbilityNameText, roleAbilityLevelText,
                    roleAbilityDescriptionText, roleEggGroup, roleEggContentText, roleEggItemIcon),
             OPERATIONS(ShowPetUpPreview))

 public:
    Task<> Show(std::shared_ptr<const PetUpKind> kind) override;
    void Leave() override;

 private:
    void ShowAbility();
    Task<> ShowEgg();
    void ShowPetUpPreview();

    Ref<PetLevelStar> roleStarLevelDisplay;
    Ref<PetUpPreviewUI> petUpPreviewUI;
    Ref<Label> roleStarNowText, roleStateTitleText;
    std::vector<Ref<Label>> roleStateNumberTexts;
    Ref<Label> roleAbilityNameText, roleAbilityLevelText, roleAbilityDescriptionText, roleEggContentText;
    Ref<SceneObject> roleStarGroup, roleAbilityGroup, roleEggGroup;
    Ref<ItemIcon> roleEggItemIcon;

    std::shared_ptr<const PetUpKind> shown;  // null for none
};

}  // namespace client
