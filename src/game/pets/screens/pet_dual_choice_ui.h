#pragma once

#include "engine/ui/template_rows.h"
#include "game/pets/screens/material_picker.h"
#include "game/pets/widgets/material_icon.h"
#include "ui/framework/neighbours.h"

namespace engine {
class Dropdown;
class Label;
class Toggle;
}  // namespace engine

namespace client {

class CountAdjust;

/// Chooses all that an awakening consumes: on one page copies of the pet itself, on the other one other pets, and on
/// both of them items that stand in for pets.
class PetDualChoiceUI : public MaterialPicker, public INormalBlockBlankClose {
    DESCRIBE(PetDualChoiceUI, MaterialPicker,
             FIELDS(leftPetScroll, leftPetItemGroup, leftPetItemTemplate, rightPetItemTemplate, leftSelectionNowText,
                    rightSelectionNowText, leftSelectionMaxText, rightSelectionMaxText, rightPetScroll,
                    candidateItemTemplate, leftEmptyInfo, rightEmptyInfo, originalToggle, otherToggle, orderDropdown,
                    orderDirectionButton, excludeFirstGenerationToggle, materialCountAdjust, closeButton,
                    confirmButton))

 public:
    /// Puts into the slots what was chosen.
    using ConfirmAction = std::function<Task<>(AwakeningMaterials originals, AwakeningMaterials others)>;

    /// Opens it for that pet with what is in the slots already. Over when the player can use it, or has left it.
    Task<> ShowAsync(std::shared_ptr<Pet> sourcePet, AwakeningRequirement requirement, AwakeningMaterials originals,
                     AwakeningMaterials others, ConfirmAction sourceConfirmAction);

    /// A tap beside it leaves it, not the screen below.
    bool TryInvokeNormalBlockBlankClose() override;

    // What the plot guide points at; null while that is not to be pressed.
    Toggle* GuideOtherToggle() const;
    ButtonPlus* GuideConfirmButton() const;
    ButtonPlus* GuideOriginalCandidateButton() const { return FirstCandidateButton(original); }
    ButtonPlus* GuideOtherCandidateButton() const { return FirstCandidateButton(other); }

 private:
    enum class SortMode { Power, Generation };

    /// One page, and the slots beside it.
    struct SelectionPanel {
        TemplateRows<MaterialIcon> slots;
        const Ref<Label>&now, &max;
        const Ref<SceneObject>& emptyInfo;
        MaterialChoice choice = {};
    };

    std::vector<MaterialChoice*> Choices() override { return {&original.choice, &other.choice}; }
    void Refresh() override;
    void Bind();

    std::vector<Task<>> ShowSlots(SelectionPanel& panel);
    void ShowCandidates();
    AwakeningMaterials VisibleCandidates() const;
    void MarkCandidate(MaterialIcon& icon, const AwakeningMaterialCandidate& material) const;
    void TapCandidate(const AwakeningMaterialCandidate& material);
    void TakeBack(SelectionPanel& panel, const AwakeningMaterialCandidate& material);
    void SwitchPanel(SelectionPanel& panel);
    bool GuideIsFree() const;
    ButtonPlus* FirstCandidateButton(const SelectionPanel& panel) const;

    void Sort();
    void ShowFromTop();
    void OnSortChanged(int index);
    void ToggleSortDirection();
    void ToggleFirstGenerationFilter(bool isExcluded);

    void ToggleItem(const std::string& itemId);
    AwakeningMaterials FreeUnits(const std::string& itemId) const;
    void RefreshMaterialQuantity();
    void OnMaterialQuantityChanged();

    Ref<ScrollArea> leftPetScroll;
    Ref<SceneObject> leftPetItemGroup, leftEmptyInfo, rightEmptyInfo;
    Ref<MaterialIcon> leftPetItemTemplate, rightPetItemTemplate, candidateItemTemplate;
    Ref<Label> leftSelectionNowText, rightSelectionNowText, leftSelectionMaxText, rightSelectionMaxText;
    Ref<MaterialGrid> rightPetScroll;
    Ref<Toggle> originalToggle, otherToggle, excludeFirstGenerationToggle;
    Ref<Dropdown> orderDropdown;
    Ref<ButtonPlus> orderDirectionButton, closeButton, confirmButton;
    Ref<CountAdjust> materialCountAdjust;

    std::shared_ptr<Pet> requirementPet;
    AwakeningRequirement displayRequirement;
    SelectionPanel original{TemplateRows(leftPetItemTemplate), leftSelectionNowText, leftSelectionMaxText,
                            leftEmptyInfo};
    SelectionPanel other{TemplateRows(rightPetItemTemplate), rightSelectionNowText, rightSelectionMaxText,
                         rightEmptyInfo};
    SelectionPanel* active = &original;
    ConfirmAction confirmAction;

    SortMode sortMode = SortMode::Power;
    bool sortDescending = false;
    std::string quantityItemId;  // the item whose number the player is changing, or none
};

}  // namespace client
