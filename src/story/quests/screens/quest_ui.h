#pragma once

#include <string>
#include <vector>

#include "core/subscriptions.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Toggle;
class VirtualList;
}  // namespace engine

namespace client {

class ButtonPlus;
class NoticeItem;
class RewardBar;
class ScrollQuestItem;

/// What there is to do today and this week, and what is worth doing at any time, each on a tab of its own. One button
/// claims all that is done there.
class QuestUI : public UIBase {
    DESCRIBE(QuestUI, UIBase,
             FIELDS(objToggle, dailyNotice, weeklyNotice, achievementNotice, timeGroup, timeTitleText, scroll,
                    ROW(item), footer, rewardBar, collectAllBtn),
             OPERATIONS(OnOneTouchReward))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    void OnDisplay() override { Refresh(); }
    void LateUpdate() override;
    bool UseDefaultBackTransition() const override { return true; }

    void OpenTab(size_t tab);
    void NoteChange() { hasChanged = true; }
    void Refresh();
    void ShowResetTime();
    void OnOneTouchReward();
    std::vector<std::string> GetCollectableQuestIds() const;

    std::vector<Ref<Toggle>> objToggle;
    Ref<NoticeItem> dailyNotice, weeklyNotice, achievementNotice;
    Ref<SceneObject> timeGroup;
    Ref<Label> timeTitleText;
    Ref<VirtualList> scroll;
    Ref<ScrollQuestItem> item;  // what the list copies for each quest in sight
    Ref<SceneObject> footer;    // leaves its room to the list when there is nothing in it
    Ref<RewardBar> rewardBar;
    Ref<ButtonPlus> collectAllBtn;

    size_t nowSwitchType = 0;  // the tab that is open
    bool hasChanged = false;   // the server tells of each group by itself; all of them show in the same frame
    Subscriptions subscriptions{this};
};

}  // namespace client
