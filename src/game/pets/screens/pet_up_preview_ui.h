#pragma once

#include <array>

#include "engine/task/generation.h"
#include "engine/task/task.h"
#include "game/pets/pet.h"
#include "game/pets/pet_spirit.h"
#include "ui/framework/panel.h"

namespace engine {
class Label;
}

namespace client {

class BeastInfo;
class ButtonPlus;
class PetLevelStar;

/// Leafs through the stars of a kind of pet: what it can do on each, and what it gains.
class PetUpPreviewUI : public Panel {
    DESCRIBE(PetUpPreviewUI, Panel,
             FIELDS(beastInfo, leftArrowButton, rightArrowButton, closeButton, starLevelDisplay, starNowText,
                    COUNT(stateValueTexts, 6)))

 public:
    /// Closes it, and gets it ready to open for that kind at the star that the player has reached.
    Task<> PrepareAsync(std::string petId, int awakeningStar);
    void Show(const std::string& petId);

 private:
    void Created() override;
    void SetPreviewStar(int star);

    Ref<BeastInfo> beastInfo;
    Ref<ButtonPlus> leftArrowButton, rightArrowButton, closeButton;
    Ref<PetLevelStar> starLevelDisplay;
    Ref<Label> starNowText;
    std::vector<Ref<Label>> stateValueTexts;

    std::string preparedPetId;  // empty while it gets ready
    Pet previewPet;
    std::array<PetUpgradeData::Bonuses, PetSpiritData::maxLevel + 1> bonusesByStar{};
    int currentStar = 0, previewStar = 0;
    Generation preparations{this};
};

}  // namespace client
