/*
 * Shows an idle income item through its ItemIcon and lays an arrow for the size of the addition
 * over it.
 */
#include "ui/widgets/icons/buff_icon.h"

#include <algorithm>

#include "engine/scene/register.h"
#include "engine/ui/image.h"

namespace client {

REGISTER(BuffIcon)

void BuffIcon::SetItem(const std::string& id, int addition) {
    itemIcon->SetItemByIdleIncomeGrid(id);
    SetAddition(addition);
}

void BuffIcon::SetAddition(int addition) {
    // Additions above 3 share the third arrow: 5 gives farm_bonus_arrow_03. For 0 or less this
    // address is not used.
    const auto arrow = "Image/farm_bonus_arrow_0" + std::to_string(std::min(addition, 3)) + ".png";
    additionImage->Show(addition > 0 ? arrow : "");
}

}  // namespace client
