/*
 * Shows an order with its rewards, the time left and a picture that is loaded in the background.
 * SetData stores the id and then does the same as Refresh, which restarts the countdown from the
 * order's end.
 */
#include "story/quests/widgets/order_sub_ui.h"

#include "app/assets/object_loader.h"
#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(OrderRewardItem)
REGISTER(OrderSubUI)

void OrderRewardItem::SetItem(const RewardItem& item) {
    itemIcon->SetItem(item.id, item.amount, {.amountSpent = item.amountSpent});
    itemIcon->SetRarity(ItemData(item.id).Rarity());
}

void OrderSubUI::SetData(std::string newOrderId, const OrderData::OrderResult& order) {
    orderId = std::move(newOrderId);
    Refresh(order);
}

void OrderSubUI::Refresh(const OrderData::OrderResult& order) {
    const auto wording = [](int64_t seconds) {
        // At zero or below the text is empty, so a finished order shows no time.
        return seconds > 0 ? Text("winfo004", TimeHelper::FormatTime(double(seconds), true)) : "";
    };
    Countdown::On(*timerText, wording).ShowFor(order.end.SecondsLeft());
}

void OrderSubUI::SetRewardList(const std::vector<RewardItem>& rewards) {
    rewardItems.Fill(rewards, [](OrderRewardItem& icon, const RewardItem& reward) { icon.SetItem(reward); });
}

Task<> OrderSubUI::SetSpriteImag(std::string npcId) {
    const auto loading = npcLoads.Begin();
    auto loaded = co_await GameObjectLoader::Load(npcId, spriteRoot, this);
    // After the swap, loaded holds the previous picture, so the one Unload below serves both
    // cases. If the newest load brings nothing, there is no swap and the old picture stays.
    if (loading && loaded) std::swap(npc, loaded);
    GameObjectLoader::Unload(loaded);  // the one before, or one that came too late
}

}  // namespace client
