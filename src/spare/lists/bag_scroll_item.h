#pragma once

#include "meta/inventory/item.h"
#include "spare/lists/infinite_scroll_setups.h"

namespace client {

class BagUI;

/// A cell for a bag in which one tap is enough: it opens what the thing is used by, or tells of one that has no use.
class BagScrollItem : public ScrollItem {
    DESCRIBE(BagScrollItem, ScrollItem, FIELDS(bagUI))

 public:
    /// Shows the thing at that place of the open tab.
    void UpdateItem(int itemNumber, SceneObject& cell) override;

 private:
    void SetData(const std::shared_ptr<ItemBase>& item, SceneObject& cell);

    Ref<BagUI> bagUI;
};

}  // namespace client
