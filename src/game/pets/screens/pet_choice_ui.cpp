/*
 * Runs the picker whose candidates all stand in one grid. ShowAsync checks the lists in a local
 * MaterialChoice, moves it into the members, wires the buttons and the grid, and waits for Open
 * with the grid's pictures. After that a tap changes choice, and Refresh redraws the grid, the
 * counter and the empty notice from it.
 */
#include "game/pets/screens/pet_choice_ui.h"

#include "engine/scene/register.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(PetChoiceUI)

Task<> PetChoiceUI::ShowAsync(AwakeningMaterials candidates, int maxSelectionCount, AwakeningMaterials selected,
                              AwakeningMaterials occupiedCandidates, ConfirmAction sourceConfirmAction) {
    // Filled as a local, so that the throw below leaves choice and occupied as they were.
    MaterialChoice offered;
    offered.Offer("[PetChoiceUI] ", candidates, maxSelectionCount, selected);
    const auto isOccupied = [&](const auto& material) {
        return std::ranges::count(occupiedCandidates, material.SelectionKey(),
                                  &AwakeningMaterialCandidate::SelectionKey) > 0;
    };
    if (std::ranges::any_of(candidates, isOccupied))
        throw std::logic_error("[PetChoiceUI] 另一類別已占用素材仍出現在目前選取或候選清單");
    choice = std::move(offered);
    // Has chosen entries but no offers; Choices() returns it beside choice.
    occupied = {.chosen = std::move(occupiedCandidates)};

    Extensions::On(*closeButton, [this] { Close(); });
    Extensions::On(
        *confirmButton,
        [this, sourceConfirmAction] {
            // chosen is copied when the button is pressed, so the action gets the selection of
            // that moment.
            CloseAfter([sourceConfirmAction, chosen = choice.chosen] { return sourceConfirmAction(chosen); }).Forget();
        },
        ButtonClickSoundType::Confirm);
    petScroll->fill = [this](MaterialIcon& icon, const auto& material) { icon.Mark(choice.OrderOf(material)); };
    petScroll->tapped = [this](const auto& material) { Tap(material); };
    petScroll->held = ShowPetDetail;
    selectionMaxText->SetText(ToText(choice.most));
    Refresh();
    petScroll->Object().GetAbove<ScrollArea>()->SetPosition({0, 1});
    co_await Open(petScroll->Pictures());
}

void PetChoiceUI::Refresh() {
    petScroll->Show(choice.offered);
    emptyInfo->SetActive(choice.offered.empty());
    selectionNowText->SetText(ToText(choice.chosen.size()));
    selectionNowText->SetColor(choice.IsFull() ? Color(0, 1, 0) : Color(1, 0, 0));
}

void PetChoiceUI::Tap(const AwakeningMaterialCandidate& material) {
    if (material.pet) return TogglePet(choice, material);
    // An order above 0 means it is chosen. Availability is asked just for adding, so a chosen item
    // can be taken back in any case.
    if (choice.OrderOf(material) > 0)
        choice.Remove(material);
    else if (material.IsMaterialAvailable())
        choice.Add(material);
    Refresh();
}

ButtonPlus* PetChoiceUI::GuideFirstCandidateButton() const {
    const auto* cell = GuideIsShowing() ? petScroll->CellOf(0) : nullptr;
    return cell ? cell->Get<MaterialIcon>()->button.Get() : nullptr;
}

}  // namespace client
