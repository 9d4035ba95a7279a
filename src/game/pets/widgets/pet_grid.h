#pragma once

#include "game/pets/widgets/icon_grid.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

/// A grid of pets. The key of a pet is its guid, or its kind's id where it is the preview of a kind.
class PetGrid : public IconGrid<BeastIcon, std::shared_ptr<Pet>> {
    DESCRIBE(PetGrid, VirtualList)

 private:
    std::string KeyOf(const std::shared_ptr<Pet>& pet) const override;
    Task<> ShowEntry(BeastIcon& icon, const std::shared_ptr<Pet>& pet) const override;
};

}  // namespace client
