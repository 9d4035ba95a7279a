#pragma once

#include <vector>

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "story/events/screens/activity_page.h"
#include "story/quests/quest_data.h"

namespace engine {
class ScrollArea;
class ScrollBar;
}  // namespace engine

namespace client {

class ChallengeAccItem;
class ScrollFocusController;
class ScrollQuestItem;

/// The quests of a player's first eight days, which the server opens one after the other, and the rewards for all that
/// he has done in them.
class EightDayUI : public ActivityPage {
    DESCRIBE(EightDayUI, ActivityPage,
             FIELDS(dayToggleList, dayLockList, dayRedDotList, dayClearList, dayScrollFocus, questScrollRect,
                    ROW(questItemGO), ROW(accItemGO), accProgress))

 private:
    void InitOnceEvents() override;
    void ShowActivity() override;

    /// Days count from 1.
    int GroupOf(int day) const;
    const QuestData::QuestList& QuestsOf(int day) const;
    int Today() const;

    void OpenDay(int day);
    void Refresh();
    void ShowDayMarks();
    void ShowQuests();
    void ShowRewards();

    // One for each day.
    std::vector<Ref<Toggle>> dayToggleList;
    std::vector<Ref<SceneObject>> dayLockList, dayRedDotList, dayClearList;
    Ref<ScrollFocusController> dayScrollFocus;

    Ref<ScrollArea> questScrollRect;
    Ref<ScrollQuestItem> questItemGO;
    Ref<ChallengeAccItem> accItemGO;
    Ref<ScrollBar> accProgress;

    TemplateRows<ScrollQuestItem> questItems{questItemGO};
    TemplateRows<ChallengeAccItem> accItems{accItemGO};
    int currentClickDay = 1;  // the one that is open
    Subscriptions subscriptions{this};
};

}  // namespace client
