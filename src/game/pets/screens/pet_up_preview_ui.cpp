/*
 * Shows a kind of pet at whichever star the player leafs to, without changing anything he owns.
 * PrepareAsync must finish for a kind before Show opens the panel for it; it collects the bonuses
 * of all stars in advance, so the arrows only read from memory.
 */
#include "game/pets/screens/pet_up_preview_ui.h"

#include <stdexcept>

#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/widgets/beast_info.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/icons/pet_level_star.h"

namespace client {

REGISTER(PetUpPreviewUI)

void PetUpPreviewUI::Created() {
    Extensions::On(*leftArrowButton, [this] { SetPreviewStar(previewStar - 1); });
    Extensions::On(*rightArrowButton, [this] { SetPreviewStar(previewStar + 1); });
    Extensions::On(*closeButton, [this] { Close(); });
}

Task<> PetUpPreviewUI::PrepareAsync(std::string petId, int awakeningStar) {
    const auto run = preparations.Begin();
    // Cleared before anything can fail or wait. After an exception it stays empty, and Show
    // refuses to open.
    preparedPetId.clear();
    Close();
    const PetSpiritData spirit(petId);
    for (int star = 0; star <= PetSpiritData::maxLevel; ++star) {
        const auto bonuses = spirit.TryGetCumulativeAttributeBonuses(star);
        if (!bonuses)
            throw std::runtime_error(Format("[PetUpPreviewUI] 覺醒六圍準備失敗：petId={0}, star={1}", petId, star));
        bonusesByStar[size_t(star)] = *bonuses;
    }
    currentStar = std::clamp(awakeningStar, 0, PetSpiritData::maxLevel);
    previewPet = Pet(petId, PetSpiritData::GetAbilityLevel(currentStar));
    co_await beastInfo->SetUpAsync(previewPet, true);
    // A run that a later call has replaced must not report its kind as ready, since the shared
    // fields now belong to the later one.
    if (run) preparedPetId = petId;
}

void PetUpPreviewUI::Show(const std::string& petId) {
    if (preparedPetId != petId)
        return Log::Error("[PetUpPreviewUI] 預覽尚未完成：prepared={}, selected={}", preparedPetId, petId);
    // Each opening starts again at the star reached, wherever the player had leafed to before.
    SetPreviewStar(currentStar);
    Object().SetActive(true);
}

void PetUpPreviewUI::SetPreviewStar(int star) {
    // Keeps the index into bonusesByStar valid: a step left from 0 asks for -1 and gets 0.
    previewStar = std::clamp(star, 0, PetSpiritData::maxLevel);
    previewPet.SetAbilityLevel(PetSpiritData::GetAbilityLevel(previewStar));
    beastInfo->SetAbility(previewPet);
    starLevelDisplay->SetLevelStar(previewStar);
    starNowText->SetText(ToText(previewStar));
    leftArrowButton->Object().SetActive(previewStar > 0);
    rightArrowButton->Object().SetActive(previewStar < PetSpiritData::maxLevel);
    const auto& bonuses = bonusesByStar[size_t(previewStar)];
    for (size_t i = 0; i < bonuses.size(); ++i) stateValueTexts[i]->SetText(Format("+{0}", bonuses[i]));
}

}  // namespace client
