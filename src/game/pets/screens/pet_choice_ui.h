#pragma once

#include "game/pets/screens/material_picker.h"
#include "game/pets/widgets/material_icon.h"

namespace engine {
class Label;
}

namespace client {

/// Chooses materials for an awakening out of one list.
class PetChoiceUI : public MaterialPicker {
    DESCRIBE(PetChoiceUI, MaterialPicker,
             FIELDS(petScroll, ROW(petItemTemplate), emptyInfo, selectionNowText, selectionMaxText, closeButton,
                    confirmButton))

 public:
    using ConfirmAction = std::function<Task<>(AwakeningMaterials selected)>;

    /// Offers these, of which some may be chosen already. Others are spent in the same awakening, but not chosen here.
    /// Over when the player can use it, or has left it.
    Task<> ShowAsync(AwakeningMaterials candidates, int maxSelectionCount, AwakeningMaterials selected,
                     AwakeningMaterials occupiedCandidates, ConfirmAction sourceConfirmAction);

    ButtonPlus* GuideConfirmButton() const { return GuideIsShowing() ? confirmButton.Get() : nullptr; }
    ButtonPlus* GuideFirstCandidateButton() const;

 private:
    std::vector<MaterialChoice*> Choices() override { return {&choice, &occupied}; }
    void Refresh() override;
    void Tap(const AwakeningMaterialCandidate& material);

    Ref<MaterialGrid> petScroll;
    Ref<MaterialIcon> petItemTemplate;
    Ref<SceneObject> emptyInfo;
    Ref<Label> selectionNowText, selectionMaxText;
    Ref<ButtonPlus> closeButton, confirmButton;

    MaterialChoice choice, occupied;
};

}  // namespace client
