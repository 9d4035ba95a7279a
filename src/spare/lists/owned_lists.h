#pragma once

#include "spare/lists/virtual_scroll_controller.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

/// Lists of what the player owns, of any length.
class PetScroll : public VirtualScrollController<BeastIcon, std::shared_ptr<Pet>> {
    DESCRIBE(PetScroll, VirtualList, FIELDS(ROW(cellTemplate)))
};
class TreasureScroll : public VirtualScrollController<ItemIcon, std::shared_ptr<Treasure>> {
    DESCRIBE(TreasureScroll, VirtualList, FIELDS(ROW(cellTemplate)))
};

}  // namespace client
