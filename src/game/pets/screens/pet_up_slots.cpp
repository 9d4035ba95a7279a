/*
 * Lets the player fill the slots with the materials for the next star and start the awakening. The
 * chosen materials live in two lists, originals and others, which together follow the order of the
 * slots; the picker replaces both at once through PutIn. Whatever the player owns can change while
 * a dialog is open, so the lists are checked against fresh candidates before the picker, before
 * the question and again after it. Refresh derives the button, the costs and the dots from the
 * lists and must follow each change to them.
 */
#include "game/pets/screens/pet_up_slots.h"

#include <ranges>

#include "core/number_tools.h"
#include "core/popup_text.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "game/eggs/screens/hatchery_actions.h"
#include "game/pets/pet.h"
#include "game/pets/screens/pet_choice_confirm_ui.h"
#include "game/pets/screens/pet_dual_choice_ui.h"
#include "game/pets/screens/pet_up_result.h"
#include "meta/inventory/owned_amounts.h"

namespace client {

REGISTER(PetUpSlot)
REGISTER(PetUpSlots)

namespace {

using Type = AwakeningMaterialRequirementType;

bool IsGone(const AwakeningMaterialCandidate& material) {
    return !material.IsMaterialAvailable();
}

/// Whether the player can still spend it: he may have marked it meanwhile, or given it something to do.
bool IsOffered(const AwakeningMaterialCandidate& material, const AwakeningMaterials& offered) {
    if (IsGone(material)) return false;
    if (material.pet && (*Player().pets.Find(material.pet->guid))->tag != 0) return false;
    // Compared by key, because the offered list may have been built anew since the material was
    // chosen.
    return std::ranges::count(offered, material.SelectionKey(), &AwakeningMaterialCandidate::SelectionKey) > 0;
}

}  // namespace

void PetUpSlots::Created() {
    // Taken before the first Refresh, which may turn the text red and so lose the colour to return
    // to.
    awakeningCoinCostDefaultColor = awakeningCoinCostText->GetColor();
    Extensions::On(*awakeningConfirmButton, [this] { AskToAwaken(); });
    subscriptions.Listen<&PetUpSlots::OnAmounts>(amountsChanged);
}

Task<> PetUpSlots::Show(std::shared_ptr<const PetUpKind> kind) {
    // Comes before the change of kind: an open picker could otherwise put materials for the former
    // kind into the new slots.
    Leave();
    shown = std::move(kind);
    // A copy of its own, since OnAmounts renews the candidates while the snapshot stays as it was.
    requirement = shown ? shown->requirement : AwakeningRequirement();
    originals.clear();
    others.clear();
    auto pictures = ShowSlots();
    awakeningSourceScroll->SetPosition({0, 1});
    return pictures;
}

void PetUpSlots::Leave() {
    petDualChoiceUI->Close();
    petChoiceConfirmUI->Close();
}

/// In the order of the slots.
AwakeningMaterials PetUpSlots::Chosen() const {
    auto all = originals;
    all.insert(all.end(), others.begin(), others.end());
    return all;
}

bool PetUpSlots::HasEnoughCoin() const {
    return Player().coin >= requirement.CoinCount;
}

// ---- the slots

/// Over when the pictures are there.
Task<> PetUpSlots::ShowSlots() {
    std::vector<Task<>> pictures;
    slots.Fill(std::views::iota(0, requirement.TotalCount()),
               [&](PetUpSlot& slot, int place) { pictures.push_back(ShowSlot(slot, place)); });
    // Only after Fill, because the dots are set on the slots that exist now. It does not wait for
    // the pictures.
    Refresh();
    return All(std::move(pictures));
}

/// What the player has put there, or what belongs there.
Task<> PetUpSlots::ShowSlot(PetUpSlot& slot, int place) {
    const auto& need = requirement;
    const bool isOriginal = place < need.OriginalCount;
    const auto& chosen = isOriginal ? originals : others;
    // With an OriginalCount of 1, place 0 reads originals[0], and place 2 reads others[1]. A place
    // beyond the end of its list is an empty slot.
    const auto index = size_t(isOriginal ? place : place - need.OriginalCount);
    const auto* material = index < chosen.size() ? &chosen[index] : nullptr;

    // An original slot states the generation it wants, any other the combat power, if more than 0
    // is asked. An item has neither, so the condition disappears once one lies there.
    const bool hasCondition = isOriginal || need.OtherPetCombat > 0, isItem = material && !material->pet;
    slot.conditionText->SetText(isOriginal ? Text("pet_generation01", need.OriginalGeneration)
                                           : ToText(need.OtherPetCombat));
    slot.conditionText->Object().Parent()->SetActive(hasCondition && !isItem);
    slot.powerIcon->SetActive(!isOriginal);
    Extensions::On(*slot.icon->button, [this] { ChooseMaterials(); });

    if (material) return slot.icon->ShowAsync(*material);
    if (isOriginal) return slot.icon->ShowWantedAsync(*shown->pet);
    return slot.icon->ShowWantedAsync(need.OtherPetElement, need.OtherPetRarity);
}

/// What he has won meanwhile can be chosen, too. What is in the slots stays there.
void PetUpSlots::OnAmounts() {
    // If the lookup gives nothing, the former requirement stays. Refresh runs all the same, as a
    // chosen material may be gone or the coins may have changed.
    if (const auto now = shown ? shown->spirit.TryGetAwakeningRequirement(shown->star) : std::nullopt)
        requirement = *now;
    Refresh();
}

/// All that depends on what the player has chosen and still owns.
void PetUpSlots::Refresh() {
    const auto& need = requirement;
    const auto filled = std::ranges::count_if(Chosen(), std::not_fn(IsGone));
    // Without a kind nothing is filled, and the test for more than 0 keeps the button off even if
    // nothing is needed. If three are needed and one of three chosen is gone, filled is 2 and the
    // button goes off, too.
    const bool isReady = filled > 0 && filled == need.TotalCount() && !petUpResult->IsBusy();
    awakeningRequirementNowText->SetText(ToText(filled));
    awakeningRequirementMaxText->SetText(ToText(need.TotalCount()));
    awakeningConfirmButton->SetInteractable(isReady);
    awakeningConfirmButtonBackground->SetActive(isReady);
    awakeningCoinCostText->SetText(UnitConverter::NumUnitToString(need.CoinCount));
    awakeningCoinCostText->SetColor(HasEnoughCoin() ? awakeningCoinCostDefaultColor : Color(1, 0, 0));
    RefreshNotices();
}

/// A dot stands on each empty slot as long as there is something left for it.
void PetUpSlots::RefreshNotices() {
    const auto& need = requirement;
    const auto taken = Chosen();
    // Taken covers both lists, so a material lying in an original slot is not free for the other
    // slots either.
    const auto isFree = [&](const AwakeningMaterialCandidate& material) {
        return !IsGone(material) &&
               !std::ranges::count(taken, material.SelectionKey(), &AwakeningMaterialCandidate::SelectionKey);
    };
    const bool hasOriginal = std::ranges::any_of(need.OriginalMaterialCandidates, isFree);
    const bool hasOther = std::ranges::any_of(need.OtherMaterialCandidates, isFree);
    for (int place = 0; place < int(slots.Size()); ++place) {
        // Negative for the original slots. With an OriginalCount of 1 and one other material
        // chosen, place 1 gives 0 and is filled, while place 2 gives 1 and may have a dot.
        const int otherPlace = place - need.OriginalCount;
        slots[size_t(place)].noticeItem->SetActive(otherPlace < 0 ? hasOriginal && place >= int(originals.size())
                                                                  : hasOther && otherPlace >= int(others.size()));
    }
}

/// Every slot opens the same picker, with what is in all of them and still there.
void PetUpSlots::ChooseMaterials() {
    if (!shown || petUpResult->IsBusy()) return;
    // The result does not matter here: the picker opens either way, but with lists that hold only
    // what can still be spent.
    CheckMaterials();
    petDualChoiceUI
        ->ShowAsync(shown->pet, requirement, originals, others,
                    [this](auto copies, auto rest) { return PutIn(std::move(copies), std::move(rest)); })
        .Forget();
}

Task<> PetUpSlots::PutIn(AwakeningMaterials copies, AwakeningMaterials rest) {
    originals = std::move(copies);
    others = std::move(rest);
    // Something may have been used up while the picker was open, so the lists are cleaned before
    // the slots are drawn from them.
    for (auto* chosen : {&originals, &others}) std::erase_if(*chosen, IsGone);
    return ShowSlots();
}

// ---- the awakening

void PetUpSlots::AskToAwaken() {
    if (!CheckAll()) return;
    petChoiceConfirmUI
        ->ShowAsync(Chosen(), requirement.CoinCount, HasEnoughCoin(),
                    [this] {
                        // Checked again, because materials and the room for an egg may have
                        // changed while the question stood open. Coins are not part of CheckAll;
                        // the dialog is told whether they suffice.
                        if (CheckAll()) Awaken().Forget();
                    })
        .Forget();
}

/// Whether nothing stands against it. Else the player is told what does.
bool PetUpSlots::CheckAll() {
    // The button must be asked first: Refresh turns it off when there is no kind, and
    // CheckMaterials reads shown without testing it.
    if (!awakeningConfirmButton->IsInteractable() || !CheckMaterials()) return false;
    if (!PetSpiritData::IsAwakeningQuestUnlocked(shown->star)) {
        ShowPopupText(Text("newbie_PetUpgrade_hint"));
        return false;
    }
    // Exactly 1 means that this very awakening brings the egg, which needs an empty box. With 2 or
    // more to go, or none, no room is needed.
    const bool bringsEgg = PetSpiritData::GetRemainingStarsForEgg(shown->star) == 1;
    return !bringsEgg || HatcheryActions::CheckEmptyBox();
}

/// Takes out of the slots what can no longer be spent. False when there was something like that.
bool PetUpSlots::CheckMaterials() {
    // If the lookup gives nothing, the default offers no candidates, and all the slots are
    // emptied.
    const auto now = shown->spirit.TryGetAwakeningRequirement(shown->star).value_or(AwakeningRequirement());
    const auto takeOut = [](AwakeningMaterials& chosen, const AwakeningMaterials& offered) {
        return std::erase_if(chosen, [&](const auto& material) { return !IsOffered(material, offered); });
    };
    // Added rather than joined by a logical or, so that the second list is cleaned even when the
    // first has lost something.
    const auto gone = takeOut(originals, now.OriginalMaterialCandidates) + takeOut(others, now.OtherMaterialCandidates);
    if (gone == 0) return true;
    Log::Warning("[PetUpUI] 覺醒素材狀態已變更，請重新選材：petId={}", shown->spirit.Id());
    // The question lists materials that have just been taken out, so it must not be answered any
    // more.
    petChoiceConfirmUI->Close();
    ShowSlots().Forget();
    return false;
}

/// Nothing can be chosen until the player has seen all that came of it.
Task<> PetUpSlots::Awaken() {
    std::vector<std::string> materials;
    for (const auto& material : Chosen()) materials.push_back(material.PacketValue());
    // Runs up to its first wait at once and is busy by then, so the Refresh that follows turns the
    // button off.
    const auto awakening = petUpResult->Awaken(shown, std::move(materials));
    Refresh();
    // The screen may be destroyed during the wait, so the end of the scope tests this reference
    // instead of using the bare pointer. It also runs when the awakening throws, and by then
    // petUpResult is no longer busy.
    const Ref<PetUpSlots> self = this;
    const ScopeExit end([self] {
        if (self) self->Refresh();
    });
    co_await awakening;
}

// ---- the guide

Control* PetUpSlots::GuideControl(PlotGuideTargetId target) const {
    const bool isCovered = petDualChoiceUI->Object().IsActive() || petChoiceConfirmUI->Object().IsActive();
    const auto& need = requirement;
    // Gives the first empty slot of a group, or null when the group is full or a dialog lies over
    // it. With one original slot and one of two others filled, first is 1 and filled is 1, which
    // leads to slot 2.
    const auto slotAt = [&](size_t filled, int count, int first) -> Control* {
        if (isCovered || int(filled) >= count) return nullptr;
        const auto& button = slots[size_t(first) + filled].icon->button;
        return button->Object().IsActive() ? button.Get() : nullptr;
    };
    switch (target) {
        case PlotGuideTargetId::PetUpOriginalSlot:
            return slotAt(originals.size(), need.OriginalCount, 0);
        case PlotGuideTargetId::PetUpOtherSlot:
            return slotAt(others.size(), need.OtherPetCount, need.OriginalCount);
        case PlotGuideTargetId::PetUpChoicePet:
            return petDualChoiceUI->GuideOriginalCandidateButton();
        case PlotGuideTargetId::PetUpOtherMaterialToggle:
            return petDualChoiceUI->GuideOtherToggle();
        case PlotGuideTargetId::PetUpOtherMaterial:
            return petDualChoiceUI->GuideOtherCandidateButton();
        case PlotGuideTargetId::PetUpChoiceConfirm:
            return petDualChoiceUI->GuideConfirmButton();
        case PlotGuideTargetId::PetUpAwakenConfirm:
            // Named only while it can be pressed, so the guide gets null as long as slots are
            // empty or an awakening runs.
            return !isCovered && awakeningConfirmButton->Object().IsActive() && awakeningConfirmButton->IsInteractable()
                       ? awakeningConfirmButton.Get()
                       : nullptr;
        case PlotGuideTargetId::PetUpConfirmPageConfirm:
            return petChoiceConfirmUI->GuideIsShowing() ? petChoiceConfirmUI->GuideConfirmButton() : nullptr;
        default:
            return nullptr;
    }
}

}  // namespace client
