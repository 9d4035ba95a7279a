#pragma once

#include <optional>

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "story/events/event_models.h"
#include "story/events/screens/activity_page.h"

namespace engine {
class Animator;
class ScrollBar;
}  // namespace engine

namespace client {

class ButtonPlus;
class ItemIcon;
class NoticeItem;
class ScrollQuestItem;
class TokenInfo;
class ZongziRewardGroup;

/// The pot of one side in the dumpling contest.
class ZongziPot : public Component {
    DESCRIBE(ZongziPot, Component, FIELDS(activitySpineAnimator, playerText, cookButton, cookNoticeItem))

 public:
    /// At rest, with what has been cooked so far.
    void Open();
    /// How far up he is among those who cook for this side. A dumpling falls into the pot when he has cooked another.
    void Show(const ZongziCoalitionActivityData::Faction& side, const std::string& rank);

    Ref<ButtonPlus> cookButton;

 private:
    void Created() override;

    Ref<Animator> activitySpineAnimator;
    Ref<Label> playerText;
    Ref<NoticeItem> cookNoticeItem;
    std::optional<int> cooked;  // of his own; nothing before the server told
};

/// The dumpling contest: players cook for the north or for the south out of three things that they find on their way.
class ZongziActivityUI : public ActivityPage {
    DESCRIBE(ZongziActivityUI, ActivityPage,
             FIELDS(activityToggle, questToggle, infoToggle, activityTabNoticeItem, questTabNoticeItem, activityGroup,
                    eventGroup, infoGroup, COUNT(sources, 3), north, south, versusBar, versusNorthText, versusSouthText,
                    factionRewardButton, rewardGroup, dailyQuestItems, infoDropRewardTemplate, giftItemIcon,
                    giftQuantityGroup, giftQuantityText, giftMaxText, infoGotoButton))

 public:
    /// Together always 100, and half each only at a draw.
    static std::pair<int, int> CalculateVersusPercent(int northTotal, int southTotal);

 private:
    enum PageType : size_t { Contest, Quest, Info };
    enum CookEventIndex { NorthCook = 1, SouthCook = 2 };

    void InitOnceEvents() override;
    void ShowActivity() override;
    void OnPage(size_t page);
    void Refresh();

    bool CanCook() const;
    void RefreshCookButtons();
    void SubmitZongzi(CookEventIndex side);
    void RefreshContest();
    void ShowFactionRewardPreview();

    void RefreshDrops();
    void RefreshGift();
    void ShowDailyGiftMallPage();
    std::string Coefficient(size_t index) const;

    Ref<Toggle> activityToggle, questToggle, infoToggle;
    Ref<NoticeItem> activityTabNoticeItem, questTabNoticeItem;
    Ref<SceneObject> activityGroup, eventGroup, infoGroup;
    std::vector<Ref<TokenInfo>> sources;  // rice, filling and leaves, of which a dumpling takes one each

    Ref<ZongziPot> north, south;
    Ref<ScrollBar> versusBar;
    Ref<Label> versusNorthText, versusSouthText;
    Ref<ButtonPlus> factionRewardButton;
    Ref<ZongziRewardGroup> rewardGroup;

    std::vector<Ref<ScrollQuestItem>> dailyQuestItems;

    Ref<ItemIcon> infoDropRewardTemplate;  // what he has found today, of how many
    TemplateRows<ItemIcon> drops{infoDropRewardTemplate};
    Ref<ItemIcon> giftItemIcon;
    Ref<SceneObject> giftQuantityGroup;
    Ref<Label> giftQuantityText, giftMaxText;
    Ref<ButtonPlus> infoGotoButton;

    PageTabs tabs{this, 0};
    Tween rewardFade;
    Subscriptions subscriptions{this};
};

}  // namespace client
