#pragma once

#include <optional>

#include "core/subscriptions.h"
#include "engine/device/services.h"
#include "login/analytics/event_diary.h"

namespace client {

/// What the player reaches, as analytics services want to hear of it: out of the values that the server sends again and
/// again it makes one event for each real change. The first value after a reset only says where the player stands.
class PlayerProgress : public ProcessWide {
 public:
    enum class VirtualCreditType { Mobi, Coin };

    void UpdatePlayerLevel(int playerLevel);
    /// Only what is spent counts.
    void UpdateCreditsBalance(VirtualCreditType creditType, int balance);
    void UpdateTutorialCompletion(bool isCompleted);
    /// A guild is only told of when the player has asked for it a moment ago and the server confirms it.
    void RecordGroupActionRequest(int command);
    void UpdateGuildMembership(const std::string& guildId);

 protected:
    struct EventNames {
        const char *level, *credits, *tutorial;
    };
    PlayerProgress(std::string_view linePrefix, const EventNames& eventNames);

    /// Tells the service; the details are for the log.
    virtual void Track(Analytics::Event event, const std::string& details) = 0;
    void ResetPlayerEventBaselines();

    EventDiary diary;

 private:
    enum class GroupActionIntent { None, Create, Join };

    bool HasActivePendingGroupAction();
    void TrackPendingGroupAction();
    void OnMobi(int balance) { UpdateCreditsBalance(VirtualCreditType::Mobi, balance); }
    void OnCoin(int balance) { UpdateCreditsBalance(VirtualCreditType::Coin, balance); }

    const EventNames names;
    std::optional<int> lastLevel, lastMobi, lastCoin;
    std::optional<bool> wasTutorialCompleted, wasGuildMember;
    GroupActionIntent pendingIntent = GroupActionIntent::None;
    double intentExpiresAt = 0;  // in real time
    Subscriptions progress{this};
};

}  // namespace client
