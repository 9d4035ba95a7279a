#pragma once

#include <optional>

#include "engine/base/color.h"
#include "engine/ui/template_rows.h"
#include "game/pets/material_choice.h"
#include "game/pets/screens/prepared_panel.h"

namespace engine {
class Label;
}

namespace client {

class ButtonPlus;
class MaterialIcon;

/// Shows all that an awakening will consume, before it does.
class PetChoiceConfirmUI : public PreparedPanel {
    DESCRIBE(PetChoiceConfirmUI, PreparedPanel, FIELDS(ROW(petItemTemplate), coinCostText, closeButton, confirmButton))

 public:
    /// Over when the player can use it, or has left it.
    Task<> ShowAsync(AwakeningMaterials selectedCandidates, int coinCost, bool hasEnoughCoin,
                     std::function<void()> sourceConfirmAction);
    ButtonPlus* GuideConfirmButton() const { return confirmButton.Get(); }

 private:
    Ref<MaterialIcon> petItemTemplate;
    Ref<Label> coinCostText;
    Ref<ButtonPlus> closeButton, confirmButton;

    TemplateRows<MaterialIcon> petItems{petItemTemplate};
    std::optional<Color> coinCostDefaultColor;  // as it is drawn
};

}  // namespace client
