#pragma once

#include "engine/ui/image.h"
#include "game/pets/pet.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/icons/pet_level_star.h"

namespace client {

/// Stands for one creature, or for the slot of one. Each request hides at once what the one before it showed; whatever
/// is asked for last is what shows in the end. The forms that end in Async are over when the pictures are there, or
/// known to be missing.
class BeastIcon : public Component {
    DESCRIBE(BeastIcon, Component,
             FIELDS(icon, plus, select, orderText, rarityImage, strategyImage, tagImage, valueText, button, abilityObj,
                    abilityText, banObj, OPTIONAL(generationText), OPTIONAL(petLevelStar)))

 public:
    enum class Facing { Left = -1, Right = 1 };

    /// An empty slot, with a plus sign if a creature can be put there.
    Task<> SetEmptyAsync(bool canAdd);
    void SetEmpty(bool canAdd) { SetEmptyAsync(canAdd).Forget(); }
    /// An empty slot in the look of that pet.
    Task<> SetEmptyAsync(const Pet& pet);
    void SetEmpty(const Pet& pet) { SetEmptyAsync(pet).Forget(); }
    /// An empty slot for a creature of that element, 1 to 3, and rarity, 1 to 5. Fails for others and changes nothing.
    Task<> SetRequirementAsync(int requirementElement, int requirementRarity);

    Task<> SetBeastAsync(const std::string& newId, const std::string& newGuid = {}, bool isShowStrategy = false);
    void SetBeast(const std::string& newId, const std::string& newGuid = {}, bool isShowStrategy = false) {
        SetBeastAsync(newId, newGuid, isShowStrategy).Forget();
    }
    /// A kind of pet.
    Task<> SetPetDisplayAsync(const std::string& petId);
    void SetPetDisplay(const std::string& petId) { SetPetDisplayAsync(petId).Forget(); }
    Task<> SetPetAsync(const Pet& pet, bool isShowAbility = false);
    void SetPet(const Pet& pet, bool isShowAbility = false) { SetPetAsync(pet, isShowAbility).Forget(); }
    /// The pet as the egg of its element.
    void SetEgg(const Pet& pet);

    // These change one thing and leave the others.
    Task<> SetTagAsync(int tag);
    void SetTag(int tag) { SetTagAsync(tag).Forget(); }
    void Select(bool value) { select->SetActive(value); }
    /// Hidden for 0.
    void SetOrder(int order);
    void SetBan(bool isBanned) { banObj->SetActive(isBanned); }
    void ShowPower(int power);
    void SetFacing(Facing facing);
    void SetGrey(bool isGrey);
    /// From now on the stars show, where there are any.
    void ShowLevelStar(int level);

    void Reset();

    std::string guid;  ///< of the player's own pet
    std::string id;    ///< of its kind
    int element = 0;

    Ref<Image> icon, plus, rarityImage, strategyImage, tagImage;
    Ref<SceneObject> select, abilityObj, banObj;
    Ref<Label> orderText, valueText, abilityText, generationText;
    Ref<ButtonPlus> button;
    Ref<PetLevelStar> petLevelStar;

 private:
    void HideMarks();
    void Describe(std::string newGuid, int newElement);
    void ShowStars(int level);
    Task<> ShowPictures(std::string picture, std::string frame = {}, std::string strategy = {}, std::string tag = {});
};

}  // namespace client
