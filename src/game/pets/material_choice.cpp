/*
 * Keeps the player's choice of materials for one part of a price. Offer checks and stores the
 * candidates first; Add and Remove then change the chosen ones, which are told apart by their
 * SelectionKey. WillConsumeLastOwnedPet looks across several choices at once and compares them
 * with the pets in Player().
 */
#include "game/pets/material_choice.h"

#include <algorithm>
#include <set>
#include <stdexcept>

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "game/pets/pet.h"

namespace client {

namespace {

std::set<std::string> KeysOf(const AwakeningMaterials& materials) {
    std::set<std::string> keys;
    for (const auto& material : materials) keys.insert(material.SelectionKey());
    return keys;
}

}  // namespace

void MaterialChoice::Offer(const std::string& name, const AwakeningMaterials& materials, int count,
                           const AwakeningMaterials& before) {
    const auto keys = KeysOf(materials), keysBefore = KeysOf(before);
    // A set drops duplicates, so a smaller set of keys means that something was chosen twice.
    if (count < int(before.size()) || keysBefore.size() != before.size() ||
        !std::ranges::all_of(materials, IsValidMaterial) || !std::ranges::all_of(before, IsValidMaterial))
        throw std::logic_error(
            Format("{0}初始選取數量或素材識別不完整：selected={1}, max={2}", name, before.size(), count));
    // includes needs both ranges sorted, which the sets are.
    if (!std::ranges::includes(keys, keysBefore)) throw std::logic_error(name + "初始選取包含候選清單以外的素材");

    // Nothing is stored until all checks have passed, so an error leaves the earlier choice as it
    // was. Only then is dropped what has been spent or is otherwise no longer available.
    const auto isGone = [](const auto& material) { return !material.IsMaterialAvailable(); };
    offered = PetUpgradeData::OrderMaterialCandidates(materials);
    chosen = before;
    std::erase_if(offered, isGone);
    std::erase_if(chosen, isGone);
    most = count;
}

int MaterialChoice::OrderOf(const AwakeningMaterialCandidate& material) const {
    const auto found = std::ranges::find(chosen, material.SelectionKey(), &AwakeningMaterialCandidate::SelectionKey);
    return found == chosen.end() ? 0 : int(found - chosen.begin()) + 1;
}

void MaterialChoice::Add(const AwakeningMaterialCandidate& material) {
    // With no room at all, IsFull is true for an empty list too, and the erase below would have
    // nothing to take.
    if (most < 1 || OrderOf(material) > 0) return;
    if (IsFull()) chosen.erase(chosen.begin());
    chosen.push_back(material);
}

void MaterialChoice::Remove(const AwakeningMaterialCandidate& material) {
    // The order counts from 1 and the list from 0; 0 means not chosen and ends it here.
    if (const int order = OrderOf(material)) chosen.erase(chosen.begin() + order - 1);
}

AwakeningMaterials MaterialChoice::UnitsOf(const std::string& itemId) const {
    AwakeningMaterials units;
    for (const auto& material : chosen)
        if (!material.pet && material.itemId == itemId) units.push_back(material);
    return units;
}

bool IsValidMaterial(const AwakeningMaterialCandidate& material) {
    return material.pet ? material.pet->data.Check() && !material.pet->guid.empty() : !material.itemId.empty();
}

// The material must be a pet, as its kind is read without a check.
bool WillConsumeLastOwnedPet(const std::vector<MaterialChoice*>& choices, const MaterialChoice& there,
                             const AwakeningMaterialCandidate& material) {
    const auto isSameKind = [kind = material.pet->data.Id()](const std::shared_ptr<Pet>& pet) {
        return pet && pet->data.Id() == kind;
    };
    const auto spentFrom = [&](const MaterialChoice& choice) {
        return std::ranges::count_if(choice.chosen, isSameKind, &AwakeningMaterialCandidate::pet);
    };
    // Tries the choice on a copy, because Add may push out the first one chosen, which is then not
    // spent. With 2 pets of the kind owned and one chosen elsewhere, choosing the second here
    // gives 2 >= 2, so true.
    MaterialChoice then{.chosen = there.chosen, .most = there.most};
    then.Add(material);
    auto spent = spentFrom(then);
    for (const auto* other : choices)
        if (other != &there) spent += spentFrom(*other);
    const auto owned = std::ranges::count_if(Player().pets.Values(), isSameKind);
    return owned > 0 && spent >= owned;
}

std::string BuildSelectionWarning(const Pet& pet, bool requiresUntag, bool isLastOwned) {
    std::string warning;
    if (requiresUntag) warning = Text("pet_up12", pet.Nickname());
    if (isLastOwned) warning += (warning.empty() ? "" : "\n") + Text("pet_up13", pet.Nickname());
    return warning;
}

}  // namespace client
