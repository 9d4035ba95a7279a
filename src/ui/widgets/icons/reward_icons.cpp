/*
 * Fills one icon per item and switches its bonus marker by the item's id.
 */
#include "ui/widgets/icons/reward_icons.h"

#include "engine/base/log.h"

namespace client {

void ShowRewards(TemplateRows<ItemIcon>& icons, const std::vector<Item>& items, const std::set<std::string>& bonusIds,
                 bool showInfo) {
    // Has to match the node's name in the scene letter for letter.
    constexpr const char* markerName = "Bouns";
    icons.Fill(items, [&](ItemIcon& icon, const Item& item) {
        const std::string id = item.data ? item.data.Id() : std::string();
        icon.SetItem(id, item.amount, {.showInfoUI = showInfo});
        const bool isBonus = bonusIds.contains(id);
        // Set for both outcomes, so a reused icon loses an old mark. A missing node is logged only
        // when it is needed.
        if (auto* marker = icon.Object().FindDeep(markerName))
            marker->SetActive(isBonus);
        else if (isBonus)
            Log::Error("獎勵圖示缺少 EVENT027 加碼節點：itemIcon={}, node={}", icon.Place(), markerName);
    });
}

}  // namespace client
