/*
 * Fills one row of the activity list. SetDataAsync stores the activity, then sets name, time and
 * red dot at once, and hands back a task for the banner alone. A row may be filled again while an
 * earlier banner still loads, so the stored activity also tells a late load whether it still
 * counts.
 */
#include "story/events/screens/activity_pref.h"

#include "app/config.h"
#include "core/string_tool.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "notices/notice_item.h"
#include "story/events/activity_data.h"
#include "story/events/screens/activity_pages.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/countdown.h"

namespace client {

REGISTER(ActivityPref)

namespace {

/// What waits for the player in an activity.
std::vector<NoticeInfo> NoticesOf(const std::string& id, const std::string& key) {
    using enum NoticeId;
    using namespace Config::GameValues;
    // The first match wins. Some tests go by activity id and others by page key, so an activity
    // can be caught by either, and a new test must stand before any broader one that would take
    // it.
    if (id == Eight_Day_Challenge) return {{NoticeEightDayClick}};
    if (id == totalTopupEventName) return {{NoticeTopupTotal}};
    if (id == activityTopupEventName) return {{NoticeActivityTopupTotal}};
    if (id == totalChargeEventName) return {{NoticeChargeTotal}};
    // The one case with two notices: open rewards and open quests both count for a battle pass.
    if (id == FestivalBattlePassEventName || id == SeasonBattlePassEventName)
        return {{NoticeBattlePassReward, id}, {NoticeBattlePassQuest, id}};
    if (key == "nightmare_stage") return {{NoticeNightmareStageActivity, id}};
    if (id == Meow_Flag) return {{NoticeQixiFestival, id}};
    if (id == "EVENT027" || key == "Zodi's_Request") return {{NoticeRemoveActivity, id}};
    if (id == MoonFestPuzzle) return {{NoticeMoonFes, id}};
    if (id == "EVENT018" || key == "Zongzi_Coalition") return {{NoticeZongziCoalition}};
    if (id == "EVENT024") return {{NoticeMeetingMagpieBridge}};
    // These two share a notice id, so the context carries both id and key to tell them apart.
    if (key == "Level_Title" || key == "Level_Rush")
        return {{NoticeBiweeklyActivityReward, ActivityNoticeContext{id, key}}};
    return {};
}

}  // namespace

Task<> ActivityPref::SetDataAsync(std::shared_ptr<const ActivityBase> shown) {
    activity = std::move(shown);
    Object().SetName(activity->activityId);
    myName->SetText(activity->name);
    ShowTime();
    ShowNotice();
    return LoadBanner(activity);
}

void ActivityPref::SetSelected(bool isSelected) {
    selectFrame->SetActive(isSelected);
}

void ActivityPref::ShowTime() {
    const bool showsTime = activity->Row().activity_time == 1, isBoss = ActivityPageKeyOf(*activity) == "Raid";
    // A raid can be listed while its boss is away; it then gets the resting background and text.
    const bool isBossResting = isBoss && !activity->IsActivityActive();
    timeBGImage->Object().SetActive(showsTime);
    timer->Object().SetActive(showsTime);
    timeBGImage->SetSprite(isBossResting ? bossRestTimeBGSprite : normalTimeBGSprite);
    auto& countdown = Countdown::On(*timer, &Countdown::OrDashes);
    // Other activities count down to their end. A raid gets a fixed text instead.
    if (!isBoss) return countdown.ShowUntil(activity->timeStampActivityEnd);
    // The row may have counted down for another activity before; a countdown still running would
    // write over the text set next.
    countdown.Stop();
    timer->SetText(Text(isBossResting ? "activity_10028" : "activity_10027"));
}

void ActivityPref::ShowNotice() {
    // Drops what an earlier filling registered, so that the row does not answer to two activities.
    // It stays hidden unless a registered notice shows it.
    noticeItem->DeregisterNotice();
    noticeItem->Object().SetActive(false);
    const auto notices = NoticesOf(activity->activityId, ActivityPageKeyOf(*activity));
    if (notices.empty())
        Log::Info("ActivityPref 未設定 Notice 條件，略過註冊：activityId={}", activity->activityId);
    else
        noticeItem->RegisterNotice(notices);
}

Task<> ActivityPref::LoadBanner(std::shared_ptr<const ActivityBase> of) {
    const bool isThere = co_await banner->ShowAsync(of->BannerAddress());
    // The row may have gone on to another activity during the wait; without the comparison, a late
    // failure would put the plain picture over that one's banner.
    if (!isThere && activity == of && banner) banner->SetSprite(simple);
}

}  // namespace client
