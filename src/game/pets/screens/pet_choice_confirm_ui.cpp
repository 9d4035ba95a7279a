/*
 * Shows the chosen materials and their coin cost, and runs the caller's action only through the
 * confirm button. ShowAsync checks its input, sets up the texts and buttons, then hands the icons'
 * loading tasks to Open.
 */
#include "game/pets/screens/pet_choice_confirm_ui.h"

#include "core/number_tools.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/widgets/material_icon.h"

namespace client {

REGISTER(PetChoiceConfirmUI)

Task<> PetChoiceConfirmUI::ShowAsync(AwakeningMaterials selectedCandidates, int coinCost, bool hasEnoughCoin,
                                     std::function<void()> sourceConfirmAction) {
    if (selectedCandidates.empty() || !std::ranges::all_of(selectedCandidates, IsValidMaterial))
        throw std::logic_error("[PetChoiceConfirmUI] 覺醒祭品數量或素材識別不完整");
    // Remembered once, before the first red: read again at a later showing, the red might be taken
    // for the default.
    if (!coinCostDefaultColor) coinCostDefaultColor = coinCostText->GetColor();
    coinCostText->SetText(UnitConverter::NumUnitToString(coinCost));
    coinCostText->SetColor(hasEnoughCoin ? *coinCostDefaultColor : Color(1, 0, 0));
    Extensions::On(*closeButton, [this] { Close(); });
    // The action is captured by value, since the tap can come after ShowAsync has ended.
    Extensions::On(
        *confirmButton,
        [this, sourceConfirmAction] {
            CloseAfter([sourceConfirmAction] {
                sourceConfirmAction();
                return Task<>();
            }).Forget();
        },
        ButtonClickSoundType::Confirm);

    std::vector<Task<>> pictures;
    petItems.Fill(selectedCandidates, [&](MaterialIcon& icon, const AwakeningMaterialCandidate& material) {
        icon.button->SwitchOn(false);
        pictures.push_back(icon.ShowAsync(material));
    });
    co_await Open(std::move(pictures));
}

}  // namespace client
