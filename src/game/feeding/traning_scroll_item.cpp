/*
 * Fills a list entry with an item's icon and description; the icon gets a spent amount for
 * answers, while food passes 0.
 */
#include "game/feeding/traning_scroll_item.h"

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/feeding/traning_item_data.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(TraningScrollItem)

void TraningScrollItem::SetData(const TraningItemData& data) {
    itemIcon->SetItem(data.Id(), data.Count, {.amountSpent = data.EventIndex ? data.SpentCount : 0});
    text->SetText(Text(data.Data->IT_DESC));
}

}  // namespace client
