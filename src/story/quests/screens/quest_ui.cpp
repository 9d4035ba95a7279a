/*
 * Shows the quests of one tab at a time, with their milestones, a countdown and a button that
 * claims everything finished. Opening a tab, showing the screen and a noted change all end in
 * Refresh, which uses nowSwitchType to pick a row of the tab table. Quest messages only set
 * hasChanged, and LateUpdate then rebuilds once, however many came in that frame. ShowResetTime
 * also runs without a Refresh, when the system timestamp is renewed.
 */
#include "story/quests/screens/quest_ui.h"

#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/virtual_list.h"
#include "meta/shop/next_reset.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "notices/notice_item.h"
#include "story/quests/quest_data.h"
#include "story/quests/widgets/reward_bar.h"
#include "story/quests/widgets/scroll_quest_item.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/countdown.h"

namespace client {

REGISTER(QuestUI)

namespace {

struct Tab {
    QuestType quests, milestones;
    RefreshType renewal;   ///< when new quests come
    const char* timeText;  ///< how long it is until then
};
using enum QuestType;
// The order has to match objToggle, because a toggle's index becomes nowSwitchType and picks the
// row here. The last row's text is not read, since ShowResetTime returns early for
// RefreshType::Never.
constexpr Tab tabs[] = {{U_DAILY, U_DAILY_OK, RefreshType::Daily, "130002"},
                        {U_WEEKLY, U_WEEKLY_OK, RefreshType::Weekly, "130003"},
                        {U_COURSE_BOOK, None, RefreshType::Never, ""}};

}  // namespace

void QuestUI::InitOnceEvents() {
    dailyNotice->RegisterNotice({{NoticeId::NoticeQuestDaily}});
    weeklyNotice->RegisterNotice({{NoticeId::NoticeQuestWeekly}});
    achievementNotice->RegisterNotice({{NoticeId::NoticeQuestAchievement}});
    for (size_t tab = 0; tab < objToggle.size(); ++tab)
        Extensions::On(*objToggle[tab], [this, tab](bool isOn) {
            // A toggle that goes off is ignored, or its tab would be opened again.
            if (isOn) OpenTab(tab);
        });
    subscriptions.Listen<&QuestUI::NoteChange>(CommonServices::ClientManager().CQuest);
    subscriptions.Listen<&QuestUI::ShowResetTime>(NotifyKey::RefreshSystemTimestamp);
    enum { SystemTimestamp = 1 };
    CommonServices::ServerManager().SQuery.SendData(SystemTimestamp, {});
}

void QuestUI::OnShow(const Arg&) {
    CommonServices::ServerManager().SClick.SendData("ui_quest", "");
    Refresh();
}

void QuestUI::LateUpdate() {
    if (hasChanged) Refresh();
}

void QuestUI::OpenTab(size_t tab) {
    // Set before Refresh, which reads it. The scrolling comes last, so that it applies to the rows
    // of the new tab.
    nowSwitchType = tab;
    Refresh();
    scroll->ScrollTo(0);
}

void QuestUI::Refresh() {
    // Cleared first, so that a change noted during the refresh leads to another one.
    hasChanged = false;
    const auto& [quests, milestones, renewal, timeText] = tabs[nowSwitchType];
    scroll->Show<ScrollQuestItem>(Player().questData->GetUiGroupList(int(quests)),
                                  [this](ScrollQuestItem& row, const std::shared_ptr<QuestItem>& quest) {
                                      loading.Track(row.SetDataAsync(*quest), quest->questId);
                                  });
    const auto& rewards = Player().questData->GetQuestItems(milestones);
    const bool canCollect = !GetCollectableQuestIds().empty();
    rewardBar->SetData(rewards);
    collectAllBtn->Object().SetActive(canCollect);
    footer->SetActive(canCollect || !rewards.empty());
    ShowResetTime();
}

void QuestUI::ShowResetTime() {
    const auto& tab = tabs[nowSwitchType];
    const bool hasEnd = tab.renewal != RefreshType::Never;
    timeGroup->SetActive(hasEnd);
    if (!hasEnd) return;
    const auto wording = [text = tab.timeText](int64_t seconds) { return Text(text, Countdown::OrDashes(seconds)); };
    // Aims one second before the reset: a reset at 86400 gives 86399. When the countdown is over,
    // ShowResetTime runs again and asks for the next end.
    const auto lastSecond = NextReset(tab.renewal) - 1;
    Countdown::On(*timeTitleText, wording).ShowUntil(lastSecond, [this] { ShowResetTime(); });
}

std::vector<std::string> QuestUI::GetCollectableQuestIds() const {
    const auto& tab = tabs[nowSwitchType];
    return Player().questData->GetQuestCompleteStringList({int(tab.quests), int(tab.milestones)});
}

void QuestUI::OnOneTouchReward() {
    ButtonExtension::Clear(collectAllBtn, 1000).Forget();
    // The ids are gathered again at the tap, since quests may have changed since the button was
    // shown. With none left, nothing is sent.
    if (const auto quests = GetCollectableQuestIds(); !quests.empty()) QuestData::SQuestReward(quests);
}

}  // namespace client
