/*
 * Shows one of two reward views, picked by a pair of toggles, and loads only the one in sight.
 * Bind adds the views, Open stores the coefficient and returns to the personal view, and Refresh
 * fills whichever view is open; a change of view runs Refresh too. The ranking steps are parsed
 * anew from the coefficient at each refresh, while the personal rewards come from the quest data.
 * Both take the player's standing from zongziCoalitionActivityData.
 */
#include "story/events/screens/zongzi_reward_group.h"

#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "data/tables/rows/item_data.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "notices/notice_item.h"
#include "story/events/event_models.h"
#include "story/events/screens/event_quests.h"
#include "story/quests/widgets/challenge_acc_item.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(ContributionRankingStepView)
REGISTER(ZongziRewardGroup)

// ---- for the place among all players

namespace {

/// The item of that id, else the gift pack that holds that reward; empty for neither.
std::string ItemOf(const std::string& reward) {
    if (Find<item_data>(reward)) return reward;
    // Searches the whole item table for a pack whose IT_ATTR01 is the reward; if several match,
    // the first is taken.
    const auto packs = Rows<item_data>([&](const item_data& row) { return row.IT_ATTR01 == reward; });
    return packs.empty() ? "" : packs.front()->IT_ID;
}

}  // namespace

std::vector<ContributionRankingReward> ContributionRankingReward::Parse(const std::string& coefficient) {
    constexpr size_t first = 8;  // from there on in pairs, up to something that is no number
    const SplitReader values(coefficient, ',');
    if (values.Size() <= first)
        Log::Error("[ZongziActivityUI] EVENT018 activity_coefficient 缺少貢獻排行獎勵資料：{}", coefficient);
    std::vector<ContributionRankingReward> rewards;
    // With "10,A,30,B,C" from field 8 on, the result is 10 with A and 30 with B, and C ends the
    // loop. The page reads a reward id from field 16, so the pairs fit into fields 8 to 15. A last
    // number without a reward is ignored.
    for (size_t i = first; i + 1 < values.Size(); i += 2) {
        const auto percent = ToNumber<int>(values.Text(i));
        if (!percent) break;
        const auto& reward = values.Text(i + 1);
        // A reward that leads to no item is logged and left out, and the pairs after it are still
        // read.
        if (auto item = IsValid(reward) ? ItemOf(reward) : ""; !item.empty())
            rewards.push_back({*percent, std::move(item)});
        else
            Log::Error("[ZongziActivityUI] 貢獻排行獎勵找不到對應禮包 item_data：percent={}, rewardId={}", *percent,
                       reward);
    }
    // ShowRanking looks for the first step above the player's percent and relies on this order.
    // Steps with the same percent keep their order.
    std::ranges::stable_sort(rewards, {}, &ContributionRankingReward::RequirePercent);
    return rewards;
}

Task<> ContributionRankingStepView::Show(const ContributionRankingReward& reward, bool isReached) {
    NowIcon->SetActive(isReached);
    ContentText->SetText(fmt::format("{}%", reward.RequirePercent));
    auto picture = RewardIcon->SetItemAsync(reward.ItemId, 1, {.showInfoUI = true});
    RewardIcon->SetRarity(ItemData(reward.ItemId).Rarity());
    return picture;
}

Task<> ZongziRewardGroup::ShowRanking() {
    const auto rewards = ContributionRankingReward::Parse(coefficient);
    if (rewards.size() > contributionRankingStepViews.size())
        Log::Error("[ZongziActivityUI] 貢獻排行獎勵數量超過 TotalGroup 可顯示節點數：reward={}, node={}",
                   rewards.size(), contributionRankingStepViews.size());
    const auto& contest = *Player().zongziCoalitionActivityData;
    // With -1 no step counts as reached before the server has told, not even one of 0 percent.
    const float percent = contest.HasServerData ? contest.ServerRankingRate() * 100 : -1;
    const auto next =
        std::ranges::find_if(rewards, [percent](const auto& reward) { return float(reward.RequirePercent) > percent; });
    // For steps 10, 30 and 50 and a player at 35, next is the 50, so two are reached and the
    // second is marked. Exactly 30 reaches the 30 as well. Below 10 the number is 0, which matches
    // no step.
    const auto reached = size_t(next - rewards.begin());  // so many steps

    std::vector<Task<>> pictures;
    for (size_t i = 0; i < contributionRankingStepViews.size(); ++i) {
        auto& step = *contributionRankingStepViews[i];
        // Views without a reward are hidden; rewards beyond the last view are logged above and not
        // shown.
        step.Object().SetActive(i < rewards.size());
        if (i < rewards.size()) pictures.push_back(step.Show(rewards[i], i + 1 == reached));
    }
    return All(std::move(pictures));
}

// ---- for what he has cooked

Task<> ZongziRewardGroup::ShowOwn() {
    const auto& quests = Player().questData->GetQuestItems(QuestType::U_DUANWU);
    // Without quests the icons and the bar stay as they are until a later Refresh.
    if (quests.empty()) {
        Log::Warning("[ZongziActivityUI] 尚未收到 EVENT018 粽子任務資料，RewardGroup 暫不刷新。");
        return {};
    }
    const auto& contest = *Player().zongziCoalitionActivityData;
    // Until the contest data is there, the highest count among the quests stands in for it.
    const int cooked = contest.HasServerData ? contest.PersonalSubmitCount() : HighestCount(quests);
    return ShowEventRewards(rewardItems, *rewardScrollbar, quests, cooked);
}

// ---- both

void ZongziRewardGroup::Bind() {
    // Added in the order of RewardViewType, whose values Refresh compares with the page. Each
    // toggle belongs to its own view and so disappears along with it.
    views.Add(personalContributionToggle, {&personalContributionToggle->Object(), rewardScrollView});
    views.Add(contributionRankingToggle, {&contributionRankingToggle->Object(), contributionRankingTotalGroup,
                                          contributionRankingDescriptionTextGroup, totalPlayerGroup});
    // The visible toggle is already on, so a tap turns it off, and that turns the other one on.
    // Being turned on triggers nothing here, which keeps the two watchers from calling each other
    // in a circle.
    const auto turn = [this](const Ref<Toggle>& from, const Ref<Toggle>& to) {
        taps.push_back(from->changed.Watch([to](bool isOn) {
            if (!isOn) to->SetOn(true);
        }));
    };
    turn(personalContributionToggle, contributionRankingToggle);
    turn(contributionRankingToggle, personalContributionToggle);
    views.opened.Add([this](size_t) { Refresh().Forget(); });
    contributionRankingNoticeItem->RegisterNotice({{NoticeId::NoticeZongziCoalition, "PersonalContribution"}});
}

void ZongziRewardGroup::Open(const std::string& activityCoefficient) {
    // Stored before the view is shown, because an opened view runs Refresh, and the ranking reads
    // this text.
    coefficient = activityCoefficient;
    views.ShowNow(PersonalContribution);
}

void ZongziRewardGroup::ShowPlace(const std::string& text) {
    totalPlayerText->SetText(text);
}

Task<> ZongziRewardGroup::Refresh() {
    return views.Page() == ContributionRanking ? ShowRanking() : ShowOwn();
}

}  // namespace client
