/*
 * Fills two lists of reward icons from the two reward ids in the argument, each list with a
 * loading task of its own. A tap on an icon of either list opens the one info page they share.
 */
#include "story/events/screens/zongzi_activity_reward_ui.h"

#include "core/control_bindings.h"
#include "core/subscriptions.h"
#include "data/tables/rows/reward_data.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "meta/inventory/item_list.h"
#include "meta/inventory/screens/item_info.h"

namespace client {

REGISTER(ZongziActivityRewardUI)

void ZongziActivityRewardUI::OnShow(const Arg& obj) {
    infoPage->OnHide();
    const auto rewards = obj.To<ZongziActivityRewardArgs>();
    loading.Track(ShowRewards(north, rewards.NorthRewardId), "北部粽");
    loading.Track(ShowRewards(south, rewards.SouthRewardId), "南部粽");
    Notify(NotifyKey::OnRewardUIShow);
}

void ZongziActivityRewardUI::OnClose() {
    Notify(NotifyKey::OnRewardUIClose);
}

Task<> ZongziActivityRewardUI::ShowRewards(TemplateRows<ItemIcon>& icons, const std::string& rewardId) {
    // A missing row is only logged; the list is still filled with what Reward gives for the id.
    if (!Find<reward_data>(rewardId))
        Log::Error("[ZongziActivityRewardUI] reward_data 缺少獎勵：reward_id={}", rewardId);
    std::vector<std::shared_ptr<ItemBase>> things;
    // Entries for which Make gives nothing are left out.
    for (const auto& item : Reward(rewardId).items)
        if (auto thing = ItemBase::Make(item.data.Id(), item.amount)) things.push_back(std::move(thing));
    std::vector<Task<>> pictures;
    icons.Fill(things, [&](ItemIcon& icon, const std::shared_ptr<ItemBase>& thing) {
        pictures.push_back(icon.SetItemAsync(thing->gid, thing->amount));
        icon.SetRarity(thing->rank);
        // The handler keeps its own share of the item, because the list of things ends with this
        // call while the icon can be tapped later.
        Extensions::On(*icon.button, [this, thing] { infoPage->OnShow(*thing, false); });
    });
    return All(std::move(pictures));
}

}  // namespace client
