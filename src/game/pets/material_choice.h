#pragma once

#include "game/pets/pet_spirit.h"

namespace client {

using AwakeningMaterials = std::vector<AwakeningMaterialCandidate>;

/// The materials that the player chooses for one part of an awakening's price.
struct MaterialChoice {
    AwakeningMaterials offered, chosen;  ///< the latter in the player's order
    int most = 0;

    /// Offers what is still there; what was chosen before stays chosen. Raises an error that begins with that name when
    /// these don't fit together.
    void Offer(const std::string& name, const AwakeningMaterials& materials, int count,
               const AwakeningMaterials& before);

    /// Which one it is of those chosen, from 1; 0 for none of them.
    int OrderOf(const AwakeningMaterialCandidate& material) const;
    bool IsFull() const { return int(chosen.size()) >= most; }
    /// It takes the place of the one chosen first where there is no room left.
    void Add(const AwakeningMaterialCandidate& material);
    void Remove(const AwakeningMaterialCandidate& material);
    /// What is chosen of that item.
    AwakeningMaterials UnitsOf(const std::string& itemId) const;
};

/// A pet with its kind, or an item.
bool IsValidMaterial(const AwakeningMaterialCandidate& material);
/// Whether the player would be left without that kind of pet if he chose this one there, besides all that he has
/// chosen.
bool WillConsumeLastOwnedPet(const std::vector<MaterialChoice*>& choices, const MaterialChoice& there,
                             const AwakeningMaterialCandidate& material);
/// What a player should know before he spends that pet.
std::string BuildSelectionWarning(const Pet& pet, bool requiresUntag, bool isLastOwned);

}  // namespace client
