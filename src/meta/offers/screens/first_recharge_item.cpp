/*
 * Shows one stage by mapping the quest's state to overlays and its first reward to an icon and an
 * amount. The stored quest id links the two halves: SetDataAsync sets it, and SendServerGet claims
 * with it.
 */
#include "meta/offers/screens/first_recharge_item.h"

#include "core/control_bindings.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "game/pets/beast_data.h"
#include "meta/offers/first_recharge_data.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(FirstRechargeItem)

Task<> FirstRechargeItem::SetDataAsync(const QuestItem& quest) {
    myQuestId = quest.questId;
    lockObj->SetActive(quest.state == FirstRechargeData::Placeholder);
    // Complete means earned but not taken, so the highlight and the claim button appear together;
    // once claimed, the mask replaces both.
    selectionObj->SetActive(quest.state == QuestItem::Complete);
    itemGet->SetActive(quest.state == QuestItem::Complete);
    itemMask->SetActive(quest.state == QuestItem::Claimed);
    const auto rewards = quest.Reward().AllItemList();
    return rewards.empty() ? SetDataAsync("", 0) : SetDataAsync(rewards.front()->gid, rewards.front()->amount);
}

Task<> FirstRechargeItem::SetDataAsync(const std::string& id, int amount) {
    amountText->SetText(ToText(amount));
    itemIcon->Object().SetActive(!id.empty());
    // A stage without rewards arrives here with an empty id: its icon is hidden and there is no
    // picture to wait for.
    if (id.empty()) return {};
    auto picture = itemIcon->SetItemAsync(id, 0, {.showInfoUI = true});
    if (id.starts_with('P')) return picture;  // comes with its frame
    return All({std::move(picture), itemIcon->SetRarityAsync(ItemData(id).Rarity())});
}

void FirstRechargeItem::SendServerGet() {
    ButtonExtension::Clear(itemGet->Get<Button>(), 1000).Forget();
    QuestData::SQuestReward({myQuestId});
}

}  // namespace client
