#pragma once

#include <string>
#include <vector>

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "meta/offers/battle_pass_data.h"
#include "story/events/screens/activity_page.h"

namespace engine {
class Image;
class ScrollArea;
class ScrollBar;
}  // namespace engine

namespace client {

class BattlePassItem;
class ButtonPlus;
class NoticeItem;
class ScrollQuestItem;

/// The page of a pass: its levels with what they bring, and the quests that earn points.
class BattlePassUI : public ActivityPage {
    DESCRIBE(BattlePassUI, ActivityPage,
             FIELDS(PassToggle, DailyQuestToggle, SeasonQuestToggle, passNoticeItem, dailyQuestNoticeItem,
                    seasonQuestNoticeItem, specialGiftBtn, specialGiftImage, specialGiftText, PassGroup, passEXPImage,
                    passEXPText, passEXPMaxText, buyEXPBtn, specialTrackBtn, passScrollRect, passScrollbar,
                    ROW(battlePassItem), lockLine, QuestGroup, ROW(questItem)))

 private:
    enum Tab : size_t { Levels, Daily, Season };

    void InitOnceEvents() override;
    void ShowActivity() override;
    void ShowNotices();
    std::string GiftText() const;
    void OnTab(size_t tab);

    void RefreshLevels();
    void MarkFirstLocked();
    void ShowWhatHeReached();
    void RefreshQuests();

    const BattlePassData::PassState& Progress() const;
    const BattlePassData::Configuration& Pass() const;

    Ref<Toggle> PassToggle, DailyQuestToggle, SeasonQuestToggle;
    Ref<NoticeItem> passNoticeItem, dailyQuestNoticeItem, seasonQuestNoticeItem;
    Ref<ButtonPlus> specialGiftBtn;
    Ref<Image> specialGiftImage;
    Ref<Label> specialGiftText;

    Ref<SceneObject> PassGroup;
    Ref<Image> passEXPImage;
    Ref<Label> passEXPText, passEXPMaxText;
    Ref<ButtonPlus> buyEXPBtn, specialTrackBtn;  // to more points, and to all that the pass brings who buys it
    Ref<ScrollArea> passScrollRect;
    Ref<ScrollBar> passScrollbar;  // below the levels, as long as they are
    Ref<BattlePassItem> battlePassItem;
    Ref<SceneObject> lockLine;  // before the first level that is not reached

    Ref<SceneObject> QuestGroup;
    Ref<ScrollQuestItem> questItem;

    PassKind kind = PassKind::Festival;
    std::vector<battle_pass> levels;
    TemplateRows<BattlePassItem> levelRows{battlePassItem};
    TemplateRows<ScrollQuestItem> questRows{questItem};
    PageTabs tabs{this, 0};
    Subscriptions subscriptions{this};
};

}  // namespace client
