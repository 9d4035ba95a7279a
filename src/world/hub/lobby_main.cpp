/*
 * Decides what greets the player when he reaches the hub. PrepareLoginVisibleUi shows a film or
 * the announcement directly, while QueuePopups puts the greetings by name into the UI queue. Both
 * draw on the same session and tutorial marks, so what one has claimed or marked isn't claimed
 * again by the other. Begin waits for the hub to be in sight before it tries the queue, and
 * FixedUpdate plays unlock animations that were held back until then.
 */
#include "world/hub/lobby_main.h"

#include "app/current_scene.h"
#include "core/settings/player_setting.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "meta/offers/first_recharge_data.h"
#include "router/system_ui_manager.h"
#include "router/ui_queue_manager.h"
#include "story/events/daily_base.h"
#include "story/guide/screens/tutorial_manager.h"
#include "story/quests/story_gate.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(LobbyMain)

namespace {

using DailyPopup = PlayerSetting::DailyPopup;

bool IsUnlocked() {
    return IsStoryBeyond("PL10008");
}

// True makes the caller responsible for showing the film, since it is reported as seen here,
// before it starts. The session's claim isn't touched if the film is already marked.
bool TryClaimFilm() {
    if (TutorialManager::IsDone(TutorialMark::FilmSeen) || !DailyPopup::TryClaimTrailSFinalThisSession()) return false;
    TutorialManager::Report(TutorialMark::FilmSeen);
    return true;
}

// Without a queue manager the event is dropped.
void Queue(const char* event) {
    if (auto* queue = UiQueueManager::Instance()) queue->SetQueueData(event);
}

void QueueFirstGifts() {
    if (TutorialManager::IsDone(TutorialMark::FirstGiftsShown)) return;
    constexpr std::pair<const char*, const char*> gifts[] = {
        {Config::GameValues::firstRechargeEventName, "FirstRecharge"},
        {Config::GameValues::RechargeEvent690Name, "Recharge690"},
        {Config::GameValues::RechargeEvent1690Name, "Recharge1490"}};
    bool isAnyShown = false;
    for (const auto& [activity, event] : gifts)
        if (FirstRechargeData::IsActive(activity)) {
            Queue(event);
            isAnyShown = true;
        }
    // Reported only if at least one offer was active; otherwise the next call looks again.
    if (isAnyShown) TutorialManager::Report(TutorialMark::FirstGiftsShown);
}

bool IsCardRewardWaiting() {
    // One active card with today's reward unclaimed is enough, and the event is queued once
    // however many wait.
    const auto waits = [](const PaidCardData& card) { return card.HasActive() && !card.IsTodayClaimed(); };
    return std::ranges::any_of(Player().paidCardDatas, waits);
}

void QueuePopups() {
    if (TryClaimFilm()) Queue("Trail_s_Final");
    if (DailyPopup::AnnouncementDailyPopup()) {
        Queue("notice");
        DailyPopup::MarkAnnouncementShownThisSession();
    }
    // Brought up to date before the daily check-in is queued.
    Player().firstRechargeData->isTodayDailyCheck = Player().dailyData->IsTodayDailyCheck();
    Queue("edailyclickui");
    if (FirstRechargeData::IsActive(Config::GameValues::SevenDaySignin)) Queue("SevenPunch");
    QueueFirstGifts();
    if (IsCardRewardWaiting()) Queue("monthly_card_reward");
    // Sent last, when all the events of this round are in the queue.
    Notify(NotifyKey::CheckUiQueueFlag);
}

}  // namespace

/// What opened elsewhere, or was put off on the way to another place, is presented now.
void LobbyMain::Enabled() {
    Player().unlockData->CheckUnlockAni();
    Notify(NotifyKey::CLOSE_LOADING_SENCE_UI);
}

Task<> LobbyMain::Begin() {
    co_await Until([] { return UI().CheckIsShowing(UI().GetMainHubUIType()) && !UI().IsSceneTransitionRunning(); },
                   this);
    MarkOpeningCompleteIfNeeded();
    TryQueueMainHubLoginPopups();
}

void LobbyMain::FixedUpdate() {
    auto& unlock = *Player().unlockData;
    // The place is checked first, so the flag survives until the player is in the hub; the
    // exchange then clears it, and one request plays once.
    if (!IsInHub() || !std::exchange(unlock.isShowUnlockAni, false)) return;
    unlock.PlayUnlockAni();
}

void LobbyMain::TryQueueMainHubLoginPopups() {
    // The order matters: the login slot isn't consumed while the story is too early, so a later
    // call, such as the one on story progress, can still use it.
    if (IsUnlocked() && DailyPopup::ConsumeLoginUiQueueSlot()) QueuePopups();
}

void LobbyMain::MarkOpeningCompleteIfNeeded() {
    const auto mark = TutorialMark::Opening;
    // The flag is raised with the first report, so a second call doesn't send it again while the
    // mark isn't yet done.
    if (!TutorialManager::IsDone(mark) && !std::exchange(isOpeningRecordSent, true)) TutorialManager::Report(mark);
}

Task<> LobbyMain::PrepareLoginVisibleUi() {
    MarkOpeningCompleteIfNeeded();
    if (!IsUnlocked()) co_return;
    auto* events = SystemUiManager::Instance();
    // The manager is checked before the film is claimed, so the claim isn't spent without one. If
    // the film is shown, the announcement stays unmarked and is left to QueuePopups.
    if (events && TryClaimFilm() && co_await events->TryShowTrailSFinalAsync(false)) co_return;
    if (!DailyPopup::AnnouncementDailyPopup()) co_return;
    // Marked only on success; after a failure QueuePopups can still queue the announcement.
    if (co_await SystemUiManager::ShowAnnouncementWebViewerAsync(true))
        DailyPopup::MarkAnnouncementShownThisSession();
    else
        Log::Error("[LobbyMain] WebViewerUI 建立失敗，無法在退黑前顯示每日公告");
}

}  // namespace client
