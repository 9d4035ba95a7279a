/*
 * Fills a list cell with the bag item of the same number and lets a tap use or select it.
 */
#include "spare/lists/bag_scroll_item.h"

#include "engine/scene/register.h"
#include "meta/inventory/screens/bag_ui.h"

namespace client {

REGISTER(BagScrollItem)

void BagScrollItem::UpdateItem(int itemNumber, SceneObject& cell) {
    const auto& items = bagUI->Items();
    // Numbers outside the bag's items, negative ones included, hide the cell.
    const bool isThere = itemNumber >= 0 && itemNumber < int(items.size());
    cell.SetActive(isThere);
    if (isThere) SetData(items[size_t(itemNumber)], cell);
}

void BagScrollItem::SetData(const std::shared_ptr<ItemBase>& item, SceneObject& cell) {
    auto& icon = *cell.GetBelow<ItemIcon>();
    cell.SetName(item->gid);
    icon.SetItem(item->gid, item->amount);
    icon.SetRarity(item->rank);
    // The handler shares ownership of the item, but has to test whether the bag still exists.
    Extensions::On(*icon.button, [bag = bagUI, item] {
        if (!bag) return;
        BagUI::CanBeUsed(*item) ? bag->Use(item) : bag->OnSelectItem(item);
    });
}

}  // namespace client
