#pragma once

#include "login/analytics/event_queue.h"
#include "login/analytics/player_progress.h"

namespace client {

/// Tells TikTok what players reach. Its events belong to a player, so they wait until the service knows who plays.
class TikTokManager final : public PlayerProgress {
 public:
    static constexpr const char* service = "TikTok";

    TikTokManager();

    /// By the login's guid, which must not be empty. What waited for another player is dropped.
    void Identify(const std::string& externalId);
    void Logout();
    /// Once for each player; it goes before all that waits.
    void RecordCreateRoleSuccess();
    void TrackUnlockAchievement(const std::string& achievementId);

 private:
    enum class InitializationState { Initializing, Initialized, Failed };

    void Track(Analytics::Event event, const std::string& details) override;
    void OnStarted(const std::string& error);
    void SubmitIdentity();
    void Flush();
    bool CanProcessPlayerEvents() const;
    std::string_view GetPlayerEventQueueReason() const;
    bool RefuseWhenUnavailable(std::string_view operation) const;

    InitializationState initializationState = InitializationState::Initializing;
    std::string playerEventExternalId;  // whose events are tracked
    std::string submittedExternalId;    // whom the service knows
    EventQueue pendingPlayerEvents{service, diary};
    std::string pendingCreateRoleDiagnosticTrace;  // of a registration that waits
    bool hasProcessedCreateRole = false;
    Subscriptions subscriptions{this};
    std::shared_ptr<TikTokManager*> self = std::make_shared<TikTokManager*>(this);  // for the service's answer
};

}  // namespace client
