/*
 * Sends player events to Facebook through a queue that bridges the time until the service has
 * started. Events from the base class and from the handlers here all pass through
 * TrackMetaAppEvent, which queues them and flushes when the service is ready. OnStarted settles
 * the state once: it either flushes what waited or drops it, and after a failure new events are
 * refused at once.
 */
#include "login/analytics/facebook_manager.h"

#include "app/analytics_events.h"
#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "engine/base/posted_jobs.h"
#include "engine/device/device.h"

namespace client {

FacebookManager::FacebookManager()
    : PlayerProgress("[MetaEvent]", {.level = "fb_mobile_level_achieved",
                                     .credits = "fb_mobile_spent_credits",
                                     .tutorial = "fb_mobile_tutorial_completion"}) {
    subscriptions.Listen<&FacebookManager::ResetPlayerEventSession>(AnalyticsEvents::loginBegan);
    subscriptions.Listen<&FacebookManager::RecordCreateRoleSuccess>(AnalyticsEvents::characterCreated);
    subscriptions.Listen<&FacebookManager::TrackUnlockAchievement>(AnalyticsEvents::achievementUnlocked);

    // The answer may come after this manager is gone. The weak pointer to self expires with it,
    // and a late answer then does nothing.
    Platform<Analytics>::Get().Start(service, [alive = std::weak_ptr(self)](const std::string& error) {
        // Moves the answer into a posted job, so that OnStarted doesn't run inside the service's
        // callback, on whatever thread that is.
        Post([=] {
            if (const auto manager = alive.lock()) (*manager)->OnStarted(error);
        });
    });
    const std::string& nid = PlayerSetting::Login::nid;
    // Start's answer is posted, so these events normally wait in the queue and go out first, in
    // this order.
    Track({.name = "StartGame", .values = {{"CharacterNID", nid}}}, {});
    Track({.name = "DownloadsPlatform",
           .values = {{"CharacterNID", nid}, {"CurrencyName", "AppPlatform"}, {"Platform", Device::OperatingSystem()}}},
          {});
}

void FacebookManager::OnStarted(const std::string& error) {
    if (error.empty()) {
        // The state changes before the queue is handled, so that events tracked from now on take
        // the right way.
        initializationState = InitializationState::Initialized;
        Log::Info("[Facebook] 初始化成功！");
        return pendingEvents.Flush();
    }
    initializationState = InitializationState::Failed;
    Log::Error("[Facebook] 初始化失敗！ message={}", error);
    pendingEvents.Drop(LogLevel::Error, "Failed", "reason=InitializationFailed");
}

bool FacebookManager::TrackMetaAppEvent(Analytics::Event event, const std::string& details) {
    const auto trace = diary.NewTrace();
    diary.Note(LogLevel::Info, "Triggered", event.name, details, trace);
    if (initializationState == InitializationState::Failed) {
        diary.Fail(event.name, "reason=InitializationFailed", trace);
        return false;
    }
    const bool isReady = initializationState == InitializationState::Initialized;
    // Even a ready service gets its events through the queue, so a new event lines up behind one
    // that was refused earlier. True means that the event was queued, not that the service took
    // it.
    if (!pendingEvents.Add(std::move(event), trace, isReady ? "Ready" : "AwaitingInitialization")) return false;
    if (isReady) pendingEvents.Flush();
    return true;
}

// Runs when a login begins. The next values then count as baselines, and a new character may be
// reported again.
void FacebookManager::ResetPlayerEventSession() {
    hasProcessedCreateRole = false;
    ResetPlayerEventBaselines();
    diary.Note(LogLevel::Info, "SessionReset", "PlayerEvents", "source=LoginManager.StartPolling");
}

void FacebookManager::RecordCreateRoleSuccess() {
    constexpr const char* registration = "fb_mobile_complete_registration";
    if (hasProcessedCreateRole)
        return diary.Note(LogLevel::Warning, "Skipped", registration, "reason=AlreadyProcessed");
    // Set from the result, so an event that couldn't be queued doesn't use up the one report of
    // this session.
    hasProcessedCreateRole =
        TrackMetaAppEvent({.name = registration, .values = {{"fb_registration_method", "CreateRole"}}},
                          "condition=ServerCreateRoleSuccess productEvent=CreateRole");
}

void FacebookManager::TrackUnlockAchievement(const std::string& achievementId) {
    constexpr const char* achievement = "fb_mobile_achievement_unlocked";
    // An event without an id is noted as failed and doesn't reach the queue.
    if (IsInvalid(achievementId)) return diary.Fail(achievement, "reason=EmptyAchievementId");
    Track({.name = achievement, .values = {{"fb_content_id", achievementId}}}, "achievementId=" + achievementId);
}

}  // namespace client
