/*
 * Reports player milestones to TikTok's analytics service, holding them back until the service has
 * started and has been told of the current player. Two ids carry that state: playerEventExternalId
 * is whose events are tracked, submittedExternalId whom the service last accepted. Milestones pass
 * through Track into a queue, while a created character is held apart as a trace so that it can go
 * first. OnStarted and Identify both lead to SubmitIdentity, which brings the two ids together and
 * then flushes.
 */
#include "login/analytics/tiktok_manager.h"

#include "app/analytics_events.h"
#include "engine/base/posted_jobs.h"

namespace client {

TikTokManager::TikTokManager()
    : PlayerProgress("[TikTokEvent]",
                     {.level = "AchieveLevel", .credits = "SpendCredits", .tutorial = "CompleteTutorial"}) {
    subscriptions.Listen<&TikTokManager::Identify>(AnalyticsEvents::identified);
    subscriptions.Listen<&TikTokManager::Logout>(AnalyticsEvents::loggedOut);
    subscriptions.Listen<&TikTokManager::RecordCreateRoleSuccess>(AnalyticsEvents::characterCreated);
    subscriptions.Listen<&TikTokManager::TrackUnlockAchievement>(AnalyticsEvents::achievementUnlocked);

    // The answer is handled in a posted job, and the weak pointer is locked only there. An answer
    // that comes after the manager is gone therefore does nothing.
    Platform<Analytics>::Get().Start(service, [alive = std::weak_ptr(self)](const std::string& error) {
        Post([=] {
            if (const auto manager = alive.lock()) (*manager)->OnStarted(error);
        });
    });
}

// Settles the state for good: nothing here leads back from Failed. After a failure the waiting
// events are dropped, and Track refuses new ones.
void TikTokManager::OnStarted(const std::string& error) {
    if (error.empty()) {
        initializationState = InitializationState::Initialized;
        Log::Info("[TikTok] App Events SDK initialized.");
        // An Identify that came before the start could only store its id, so it is submitted now.
        return SubmitIdentity();
    }
    initializationState = InitializationState::Failed;
    Log::Error("[TikTok] App Events SDK initialization failed. message={}", error);
    if (!pendingCreateRoleDiagnosticTrace.empty())
        diary.Fail("CreateRole", "reason=InitializationFailed", pendingCreateRoleDiagnosticTrace);
    pendingPlayerEvents.Drop(LogLevel::Error, "Failed", "reason=InitializationFailed");
}

// ---- who plays

void TikTokManager::Identify(const std::string& externalId) {
    // The same id again keeps the queue and the baselines. Track refuses events without a player,
    // so what waits when the id changes belongs to the former one and must not be sent under the
    // new one.
    if (externalId != playerEventExternalId) {
        pendingPlayerEvents.Drop(LogLevel::Warning, "Skipped", "reason=PlayerChangedBeforeProcessing");
        playerEventExternalId = externalId;
        ResetPlayerEventBaselines();
    }
    if (!RefuseWhenUnavailable("Identify")) SubmitIdentity();
}

/// Also when it is known already, for then it only sends what waits. A failure is tried again by the next Identify.
void TikTokManager::SubmitIdentity() {
    if (initializationState != InitializationState::Initialized || playerEventExternalId.empty()) return;
    auto& platform = Platform<Analytics>::Get();
    if (submittedExternalId != playerEventExternalId) {
        std::string error;
        // Going from player A to B, A is logged out first. If that fails, error is set, Identify
        // is skipped and A stays recorded, so the next attempt begins with the logout again. If
        // only Identify fails, the recorded id is already empty and the next attempt goes straight
        // to B.
        if (!submittedExternalId.empty() && (error = platform.Logout(service)).empty()) submittedExternalId.clear();
        if (error.empty()) error = platform.Identify(service, playerEventExternalId);
        if (!error.empty()) return Log::Error("[TikTok] Failed to submit player identity request. {}", error);
        submittedExternalId = playerEventExternalId;
        Log::Info("[TikTok] Player identity request submitted.");
    }
    Flush();
}

// Clears what is kept here before it speaks to the service, so the player's waiting events are
// gone even when the service is unavailable or refuses.
void TikTokManager::Logout() {
    constexpr const char* reason = "reason=PlayerLogoutBeforeProcessing";
    playerEventExternalId.clear();
    if (const auto trace = std::exchange(pendingCreateRoleDiagnosticTrace, {}); !trace.empty())
        diary.Note(LogLevel::Warning, "Skipped", "CreateRole", reason, trace);
    hasProcessedCreateRole = false;
    pendingPlayerEvents.Drop(LogLevel::Warning, "Skipped", reason);
    ResetPlayerEventBaselines();

    if (RefuseWhenUnavailable("Logout") || submittedExternalId.empty()) return;
    const auto error = Platform<Analytics>::Get().Logout(service);
    // The submitted id is kept on failure: another player's login then logs this one out first,
    // while the same player's return needs no new request.
    if (!error.empty()) return Log::Error("[TikTok] Failed to submit player logout request. {}", error);
    submittedExternalId.clear();
    Log::Info("[TikTok] Player logout request submitted.");
}

bool TikTokManager::RefuseWhenUnavailable(std::string_view operation) const {
    if (initializationState != InitializationState::Failed) return false;
    Log::Error("[TikTok] {} was requested while initialization state is Failed.", operation);
    return true;
}

// ---- what the player does

/// This service takes neither values nor sums.
void TikTokManager::Track(Analytics::Event event, const std::string& details) {
    const auto trace = diary.NewTrace();
    diary.Note(LogLevel::Info, "Triggered", event.name, details, trace);
    // Only a service that is still starting or has not yet been told of the player makes an event
    // wait. A failed start or a missing player ends it at once.
    if (initializationState == InitializationState::Failed)
        return diary.Fail(event.name, "reason=InitializationFailed", trace);
    if (playerEventExternalId.empty()) return diary.Fail(event.name, "reason=PlayerGuidUnavailable", trace);
    if (pendingPlayerEvents.Add({.name = event.name}, trace, GetPlayerEventQueueReason())) Flush();
}

bool TikTokManager::CanProcessPlayerEvents() const {
    return initializationState == InitializationState::Initialized && !playerEventExternalId.empty() &&
           submittedExternalId == playerEventExternalId;
}

// Names the first obstacle in the order in which they are cleared. With B current and A submitted
// it gives \"AwaitingIdentify\". Callers rule out Failed beforehand, as it has no answer of its
// own here.
std::string_view TikTokManager::GetPlayerEventQueueReason() const {
    if (initializationState == InitializationState::Initializing) return "AwaitingEventInitialization";
    if (playerEventExternalId.empty()) return "AwaitingPlayerGuid";
    return CanProcessPlayerEvents() ? "Ready" : "AwaitingIdentify";
}

void TikTokManager::Flush() {
    if (!CanProcessPlayerEvents()) return;
    if (!pendingCreateRoleDiagnosticTrace.empty()) {
        // When the send does not succeed, the trace stays and the queue is not touched, so the
        // created character still goes first at the next Flush.
        if (!pendingPlayerEvents.Send({.name = "CreateRole"}, pendingCreateRoleDiagnosticTrace)) return;
        pendingCreateRoleDiagnosticTrace.clear();
        hasProcessedCreateRole = true;
    }
    pendingPlayerEvents.Flush();
}

void TikTokManager::RecordCreateRoleSuccess() {
    if (hasProcessedCreateRole || !pendingCreateRoleDiagnosticTrace.empty())
        return diary.Note(LogLevel::Warning, "Skipped", "CreateRole",
                          hasProcessedCreateRole ? "reason=AlreadyProcessed" : "reason=AlreadyPending",
                          pendingCreateRoleDiagnosticTrace);
    // A non-empty trace is what marks the event as waiting. The reference is to the member itself,
    // which Flush may clear, so it must not be read after that call.
    const auto& trace = pendingCreateRoleDiagnosticTrace = diary.NewTrace();
    diary.Note(LogLevel::Info, "Triggered", "CreateRole", "condition=ServerCreateRoleSuccess", trace);
    if (initializationState == InitializationState::Failed)
        return diary.Fail("CreateRole", "reason=InitializationFailed", trace);
    diary.Note(LogLevel::Info, "Queued", "CreateRole", fmt::format("reason={}", GetPlayerEventQueueReason()), trace);
    Flush();
}

// The id reaches the diary only; Track passes on nothing but the event's name.
void TikTokManager::TrackUnlockAchievement(const std::string& achievementId) {
    Track({.name = "UnlockAchievement"}, "achievementId=" + achievementId);
}

}  // namespace client
