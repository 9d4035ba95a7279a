/*
 * Declares a festival page split over three toggles, with the scene references its tabs need and
 * the few plain values kept between refreshes. The work that takes time is declared as tasks, and
 * the rest as plain methods that redraw a part of the page. The tabs, the request and the
 * subscriptions are each constructed with the page itself.
 */
#pragma once

#include <string>
#include <vector>

#include "core/subscriptions.h"
#include "story/events/event_models.h"
#include "story/events/screens/activity_page.h"
#include "ui/framework/covered_request.h"

namespace engine {
class ScrollBar;
}

namespace client {

class ButtonPlus;
class ChallengeAccItem;
class ItemIcon;
class MagpieStage;
class NoticeItem;
class ScrollQuestItem;
class TokenInfo;

/// The festival of the magpies' bridge. For a feather the player sets out on it, and claims what he finds there.
class MeetingMagpieBridgeUI : public ActivityPage {
    // The list names the members declared below, so a field that is renamed or removed there has
    // to change here too. Each COUNT of 6 belongs to a vector of references; plain values such as
    // sourceItemCost are not listed.
    DESCRIBE(MeetingMagpieBridgeUI, ActivityPage,
             FIELDS(activityToggle, questToggle, infoToggle, activityTabNoticeItem, questTabNoticeItem, sourceItem,
                    stage, bottomGroup, seekButton, seekButtonText, seekButtonNotice, COUNT(accumulatedRewardItems, 6),
                    accumulatedRewardScrollbar, accumulatedRewardAmountText, eventGroup, COUNT(dailyQuestItems, 6),
                    infoGroup, infoGiftItemIcon, infoGiftQuantityGroup, infoGiftQuantityText, infoGiftMaxText,
                    infoGotoButton))

 private:
    void InitOnceComponents() override;
    void InitOnceEvents() override;
    void ShowActivity() override;
    void ParseActivityCoefficient();

    // ---- the bridge
    void UpdateMainButtonState();
    void OnMainButtonClicked();
    void BeginSeeking();
    Task<> ClaimOfEncounter();
    // Send takes one of these two, so setting out and claiming share one method and differ only in
    // this number.
    enum Wish { Seek = 0, Claim = 1 };
    Task<> Send(Wish wish);

    // ---- quests and information
    Task<> RefreshQuests();
    Task<> RefreshInfoGiftItem();
    void RefreshInfoGiftQuantity();
    void RefreshAfterMallUpdated(int uid);
    void OpenEventItemMall();

    Ref<Toggle> activityToggle, questToggle, infoToggle;
    Ref<NoticeItem> activityTabNoticeItem, questTabNoticeItem;
    Ref<TokenInfo> sourceItem;
    PageTabs tabs{this};

    Ref<MagpieStage> stage;
    Ref<SceneObject> bottomGroup;
    Ref<ButtonPlus> seekButton;
    Ref<Label> seekButtonText;
    Ref<SceneObject> seekButtonNotice;
    std::vector<Ref<ChallengeAccItem>> accumulatedRewardItems;  // for all that he has found
    Ref<ScrollBar> accumulatedRewardScrollbar;
    Ref<Label> accumulatedRewardAmountText;

    Ref<SceneObject> eventGroup;
    std::vector<Ref<ScrollQuestItem>> dailyQuestItems;

    Ref<SceneObject> infoGroup;
    Ref<ItemIcon> infoGiftItemIcon;  // what the mall sells for the festival
    Ref<SceneObject> infoGiftQuantityGroup;
    Ref<Label> infoGiftQuantityText, infoGiftMaxText;
    Ref<ButtonPlus> infoGotoButton;

    std::string sourceItemId, infoDisplayItemId;
    // Both start at 0, so reading them before they are filled gives a defined value.
    int sourceItemCost = 0, mallUid = 0;
    CoveredRequest asking{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
