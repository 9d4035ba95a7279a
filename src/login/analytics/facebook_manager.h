#pragma once

#include "login/analytics/event_queue.h"
#include "login/analytics/player_progress.h"

namespace client {

/// Tells Facebook what players reach. What happens before the service is ready waits for it.
class FacebookManager final : public PlayerProgress {
 public:
    static constexpr const char* service = "Facebook";

    /// Starts the service, and tells of this start of the game.
    FacebookManager();

    void ResetPlayerEventSession();
    /// Once for each session.
    void RecordCreateRoleSuccess();
    void TrackUnlockAchievement(const std::string& achievementId);

 private:
    enum class InitializationState { Initializing, Initialized, Failed };

    void Track(Analytics::Event event, const std::string& details) override { TrackMetaAppEvent(event, details); }
    bool TrackMetaAppEvent(Analytics::Event event, const std::string& details);
    void OnStarted(const std::string& error);

    InitializationState initializationState = InitializationState::Initializing;
    bool hasProcessedCreateRole = false;
    EventQueue pendingEvents{service, diary};
    Subscriptions subscriptions{this};
    std::shared_ptr<FacebookManager*> self = std::make_shared<FacebookManager*>(this);  // for the service's answer
};

}  // namespace client
