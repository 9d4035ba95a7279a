#pragma once

#include <set>

#include "engine/ui/template_rows.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

/// Shows what the player is to get, and marks what an event gives more of. A tap can tell more.
void ShowRewards(TemplateRows<ItemIcon>& icons, const std::vector<Item>& items, const std::set<std::string>& bonusIds,
                 bool showInfo = false);

}  // namespace client
