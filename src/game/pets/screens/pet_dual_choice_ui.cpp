/*
 * Fills two sets of awakening slots out of one candidate grid. ShowAsync checks both selections,
 * stores them, binds the controls, sorts the offers and waits for Open with the pictures of slots
 * and grid. active points at the panel whose offers the grid shows, and what one panel has chosen
 * is kept out of the other's candidates. Item taps, the counter and emptied slots change a panel's
 * choice and end in Refresh, which redraws everything from the two choices. quantityItemId names
 * the item the counter works on.
 */
#include "game/pets/screens/pet_dual_choice_ui.h"

#include <ranges>
#include <set>

#include "core/settings/local_record.h"
#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "meta/inventory/packet_data.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/count_adjust.h"

namespace client {

REGISTER(PetDualChoiceUI)

namespace {

/// Whether someone hides pets of the first generation is kept for each account.
std::string FilterKey() {
    const auto& account = PlayerSetting::Login::account;
    // Callers test for the empty key and then neither load nor save.
    return account.empty() ? "" : "PetDualChoiceUI.ExcludeFirstGeneration." + account;
}

}  // namespace

Task<> PetDualChoiceUI::ShowAsync(std::shared_ptr<Pet> sourcePet, AwakeningRequirement requirement,
                                  AwakeningMaterials originals, AwakeningMaterials others,
                                  ConfirmAction sourceConfirmAction) {
    // Both are built as locals, so that the throw below leaves the members as they were.
    MaterialChoice left, right;
    left.Offer("[PetDualChoiceUI] 左側", requirement.OriginalMaterialCandidates, requirement.OriginalCount, originals);
    right.Offer("[PetDualChoiceUI] 右側", requirement.OtherMaterialCandidates, requirement.OtherPetCount, others);
    // One direction is enough: a material in both selections is found from either side.
    if (std::ranges::any_of(originals, [&](const auto& material) { return right.OrderOf(material) > 0; }))
        throw std::logic_error("[PetDualChoiceUI] 同一覺醒素材已同時出現在左右初始選取");

    requirementPet = std::move(sourcePet);
    // Moved after the offers above have read its lists and counts.
    displayRequirement = std::move(requirement);
    confirmAction = std::move(sourceConfirmAction);
    original.choice = std::move(left);
    other.choice = std::move(right);
    quantityItemId.clear();
    Bind();

    // When the requirement asks for no copies of the pet, the left slots and their toggle vanish
    // and the other page opens first.
    const bool hasOriginals = original.choice.most > 0;
    active = hasOriginals ? &original : &other;
    leftPetItemGroup->SetActive(hasOriginals);
    originalToggle->Object().SetActive(hasOriginals);
    otherToggle->SetInteractable(other.choice.most > 0);
    // Set silently, as the handlers bound above would otherwise switch pages in the middle of
    // opening.
    originalToggle->SetOnSilently(hasOriginals);
    otherToggle->SetOnSilently(!hasOriginals);
    excludeFirstGenerationToggle->SetOnSilently(!FilterKey().empty() && LocalRecord::Load<bool>(FilterKey()));

    // Has to come before ShowFromTop, which shows the offers in the order they have by then.
    Sort();
    auto pictures = ShowSlots(original);
    std::ranges::copy(ShowSlots(other), std::back_inserter(pictures));
    // Fills the grid, whose pictures are collected two steps below.
    ShowFromTop();
    leftPetScroll->SetPosition({0, 1});
    std::ranges::copy(rightPetScroll->Pictures(), std::back_inserter(pictures));
    co_await Open(std::move(pictures));
}

void PetDualChoiceUI::Bind() {
    Extensions::On(*closeButton, [this] { Close(); });
    Extensions::On(
        *confirmButton,
        [this] {
            // Copies the action and both selections at the press, so that later changes to the
            // members do not reach it.
            CloseAfter([confirm = confirmAction, originals = original.choice.chosen, others = other.choice.chosen] {
                return confirm(originals, others);
            }).Forget();
        },
        ButtonClickSoundType::Confirm);
    const auto leadsTo = [this](SelectionPanel& panel) {
        // The toggle that goes off reports too and is ignored. The panel is captured by reference,
        // which holds as both panels are members of this screen.
        return [this, &panel](bool isOn) {
            if (isOn) SwitchPanel(panel);
        };
    };
    Extensions::On(*originalToggle, leadsTo(original));
    Extensions::On(*otherToggle, leadsTo(other));

    orderDropdown->SetOptions({Text("PU000095"), Text("pet_up_sort01")});
    orderDropdown->SetValueSilently(int(sortMode));
    // Bind runs at each ShowAsync; without this, a second opening would sort twice for one change.
    orderDropdown->changed.RemoveListeners();
    orderDropdown->changed.Add(&PetDualChoiceUI::OnSortChanged, this);
    Extensions::On(*orderDirectionButton, [this] { ToggleSortDirection(); });
    Extensions::On(*excludeFirstGenerationToggle, [this](bool isOn) { ToggleFirstGenerationFilter(isOn); });
    materialCountAdjust->updateHandler = [this] { OnMaterialQuantityChanged(); };

    rightPetScroll->fill = [this](MaterialIcon& icon, const auto& material) { MarkCandidate(icon, material); };
    rightPetScroll->tapped = [this](const auto& material) { TapCandidate(material); };
    rightPetScroll->held = ShowPetDetail;
}

/// Pets come first among what is chosen, so they are also what gives way to others.
void PetDualChoiceUI::Refresh() {
    const auto isPet = [](const auto& material) { return material.pet != nullptr; };
    // Stable, so each kind keeps its own order: item A, pet B, item C, pet D become B, D, A, C.
    // The slot numbers follow this new order.
    for (auto* choice : Choices()) std::ranges::stable_partition(choice->chosen, isPet);
    ShowSlots(original);
    ShowSlots(other);
    ShowCandidates();
    RefreshMaterialQuantity();
}

// ---- slots

std::vector<Task<>> PetDualChoiceUI::ShowSlots(SelectionPanel& panel) {
    std::vector<Task<>> pictures;
    const auto& [offered, chosen, most] = panel.choice;
    // Makes a slot for each place allowed, not for each material chosen: with most 3 and one
    // chosen, place 0 is filled and places 1 and 2 show what is wanted.
    panel.slots.Fill(std::views::iota(0, most), [&](MaterialIcon& slot, int place) {
        const bool isTaken = place < int(chosen.size());
        slot.button->SwitchOn(isTaken);
        if (isTaken) {
            const auto& material = chosen[size_t(place)];
            pictures.push_back(slot.ShowAsync(material));
            slot.Mark(place + 1);
            // The handlers hold a copy of the material, because chosen is reordered and shortened
            // while the slots stay.
            Extensions::On(*slot.button, [this, &panel, material] { TakeBack(panel, material); },
                           ButtonClickSoundType::Common,
                           {.longPress = [material] { ShowPetDetail(material); }, .holdTime = 0.5f});
        } else if (&panel == &original) {
            // An empty slot on the left asks for the pet itself, one on the right for an element
            // and a rarity.
            pictures.push_back(slot.ShowWantedAsync(*requirementPet));
        } else {
            pictures.push_back(
                slot.ShowWantedAsync(displayRequirement.OtherPetElement, displayRequirement.OtherPetRarity));
        }
    });
    panel.now->SetText(ToText(chosen.size()));
    panel.now->SetColor(panel.choice.IsFull() ? Color(0, 1, 0) : Color(1, 0, 0));
    panel.max->SetText(ToText(most));
    return pictures;
}

void PetDualChoiceUI::TakeBack(SelectionPanel& panel, const AwakeningMaterialCandidate& material) {
    quantityItemId.clear();
    panel.choice.Remove(material);
    Refresh();
}

// ---- candidates

void PetDualChoiceUI::SwitchPanel(SelectionPanel& panel) {
    // Returning early keeps the scroll position when the page is already open, and keeps a page
    // without slots closed.
    if (active == &panel || panel.choice.most < 1) return;
    active = &panel;
    ShowFromTop();
}

void PetDualChoiceUI::ShowFromTop() {
    quantityItemId.clear();
    RefreshMaterialQuantity();
    ShowCandidates();
    auto* area = rightPetScroll->Object().GetAbove<ScrollArea>();
    // Stopped first, or a scroll still under way would carry the list off the top again.
    area->StopMovement();
    area->SetPosition({0, 1});
}

void PetDualChoiceUI::ShowCandidates() {
    auto visible = VisibleCandidates();
    // The grid is shared, so the page that is not active must hide its own notice.
    for (const auto* panel : {&original, &other}) panel->emptyInfo->SetActive(panel == active && visible.empty());
    excludeFirstGenerationToggle->Object().SetActive(active == &other);
    rightPetScroll->Show(std::move(visible));
}

/// Each pet that is not chosen on the other page, and each item once.
AwakeningMaterials PetDualChoiceUI::VisibleCandidates() const {
    const bool isOther = active == &other, hidesFirst = isOther && excludeFirstGenerationToggle->IsOn();
    const auto& elsewhere = isOther ? original.choice : other.choice;
    std::set<std::string> items;
    AwakeningMaterials visible;
    for (const auto& material : active->choice.offered) {
        if (hidesFirst && material.pet && material.pet->generation == 1) continue;
        if (elsewhere.OrderOf(material) > 0 || !material.IsMaterialAvailable()) continue;
        // insert succeeds for the first unit of an item, which then stands for all of them. The
        // checks above have to come earlier: if unit 0 is chosen on the other page, unit 1 still
        // gets the item its cell.
        if (material.pet || items.insert(material.itemId).second) visible.push_back(material);
    }
    return visible;
}

void PetDualChoiceUI::MarkCandidate(MaterialIcon& icon, const AwakeningMaterialCandidate& material) const {
    const auto& choice = active->choice;
    if (material.pet) {
        icon.Mark(choice.OrderOf(material));
        if (sortMode == SortMode::Generation)
            icon.beast->valueText->SetText(Text("pet_generation01", material.pet->generation));
        return;
    }
    // Shows how many the player owns, not how many units are offered or left.
    icon.item->SetAmount(Player().packetData->AmountOf(material.itemId), false);
    const auto units = choice.UnitsOf(material.itemId);
    // One cell stands for all units, so a single number fits just one chosen unit; with none
    // chosen the mark is 0.
    if (units.size() > 1)
        icon.MarkSeveral();
    else
        icon.Mark(units.empty() ? 0 : choice.OrderOf(units.front()));
}

void PetDualChoiceUI::TapCandidate(const AwakeningMaterialCandidate& material) {
    if (!material.pet) return ToggleItem(material.itemId);
    quantityItemId.clear();
    RefreshMaterialQuantity();  // now, since the player may be asked first, and say no
    TogglePet(active->choice, material);
}

// ---- order

void PetDualChoiceUI::Sort() {
    using Key = std::tuple<bool, int64_t, int, int, std::string, int>;
    const auto keyOf = [this](const AwakeningMaterialCandidate& material) -> Key {
        // false sorts before true, so items stand ahead of pets in either direction, by id and
        // then by ordinal.
        if (!material.pet) return {false, 0, 0, 0, material.itemId, material.itemOrdinal};
        const Pet& pet = *material.pet;
        const bool byGeneration = sortMode == SortMode::Generation;
        // Negating turns the order round: powers 300 and 500 ascend as they are, while -500 comes
        // before -300. Rarity and power, which settle equal generations, rise in both directions,
        // and the guid settles the rest.
        const int64_t value = byGeneration ? pet.generation : pet.Power();
        return {true,
                sortDescending ? -value : value,
                byGeneration ? pet.data.Rarity() : 0,
                byGeneration ? pet.Power() : 0,
                pet.guid,
                0};
    };
    // Sorts both pages, so that switching between them needs no sorting.
    for (auto* choice : Choices()) {
        std::vector<std::pair<Key, AwakeningMaterialCandidate>> keyed;
        // The key is complete before the material is moved from: std::move is a mere cast, and the
        // pair is built inside emplace_back. Each key is computed once, not at each comparison.
        for (auto& material : choice->offered) keyed.emplace_back(keyOf(material), std::move(material));
        std::ranges::stable_sort(keyed, {}, [](const auto& entry) -> const Key& { return entry.first; });
        for (size_t i = 0; i < keyed.size(); ++i) choice->offered[i] = std::move(keyed[i].second);
    }
}

void PetDualChoiceUI::OnSortChanged(int index) {
    // The index follows the options set in Bind, which must keep the order of SortMode.
    sortMode = SortMode(index);
    Sort();
    ShowFromTop();
}

void PetDualChoiceUI::ToggleSortDirection() {
    sortDescending = !sortDescending;
    if (auto* icon = orderDirectionButton->Object().FindDeep("Icon"))
        icon->GetTransform().SetLocalAngles({0, 0, sortDescending ? 180 : 0});
    Sort();
    ShowFromTop();
}

void PetDualChoiceUI::ToggleFirstGenerationFilter(bool isExcluded) {
    // Without an account the filter still works on this screen but is not remembered.
    if (!FilterKey().empty()) LocalRecord::Save(FilterKey(), isExcluded);
    ShowFromTop();
}

// ---- items

/// All of its units that were chosen go, or the first one comes.
void PetDualChoiceUI::ToggleItem(const std::string& itemId) {
    // Set before Refresh, which shows the counter for this item if units of it are chosen.
    quantityItemId = itemId;
    auto& choice = active->choice;
    // Both lists are taken before anything is removed. units therefore still tells below whether
    // the item was chosen, and a tap that clears it does not add a unit again.
    const auto units = choice.UnitsOf(itemId), free = FreeUnits(itemId);
    for (const auto& unit : units) choice.Remove(unit);
    if (units.empty() && !free.empty()) choice.Add(free.front());
    Refresh();
}

AwakeningMaterials PetDualChoiceUI::FreeUnits(const std::string& itemId) const {
    AwakeningMaterials units;
    for (const auto& material : active->choice.offered) {
        // Asks both pages, as the same unit may be offered on each.
        const bool isChosen = original.choice.OrderOf(material) > 0 || other.choice.OrderOf(material) > 0;
        if (material.itemId == itemId && !material.pet && !isChosen && material.IsMaterialAvailable())
            units.push_back(material);
    }
    return units;
}

void PetDualChoiceUI::RefreshMaterialQuantity() {
    const auto& choice = active->choice;
    const int count = int(choice.UnitsOf(quantityItemId).size());
    materialCountAdjust->Object().SetActive(count > 0);
    // With the last unit gone the counter is hidden and forgets its item.
    if (count == 0) return quantityItemId.clear();
    const int room = choice.most - int(choice.chosen.size()), free = int(FreeUnits(quantityItemId).size());
    // The upper limit is what is chosen plus what still fits and is free. With 5 slots, 3 taken, 2
    // of them by this item, and 4 free units, it is 2 + min(2, 4) = 4.
    materialCountAdjust->SetCount(count, count + std::min(room, free), 1);
}

void PetDualChoiceUI::OnMaterialQuantityChanged() {
    auto& choice = active->choice;
    auto units = choice.UnitsOf(quantityItemId);
    // At least 1, so the counter cannot clear the item; a tap on its cell does that.
    const size_t wanted = size_t(std::max(materialCountAdjust->Count(), 1));
    if (units.empty() || units.size() == wanted) return;  // the latter when it is only told the number
    // Units leave from the end of the list: going from 4 to 2 removes the fourth and then the
    // third. The loop below then stops at once, since the number is reached.
    for (; units.size() > wanted; units.pop_back()) choice.Remove(units.back());
    for (const auto& unit : FreeUnits(quantityItemId)) {
        // A full page ends the adding even if the counter asks for more; Refresh then sets the
        // counter to the number reached.
        if (units.size() >= wanted || choice.IsFull()) break;
        choice.Add(unit);
        units.push_back(unit);
    }
    Refresh();
}

bool PetDualChoiceUI::TryInvokeNormalBlockBlankClose() {
    if (!GuideIsShowing() || !closeButton->IsInteractable()) return false;
    // Takes the same way as a press on the button, so the handler from Bind runs.
    closeButton->clicked();
    return true;
}

// ---- guide

bool PetDualChoiceUI::GuideIsFree() const {
    return GuideIsShowing() && !UI().CheckIsShowing(UIType::ConfirmMessage);
}

Toggle* PetDualChoiceUI::GuideOtherToggle() const {
    // Points at the other page once all the left slots are filled.
    const bool isOnPage = GuideIsFree() && otherToggle->IsInteractable() && original.choice.IsFull();
    return isOnPage ? otherToggle.Get() : nullptr;
}

ButtonPlus* PetDualChoiceUI::GuideConfirmButton() const {
    return GuideIsFree() && original.choice.IsFull() && other.choice.IsFull() ? confirmButton.Get() : nullptr;
}

ButtonPlus* PetDualChoiceUI::FirstCandidateButton(const SelectionPanel& panel) const {
    // Both pages share the grid, so its first cell counts for a panel just while that panel is
    // active. There may be no cell at all, hence the test below.
    const auto* cell = GuideIsFree() && active == &panel ? rightPetScroll->CellOf(0) : nullptr;
    return cell ? cell->Get<MaterialIcon>()->button.Get() : nullptr;
}

}  // namespace client
