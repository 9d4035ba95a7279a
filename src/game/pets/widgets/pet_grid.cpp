/*
 * Feeds pets to the icon grid, keyed so that two previews of the same kind get the same key.
 */
#include "game/pets/widgets/pet_grid.h"

#include "engine/scene/register.h"

namespace client {

REGISTER(PetGrid)

std::string PetGrid::KeyOf(const std::shared_ptr<Pet>& pet) const {
    return pet->guid.empty() ? pet->data.Id() : pet->guid;
}

Task<> PetGrid::ShowEntry(BeastIcon& icon, const std::shared_ptr<Pet>& pet) const {
    return icon.SetPetAsync(*pet);
}

}  // namespace client
