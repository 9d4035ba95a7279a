#pragma once

#include <vector>

#include "story/events/screens/activity_page.h"

namespace engine {
class ScrollBar;
}

namespace client {

class ChallengeAccItem;
class ItemIcon;
class NoticeItem;

/// What is given at the end to those who are at least that far up among all players.
struct ContributionRankingReward {
    int RequirePercent = 0;
    std::string ItemId;

    /// From the coefficient of the activity, the lowest first. It names the things, or what their gift packs hold.
    static std::vector<ContributionRankingReward> Parse(const std::string& coefficient);
};

class ContributionRankingStepView : public Component {
    DESCRIBE(ContributionRankingStepView, Component, FIELDS(RewardIcon, ContentText, NowIcon))

 public:
    Task<> Show(const ContributionRankingReward& reward, bool isReached);

 private:
    Ref<ItemIcon> RewardIcon;
    Ref<Label> ContentText;
    Ref<SceneObject> NowIcon;  // around the step where the player is
};

/// The rewards of the dumpling contest: for what the player has cooked himself, or, after a tap on the tab, for his
/// place among all players.
class ZongziRewardGroup : public Component {
    DESCRIBE(ZongziRewardGroup, Component,
             FIELDS(personalContributionToggle, contributionRankingToggle, contributionRankingNoticeItem,
                    rewardScrollView, rewardScrollbar, rewardItems, contributionRankingTotalGroup,
                    contributionRankingDescriptionTextGroup, contributionRankingStepViews, totalPlayerGroup,
                    totalPlayerText))

 public:
    /// Once, before all else.
    void Bind();
    /// With his own rewards.
    void Open(const std::string& activityCoefficient);
    Task<> Refresh();
    /// What stands above the rewards for it.
    void ShowPlace(const std::string& text);

 private:
    enum RewardViewType : size_t { PersonalContribution, ContributionRanking };

    Task<> ShowOwn();
    Task<> ShowRanking();

    // Only the tab of the view that shows is in sight: a tap on it leads to the other one.
    Ref<Toggle> personalContributionToggle, contributionRankingToggle;
    Ref<NoticeItem> contributionRankingNoticeItem;  // on the ranking: one of the player's own rewards waits
    Ref<SceneObject> rewardScrollView;
    Ref<ScrollBar> rewardScrollbar;
    std::vector<Ref<ChallengeAccItem>> rewardItems;
    Ref<SceneObject> contributionRankingTotalGroup, contributionRankingDescriptionTextGroup;
    std::vector<Ref<ContributionRankingStepView>> contributionRankingStepViews;
    Ref<SceneObject> totalPlayerGroup;  // between the pots: how far up he is
    Ref<Label> totalPlayerText;

    std::string coefficient;
    PageTabs views{this};
    std::vector<Subscription> taps;
};

}  // namespace client
