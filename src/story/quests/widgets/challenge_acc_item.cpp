/*
 * Fills a reward cell from a quest or from plain values, and claims the reward on a tap. The quest
 * overload unpacks its values and hands them to the other one, which sets the texts, the state and
 * the icon. SetCollect can later be called alone when only the state changes, but Collect needs
 * the questId stored by InitAsync unless claim is set.
 */
#include "story/quests/widgets/challenge_acc_item.h"

#include "core/control_bindings.h"
#include "core/number_tools.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "story/quests/quest_data.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(ChallengeAccItem)

Task<> ChallengeAccItem::InitAsync(const QuestItem& quest) {
    const auto rewards = quest.Reward().AllItemList();
    // A quest without rewards gets a default item, so that the id and amount can still be read
    // below.
    const auto reward = rewards.empty() ? std::make_shared<ItemBase>() : rewards.front();
    return InitAsync(quest.questId, quest.RequireValue(), quest.state, reward->gid, reward->amount);
}

Task<> ChallengeAccItem::InitAsync(std::string newQuestId, int accCount, int state, const std::string& itemID,
                                   int itemAmount) {
    questId = std::move(newQuestId);
    accText->SetText(ToText(accCount));
    SetCollect(state);
    if (rewardAmountText) rewardAmountText->SetText(UnitConverter::NumUnitToString(itemAmount));
    // The amount is shown once: a cell with its own amount label passes 0 to the icon. The
    // returned task covers the pictures alone, as the texts are set before it is returned.
    auto pictures = itemIcon->SetItemAsync(itemID, rewardAmountText ? 0 : itemAmount, {.showInfoUI = true});
    const bool isPet = itemID.starts_with('P');
    // Ids that start with P are pets, whose name comes from PetData. The item's name and rarity
    // are used only for the rest.
    const ItemData item(isPet ? "" : itemID);
    if (itemNameText)
        itemNameText->SetText(Text(isPet ? PetData(itemID, PetData::maxAbilityLevel).Name() : item.Name()));
    if (!isPet) itemIcon->SetRarity(item.Rarity());
    if (lockItemInfoBtn) Extensions::On(*lockItemInfoBtn, [this] { itemIcon->button->Click(); });
    return pictures;
}

void ChallengeAccItem::SetCollect(int state) {
    const bool canCollect = state == QuestItem::Complete;
    signObj->SetActive(state == QuestItem::Claimed);
    redDot->SetActive(canCollect);
    canRewardObj->SetActive(canCollect);
    signBtn->Object().SetActive(canCollect);
    if (lockGroup) lockGroup->SetActive(state == QuestItem::Open);
    if (checkGroup) checkGroup->SetActive(state == QuestItem::Claimed);
    Extensions::On(*signBtn, [this] { Collect(); });
}

void ChallengeAccItem::Collect() {
    ButtonExtension::Clear(signBtn, 1000).Forget();
    claim ? claim() : QuestData::SQuestReward({questId});
}

}  // namespace client
