#pragma once

#include <functional>
#include <memory>
#include <string>

namespace client {

class Pet;

/// Opens the bag for the player to choose the pet that a trained creature is compared with.
struct BackpackPetComparisonSelectionArgs {
    std::string PetId;                  ///< the kind to choose from
    std::string ExcludedPetGuid;        ///< the trained creature itself
    std::string CurrentComparisonGuid;  ///< who is compared now
    std::function<void(std::shared_ptr<Pet>)> OnSelected;
};

/// Whether the trained creature can be compared with it: they are two of a kind.
bool IsComparisonCandidate(const Pet& candidate, const Pet& result);
/// The one that the player chose last for that kind, else his best: marked ones come first, then power counts. Null
/// when he has none.
std::shared_ptr<Pet> ResolveDefaultComparisonPet(const Pet& result);
/// Remembers the player's choice for its kind.
void SaveRecordedComparisonPet(const Pet& chosen);

}  // namespace client
