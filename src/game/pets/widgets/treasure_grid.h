#pragma once

#include "game/pets/widgets/icon_grid.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

/// A grid of treasures. The key of one is its guid.
class TreasureGrid : public IconGrid<ItemIcon, std::shared_ptr<Treasure>> {
    DESCRIBE(TreasureGrid, VirtualList)

 private:
    std::string KeyOf(const std::shared_ptr<Treasure>& treasure) const override { return treasure->guid; }
    Task<> ShowEntry(ItemIcon& icon, const std::shared_ptr<Treasure>& treasure) const override {
        return icon.SetTreasureAsync(*treasure, true);
    }
};

}  // namespace client
