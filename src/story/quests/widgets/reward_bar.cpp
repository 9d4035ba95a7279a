/*
 * Lays out quests as milestones along a progress bar and lets each finished one be claimed.
 * RewardBar::SetData places the items, fills the bar and picks the place to look at, while each
 * RewardBarItem sets its own marks and sends its own claim.
 */
#include "story/quests/widgets/reward_bar.h"

#include "core/control_bindings.h"
#include "core/number_tools.h"
#include "core/rect_extensions.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(RewardBarItem)
REGISTER(RewardBar)

void RewardBarItem::SetData(const QuestItem& quest) {
    phaseNumber->SetText(ToText(quest.RequireValue()));
    canReward->SetActive(quest.state == QuestItem::Complete);
    check->SetActive(quest.state == QuestItem::Claimed);
    const auto rewards = quest.Reward().AllItemList();
    if (!rewards.empty()) itemIcon->SetItem(rewards.front()->gid, rewards.front()->amount);
    canClaim = quest.state == QuestItem::Complete;
    itemIcon->button->SetInteractable(canClaim);
    Extensions::On(*itemIcon->button, [this, id = quest.questId] { Claim(id).Forget(); });
}

Task<> RewardBarItem::Claim(std::string questId) {
    // Taken before the wait, during which the item may be destroyed. canClaim is read only
    // afterwards, so a SetData that came in between decides whether the button works again.
    const CancelToken life(this);
    QuestData::SQuestReward({questId});
    co_await ButtonExtension::Clear(itemIcon->button, 1000);
    if (!life.IsCancelled()) itemIcon->button->SetInteractable(canClaim);
}

void RewardBar::SetData(const QuestData::QuestList& quests) {
    Object().SetActive(!quests.empty());
    if (quests.empty()) return;
    std::vector<int> required;
    std::optional<float> claimable;
    milestones.Fill(quests, [&](RewardBarItem& milestone, const std::shared_ptr<QuestItem>& quest) {
        // The size of required is the index of this milestone, so its value must be added only
        // after this line.
        const float x = MathUtility::GetSegmentedMilestonePosition(int(required.size()), int(quests.size()));
        required.push_back(quest->RequireValue());
        if (quest->state == QuestItem::Complete && !claimable) claimable = x;
        RectTransformExtension::PlaceAcross(milestone.Object().Rect(), x);
        milestone.SetData(*quest);
    });
    // The last quest's count stands for the whole bar, since all of them count the same; a missing
    // count is taken as 0.
    const float progress = MathUtility::CalculateSegmentedProgress(quests.back()->curValue.value_or(0), required);
    scrollbar->SetSize(progress);
    placeToLookAt = claimable.value_or(progress);
}

}  // namespace client
